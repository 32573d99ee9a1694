/*
 * Draws the palace and hangs a sign on it for each of the first eight building entrances.
 * createMap() makes the picture before showLook(), which needs it, and adds the signs after it.
 * showLook() can be called again at any time later, and changes the picture or only its light.
 */
#include "scene/placeMap/PalaceTheme.h"

#include "modules/player/guide/GuideMod.h"
#include "modules/player/role/RoleMod.h"
#include "runtime/Switches.h"
#include "scene/placeMap/Entrance.h"
#include "ui/art.h"
#include "ui/widgets/animations.h"

namespace {
struct Site {
    Point sign;
    float textSize = 20;    // less in the distance
};
// Taken by index, in the order of the entrances, so moving a row here moves another feature's
// sign.
constexpr std::array<Site, PalaceTheme::siteCount> sites{{{{568, 456}}, {{196, 496}}, {{940, 496}}, {{568, 208}, 16},
    {{352, 292}, 16}, {{784, 292}, 16}, {{340, 400}, 18}, {{796, 400}, 18}}};

constexpr double afterThisFrame = 20;    // ms

class Sign : public BuildingButton {
public:
    Sign(const Entrance& entrance, const Site& site);

    void showBlur() override { shine->isVisible = true; }
    void cancelBlur() override { shine->isVisible = false; }

private:
    DisplayPtr shine;
};

Sign::Sign(const Entrance& entrance, const Site& site) {
    // The name is made first, as its width gives the size of the board, but inserted after the
    // panels so that they do not cover it. At size 20 a name 90 wide gets a board of 130 by 40,
    // with the dot at 61, -18.
    auto name = std::make_shared<Text>(
        entrance.name(), TextStyle{.size = site.textSize, .colour = Colour::heading, .face = TextStyle::title});
    const Size board{name->width() + 2 * site.textSize, 2 * site.textSize};
    add<Panel>("panel_tip", board.width, board.height);
    shine = add<Panel>("frame_highlight", board.width, board.height);
    shine->isVisible = false;
    insert(name);
    const auto dot = add<Image>("red_dot");
    dot->setXY(board.width / 2 - 4, 2 - board.height / 2);
    dot->isVisible = false;
    const auto showDot = [&entrance, dot = dot.get()] { dot->isVisible = entrance.hasNews(); };
    performWithDelay(afterThisFrame, showDot);
    // Signs hear no events, so the dot is asked for again each second.
    performWithDelay(1000, showDot, 0);
    setXY(site.sign.x, site.sign.y);
    initY = y;
    btnClick(*this, [&entrance] { entrance.enter(); });
}

// Looks without a picture of their own show the same palace in another light.
Colour lightOf(const Value& theme) {
    switch (theme.integer()) {
    case 2: return {255, 200, 160};    // in the evening
    case 3: return {130, 146, 214};    // at night
    case 0:
    case 1: return {255, 255, 255};
    default: return {255, 188, 206};    // at dawn, if it was won
    }
}
}

void PalaceTheme::createMap(Group& map) {
    palace = createSceneEffect(map)->add<Image>("scene_palace");
    palace->setXY(HALF_W, HALF_H);
    showLook();
    // The number of signs so far is the index of the next site. The check must stay, or a ninth
    // building would read past the end.
    for (const Entrance& entrance : allEntrances())
        if (entrance.way == Entrance::building && btns.size() < siteCount)
            btns.push_back(map.add<Sign>(entrance, sites[btns.size()]));
    for (const auto& sign : btns) guideMod().addGuideObj(sign, {.isAlways = true});
}

void PalaceTheme::showLook() {
    const Value theme = roleMod().getThemeId();
    const std::string own = art::ofTheme(theme), file = art::orSkin(own, "scene_palace");
    // The scene calls this after each reply, so the picture is set only when its file has changed.
    if (palace->picture().file != file) palace->setPicture(file);
    // A look with a picture of its own passes an empty value and not its number, as the tints are
    // for looks that share the common picture.
    palace->tint = lightOf(art::isThere(own) ? Value() : theme);
}

// The allies have no hall here: they speak above their button.
std::vector<Point> PalaceTheme::tipPositions() {
    constexpr Point throneRoom{480, 340}, council{490, 130}, harem{790, 432}, heirs{662, 352}, alliance{620, 497},
        mansions{300, 240}, pavilion{650, 244};
    return {throneRoom, council, harem, heirs, alliance, mansions, pavilion};
}
