#include "configs/CfgManager.h"
#include "enum/SCENE.h"
#include "modules/guide/GuideMod.h"
#include "modules/login/NoticeMod.h"
#include "scene/Scene.h"
#include "scene/login/notices.h"
#include "scene/placeMap/EventButtons.h"
#include "scene/placeMap/PalaceTheme.h"
#include "scene/placeMap/StatusBar.h"

namespace {
constexpr Entrance below[]{{"TASK", "scene.task.taskScene", "glyph_task"},
    {"MINISTER", "scene.minister.ministerScene", "glyph_minister", "minister"},
    {"DUNGEON", "scene.dungeon.dungeonScene", "glyph_campaign", "emperorRoad"},
    {"ALLIANCE", "scene.alliance.allianceMapScene", "glyph_alliance", "alliance", SCENE::ALLIANCE},
    {"BAG", "scene.item.itemScene", "glyph_bag"}, {"SHOP", "scene.shop.shopScene", "glyph_shop"}};
constexpr Entrance above[]{
    {"MAIL", "scene.mail.mailScene", "glyph_mail"}, {"SET", "scene.set.setScene", "glyph_settings"}};

// The palace, from which every other scene is reached.
class PlaceMapScene : public Scene {
public:
    PlaceMapScene();

private:
    std::shared_ptr<Button> addButton(const Entrance& entrance, ButtonLook::Label label);
    void addButtons();
    void startTips();
    void stopTips();
    void closed() override { stopTips(); }

    PalaceTheme theme;
    const GroupPtr map = group()->add<Group>();
    std::shared_ptr<MapTips> tips;
};
const SceneName<PlaceMapScene> name("scene.placeMap.placeMapScene");

PlaceMapScene::PlaceMapScene() {
    theme.createMap(*map);
    openView<StatusBar>(*group());
    addButtons();
    openView<EventButtons>(*group(), eventEntranceTable());
    theme.showMapBoardEffect();
    startTips();
    hear("__main_dialog_hide_effect", [this](Value) {
        stopTips();
        theme.endMapBoardEffect();
    });
    hear("__main_dialog_show_effect", [this](Value) { startTips(); });
    noticeMod().getGameInNotice(whileOpen([](const Value& notices) { showNotices(notices); }));
}

std::shared_ptr<Button> PlaceMapScene::addButton(const Entrance& entrance, ButtonLook::Label label) {
    auto button = group()->add<Button>(
        ButtonLook{.label = std::move(label), .glyph = entrance.glyph, .onRelease = [&entrance] { entrance.enter(); }});
    entrance.addRedDot(*button, {26, -26});
    guideMod().addGuideObj(button, {.isAlways = true});    // a tutorial begins only once this scene stands
    return button;
}

void PlaceMapScene::addButtons() {
    constexpr Point lastBelow{1076, 572}, firstAbove{1000, 44};
    constexpr float apartBelow = 112, apartAbove = 76, smaller = 0.78f;
    const Value labels = cfgManager().contents("MIAN_SCENCE")["ENTRANCES"];
    for (std::size_t i = 0; i < std::size(below); i++) {
        const auto button = addButton(below[i], {.text = labels[below[i].label].text(), .width = apartBelow - 4});
        button->setXY(lastBelow.x - apartBelow * float(std::size(below) - 1 - i), lastBelow.y);
    }
    for (std::size_t i = 0; i < std::size(above); i++) {
        const auto button = addButton(above[i], {});
        button->setXY(firstAbove.x + apartAbove * float(i), firstAbove.y);
        button->setScale(smaller);
    }
}

void PlaceMapScene::startTips() {
    if (tips) return;
    tips = Theme::createMapTips(PalaceTheme::tipPositions(), "placeMapTips");
    map->insert(tips);
}

void PlaceMapScene::stopTips() {
    if (!tips) return;
    tips->clean();
    std::exchange(tips, {})->removeSelf();
}
}
