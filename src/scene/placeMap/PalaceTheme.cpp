#include "scene/placeMap/PalaceTheme.h"

#include "configs/CfgManager.h"
#include "engine/display/Image.h"
#include "enum/SCENE.h"
#include "modules/player/guide/GuideMod.h"
#include "runtime/Switches.h"
#include "scene/placeMap/Entrance.h"
#include "ui/widgets/animations.h"

namespace {
struct Building {
    Entrance entrance;
    Point sign;
    float textSize = 20;    // less in the distance
};
constexpr Building buildings[]{
    {{.label = "THRONE_ROOM", .scene = "scene.throneRoom.throneRoomScene"}, {568, 456}},
    {{.label = "ACADEMY", .scene = "scene.imperialAcademy.academyScene", .redDot = "school"}, {196, 496}},
    {{.label = "HAREM", .scene = "scene.harem.haremScene", .redDot = "harem", .condition = SCENE::HAREM}, {940, 496}},
    {{.label = "COUNCIL", .scene = "scene.grandCouncil.grandCouncilScene", .redDot = "grandCouncil"}, {568, 208}, 16},
    {{.label = "MANSIONS", .scene = "scene.ministerMansion.ministerMansionScene"}, {352, 292}, 16},
    {{.label = "PAVILION",
         .scene = "scene.lingSmokePavilion.lingSmokePavilionScene",
         .condition = SCENE::LING_SMOKE_PAVILLION},
        {784, 292}, 16},
};

class Sign : public BuildingButton {
public:
    explicit Sign(const Building& building);

    void showBlur() override { shine->isVisible = true; }
    void cancelBlur() override { shine->isVisible = false; }

private:
    DisplayPtr shine;
};

Sign::Sign(const Building& building) {
    const Entrance& entrance = building.entrance;
    auto name = std::make_shared<Text>(cfgManager().contents("MIAN_SCENCE")["PLACES"][entrance.label].text(),
        TextStyle{.size = building.textSize, .colour = 3, .face = TextStyle::title});
    const Size board{name->width() + 2 * building.textSize, 2 * building.textSize};
    add<Panel>("panel_tip", board.width, board.height);
    shine = add<Panel>("frame_highlight", board.width, board.height);
    shine->isVisible = false;
    insert(name);
    entrance.addRedDot(*this, {board.width / 2 - 4, 2 - board.height / 2});
    setXY(building.sign.x, building.sign.y);
    initY = y;
    btnClick(*this, [&entrance] { entrance.enter(); });
}
}

void PalaceTheme::createMap(Group& map) {
    createSceneEffect(map)->add<Image>("scene_palace")->setXY(HALF_W, HALF_H);
    for (const Building& building : buildings) btns.push_back(map.add<Sign>(building));
    for (const auto& sign : btns) guideMod().addGuideObj(sign, {.isAlways = true});
}

// The allies have no hall here: they speak above their button.
std::vector<Point> PalaceTheme::tipPositions() {
    constexpr Point throneRoom{480, 340}, council{490, 130}, harem{790, 432}, heirs{130, 432}, alliance{620, 497},
        mansions{300, 240}, pavilion{650, 244};
    return {throneRoom, council, harem, heirs, alliance, mansions, pavilion};
}
