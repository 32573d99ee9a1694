#include "configs/CfgManager.h"
#include "enum/SCENE.h"
#include "modules/player/guide/GuideMod.h"
#include "modules/session/login/NoticeMod.h"
#include "scene/Scene.h"
#include "scene/activity/cross/CrossActivityPosterDialog.h"
#include "scene/login/notices.h"
#include "scene/placeMap/EventButtons.h"
#include "scene/placeMap/PalaceTheme.h"
#include "scene/placeMap/StatusBar.h"

#include <span>

namespace {
constexpr Entrance below[]{{"TASK", "scene.task.taskScene", "glyph_task"},
    {"MINISTER", "scene.minister.ministerScene", "glyph_minister", "minister"},
    {"DUNGEON", "scene.dungeon.dungeonScene", "glyph_campaign", "emperorRoad"},
    {"ALLIANCE", "scene.alliance.allianceMapScene", "glyph_alliance", "alliance", SCENE::ALLIANCE},
    {"BAG", "scene.item.itemScene", "glyph_bag"}, {"SHOP", "scene.shop.shopScene", "glyph_shop"}};
constexpr Entrance belowLeft[]{{"LEADERBOARD", "scene.leaderBoard.leaderBoardScene", "glyph_rank"},
    {"HUNT_SHOP", "scene.shop.huntShopScene", "glyph_coin"}};
constexpr Entrance above[]{
    {"MAIL", "scene.mail.mailScene", "glyph_mail"}, {"SET", "scene.set.setScene", "glyph_settings"}};

// One at a time, and none in the way of a tutorial.
void showNextReminder() {
    if (!guideMod().isRunning() && !createWuxingJoinTipsBox()) createEquipmentJoinTipsBox();
}

// The palace, from which every other scene is reached.
class PlaceMapScene : public Scene {
public:
    PlaceMapScene();

private:
    std::shared_ptr<Button> addButton(const Entrance& entrance, ButtonLook::Label label);
    void addRow(std::span<const Entrance> entrances, float x);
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
    hear("ui_main_scene_show_tips_box", [](Value) { showNextReminder(); });
    group()->performWithDelay(1, showNextReminder);    // by then a tutorial has begun
    noticeMod().getGameInNotice(whileOpen([](const Value& notices) { showNotices(notices); }));
}

std::shared_ptr<Button> PlaceMapScene::addButton(const Entrance& entrance, ButtonLook::Label label) {
    auto button = group()->add<Button>(
        ButtonLook{.label = std::move(label), .glyph = entrance.glyph, .onRelease = [&entrance] { entrance.enter(); }});
    entrance.addRedDot(*button, {26, -26});
    guideMod().addGuideObj(button, {.isAlways = true});    // a tutorial begins only once this scene stands
    return button;
}

void PlaceMapScene::addRow(std::span<const Entrance> entrances, float x) {
    constexpr float y = 572, apart = 112;
    const Value labels = cfgManager().contents("MIAN_SCENCE")["ENTRANCES"];
    for (const Entrance& entrance : entrances) {
        addButton(entrance, {.text = labels[entrance.label].text(), .width = apart - 4})->setXY(x, y);
        x += apart;
    }
}

void PlaceMapScene::addButtons() {
    constexpr Point firstAbove{1000, 44};
    constexpr float apartAbove = 76, smaller = 0.78f;
    addRow(belowLeft, 60);
    addRow(below, 516);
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
