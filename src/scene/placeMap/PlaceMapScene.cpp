#include "config/Switches.h"
#include "configs/CfgManager.h"
#include "engine/display/Image.h"
#include "engine/display/Text.h"
#include "enum/SCENE.h"
#include "modules/login/NoticeMod.h"
#include "modules/redDot/RedDotMod.h"
#include "modules/unlock/UnlockMod.h"
#include "scene/Scene.h"
#include "scene/SceneManager.h"
#include "scene/login/notices.h"
#include "scene/placeMap/EventEntrances.h"
#include "scene/placeMap/StatusBar.h"
#include "tools/animations.h"
#include "tools/myWidget.h"
#include "ui/UiCommon.h"

namespace {
struct Entrance {
    const char *text, *scene;
    const char* glyph = nullptr;        // of its button; a place on the map has none
    const char* redDot = nullptr;       // its key
    const char* condition = nullptr;    // the scene's id among those that have to be reached
};

constexpr Entrance below[]{{"TASK", "scene.task.taskScene", "glyph_task"},
    {"MINISTER", "scene.minister.ministerScene", "glyph_minister", "minister"},
    {"DUNGEON", "scene.dungeon.dungeonScene", "glyph_campaign", "emperorRoad"},
    {"ALLIANCE", "scene.alliance.allianceMapScene", "glyph_alliance", "alliance", SCENE::ALLIANCE},
    {"BAG", "scene.item.itemScene", "glyph_bag"}, {"SHOP", "scene.shop.shopScene", "glyph_shop"}};
constexpr Entrance mail{"MAIL", "scene.mail.mailScene", "glyph_mail"},
    settings{"SET", "scene.set.setScene", "glyph_settings"};

struct Place {
    Entrance entrance;
    Point at;
};
constexpr Place places[]{{{"THRONE_ROOM", "scene.throneRoom.throneRoomScene", nullptr, "grandCouncil"}, {568, 456}},
    {{"ACADEMY", "scene.imperialAcademy.academyScene", nullptr, "school"}, {196, 496}},
    {{"HAREM", "scene.harem.haremScene", nullptr, "harem", SCENE::HAREM}, {940, 496}}};

struct EventEntrance {
    Entrance entrance;
    const EventEntrances::Entrance& (EventEntrances::*state)() const;
};
constexpr EventEntrance atTheSide[]{
    {{"ACTIVITY", "scene.activity.activityScene", "glyph_activity"}, &EventEntrances::activities},
    {{"RANK", "scene.activity.rankActivityScene", "glyph_rank"}, &EventEntrances::rankings},
    {{"GIFT", "scene.cashGiftShop.cashGiftShopScene", "glyph_gift"}, &EventEntrances::gifts}};

Value texts() { return cfgManager().contents("MIAN_SCENCE"); }

void enter(const Entrance& entrance) {
    if (entrance.condition && !unlockMod().getSceneUnlockState(entrance.condition).first)
        return uiCommon().prompt(texts()["LOCKED"].text());
    sceneManager().goTo(entrance.scene);
}

void addRedDot(Group& parent, const Entrance& entrance, Point at) {
    if (!entrance.redDot) return;
    auto dot = parent.add<Image>("red_dot");
    dot->setXY(at.x, at.y);
    redDotMod().insertRedDotGroup(entrance.redDot, dot);
}

std::shared_ptr<Button> addButton(Group& parent, const Entrance& entrance, Point at, bool hasLabel = true) {
    const std::string label = hasLabel ? texts()["ENTRANCES"][entrance.text].text() : "";
    auto button = parent.add<Button>(
        ButtonLook{.label = {.text = label}, .glyph = entrance.glyph, .onRelease = [&entrance] { enter(entrance); }});
    button->setXY(at.x, at.y);
    addRedDot(*button, entrance, {26, -26});
    return button;
}

void addPlace(Group& map, const Place& place) {
    constexpr float edge = 44, height = 40;
    auto sign = map.add<Group>();
    sign->setXY(place.at.x, place.at.y);
    auto text = std::make_shared<Text>(
        texts()["PLACES"][place.entrance.text].text(), TextStyle{.colour = 3, .face = TextStyle::title});
    const float width = text->width() + edge;
    sign->add<Panel>("panel_tip", width, height);
    sign->insert(text);
    addRedDot(*sign, place.entrance, {width / 2 - 4, 2 - height / 2});
    btnClick(*sign, [&place] { enter(place.entrance); });
}

// The palace, from which every other scene is reached.
class PlaceMapScene : public Scene {
public:
    PlaceMapScene();

private:
    void showEvents();

    GroupPtr events;
};
const SceneName<PlaceMapScene> name("scene.placeMap.placeMapScene");

PlaceMapScene::PlaceMapScene() {
    constexpr float firstBelow = 536, apart = 109, lowerEdge = 572, smaller = 0.78f;
    group()->add<Image>("scene_palace")->setXY(HALF_W, HALF_H);
    for (const Place& place : places) addPlace(*group(), place);
    openView<StatusBar>(*group());
    addButton(*group(), mail, {994, 44}, false)->setScale(smaller);
    addButton(*group(), settings, {1070, 44}, false)->setScale(smaller);
    for (std::size_t i = 0; i < std::size(below); i++)
        addButton(*group(), below[i], {firstBelow + apart * float(i), lowerEdge});
    events = group()->add<Group>();
    showEvents();
    for (const char* event : EventEntrances::events) hear(event, [this](Value) { showEvents(); });
    noticeMod().getGameInNotice(whileOpen([](const Value& notices) { showNotices(notices); }));
}

void PlaceMapScene::showEvents() {
    constexpr float x = 1082, first = 138, apart = 108;
    events->clear();
    for (const auto& [entrance, state] : atTheSide) {
        const auto& [isShown, hasNews] = (eventEntrances().*state)();
        if (!isShown) continue;
        const float y = first + apart * float(events->children().size());
        addButton(*events, entrance, {x, y})->setBadge(hasNews ? -1 : 0);
    }
}
}
