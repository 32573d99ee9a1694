/*
 * Checks the main screen: what it shows of the role, which entrances stand on it, where they lead
 * and when they are marked. open() signs in a player, goes to the scene and waits until its signs
 * are there. New data reaches it through the role module, a sync or another login, and the result
 * is read from the stage or from the entrances themselves. The tests of layout, visibility and
 * dots lay an EntranceButtons view with made-up entrances over the scene and close it at the end.
 */
#include "ClientTest.h"
#include "configs/CfgManager.h"
#include "engine/display/Pictures.h"
#include "engine/display/Stage.h"
#include "enum/SCENE.h"
#include "modules/player/role/RoleMod.h"
#include "modules/session/updateTask/syncReply.h"
#include "scene/SceneManager.h"
#include "scene/page/words.h"
#include "scene/placeMap/Entrance.h"
#include "scene/placeMap/EntranceButtons.h"
#include "topLayer.h"
#include "ui/Finger.h"
#include "ui/shown.h"
#include "ui/widgets/RedDot.h"

#include <map>

namespace {
class PlaceMapSceneTest : public ClientTest {
protected:
    void open() {
        // This field carries its JSON as text, not as a nested value.
        const char* pastTutorial = R"({"normal": {"id": 3}})";
        login({{"TbRole", {{"NickName", "Ann"}, {"RoleLv", 5}, {"NewbieGuide", pastTutorial}}},
            {"TbResources", {{"Golds", 3000}}}, {"DragonThroneRedDot", true}});
        sceneManager().goTo("scene.placeMap.placeMapScene");
        passTime(500);    // the signs come one by one
    }
};
}

TEST_F(PlaceMapSceneTest, TheRoleIsShownAsItIsNow) {
    open();
    for (const char* text : {"Ann", "5", "3000"}) EXPECT_TRUE(isShown(text)) << text;
    // The scene stays open during both changes, so its texts must follow by themselves: 3000 + 500
    // becomes 3500.
    roleMod().addResource("Golds", 500);
    roleMod().updateRoleInfo("NickName", "Eve");
    for (const char* text : {"Eve", "3500"}) EXPECT_TRUE(isShown(text)) << text;
}

TEST_F(PlaceMapSceneTest, EventsHaveTheirEntrancesWhileASyncSaysSo) {
    open();
    // The syncs are handed over one after another to the same session, so the third also shows
    // that false and 0 take away the entrances which the second brought.
    const struct {
        const char *sync, *shown;
    } cases[] = {
        {"{}", ""},
        {R"({"ShowActivity": [true, true], "ShowRankActivity": [1]})", "Events Rankings "},
        {R"({"ShowActivity": [false], "ShowRankActivity": [0], "CashGiftActivity": {
            "CashGiftActivityData": [{"ActivityId": 1, "ActivityType": 2}],
            "CashGiftActivityRecordData": [{"ActivityId": 1, "StartTime": "2026-05-01 00:00:00", "EndTime": "2026-05-02 00:00:00"}]}})",
            "Gifts "},
    };
    for (const auto& [sync, expected] : cases) {
        syncReply::hand(syncReply::entrances, Value::parse(sync));
        // The first pass looks at the scene that was open when the sync came, the second at one
        // built afterwards from what was stored.
        for (bool isOpenedAgain : {false, true}) {
            if (isOpenedAgain) sceneManager().goTo("scene.placeMap.placeMapScene");
            std::string shown;
            for (const char* text : {"Events", "Rankings", "Gifts"})
                if (isShown(text)) shown += text + std::string(" ");
            EXPECT_EQ(shown, expected) << sync;
        }
    }
    // The new login says nothing of gifts, so an entrance seen now could only be left over from
    // the player before.
    logout();
    open();
    EXPECT_FALSE(isShown("Gifts")) << "another player's";
}

TEST_F(PlaceMapSceneTest, ABuildingIsMarkedWhileSomethingWaitsThere) {
    const auto isMarked = [](const std::string& scene) {
        // Some entrances have no scene but an action of their own, so the pointer is checked
        // before it is compared.
        for (const Entrance& entrance : allEntrances())
            if (entrance.scene && entrance.scene == scene) return entrance.hasNews();
        return false;
    };
    setTable("ConfigEnvSet", R"({"EmperorEnergyCooldown": 1800})");
    for (const char* scene : {SCENE::HAREM, SCENE::ALLIANCE})    // open at any level
        cfgManager()["envset"]["SCENE_UNLOCK_CONDITION"].set(scene, Value::list({4, 0}));
    // The two energy cases differ only in ChargeAt, one second before and one after 12:00:00:
    // energy counts as back once its moment has passed. The last case shows that AllianceRedDot
    // alone marks nothing.
    const struct {
        const char *roleData, *marked;
    } cases[] = {
        {R"({"DragonThroneRedDot": true})", "scene.throneRoom.throneRoomScene"},
        {R"({"Emperor": {"Energy": {"Remaining": 0, "MaxRounds": 3, "ChargeAt": "2026-05-01 11:59:59"}}})",
            "scene.harem.haremScene"},
        {R"({"Emperor": {"Energy": {"Remaining": 0, "MaxRounds": 3, "ChargeAt": "2026-05-01 12:00:01"}}})", ""},
        {R"({"AllianceBattleOpeningDate": "2026-01-08", "AllianceRedDot": true, "TbAlliance": {"Id": 1}})",
            "scene.alliance.allianceMapScene"},
        {R"({"AllianceRedDot": true})", ""},
    };
    for (const auto& [json, marked] : cases) {
        login(Value::parse(json));
        // All three buildings are looked at in each case, so a mark on the wrong one fails as well
        // as a missing one.
        for (const std::string scene :
            {"scene.throneRoom.throneRoomScene", "scene.harem.haremScene", "scene.alliance.allianceMapScene"})
            EXPECT_EQ(isMarked(scene), scene == marked) << json;
    }
}

TEST_F(PlaceMapSceneTest, AnEntranceLeadsOnOnceItsSceneIsReached) {
    open();
    // A locked entrance answers with a toast and leaves the scene open, so the next tap still
    // finds its sign.
    tapText("Inner Palace");
    EXPECT_EQ(toasts(), std::vector<std::string>{"Unlocks in chapter 3 of the campaign."});
    tapText("Throne Hall");
    EXPECT_EQ(sceneManager().current(), "scene.throneRoom.throneRoomScene");
}

TEST_F(PlaceMapSceneTest, NoEntranceCoversAnotherAndThoseWithoutAPlaceAreListed) {
    open();
    // Hides the scene's own signs, so that taps and texts meet only the made-up entrances.
    stage().scenes()->children().front()->isVisible = false;
    // Static, so that a lambda without captures can reach it, and set by hand, because a static is
    // initialised only once.
    static int entered;
    entered = 0;
    std::vector<Entrance> many;
    for (const auto& [way, count] : {std::pair{Entrance::event, 45}, {Entrance::bottom, 12}, {Entrance::corner, 3},
             {Entrance::world, 1}, {Entrance::list, 1}})
        many.insert(many.end(), count, {.way = way, .label = {"ENTRANCES", "DUNGEON"}, .open = [] { entered++; }});
    // The groups follow one another in the list: events take 0 to 44 and the bottom row 45 to 56.
    // These are therefore the last of each group, the likeliest to end up in a list instead of on
    // the screen.
    many[44].label.key = "GIFT";
    many[56].label.key = "CHAT";
    const auto buttons = openView<EntranceButtons>(*stage().scenes(), many);
    // The first box is no button but an area that the buttons must leave free.
    std::vector<Bounds> taken{{240, 0, 900, 520}};
    for (const DisplayPtr& button : buttons->group()->children()) {
        const Bounds box = button->contentBounds();
        EXPECT_TRUE((Bounds{0, 0, 1136, 640}.covers(box)));
        // Two boxes are apart if one ends before the other begins on either axis; touching edges
        // are allowed.
        for (const Bounds& other : taken)
            EXPECT_TRUE(
                box.xMax <= other.xMin || other.xMax <= box.xMin || box.yMax <= other.yMin || other.yMax <= box.yMin);
        taken.push_back(box);
    }
    picture("main_all_entrances");
    for (const auto& [list, entrance] : {std::pair{"More Events", "Gifts"}, {"More", "Chat"}}) {
        tapText(list);
        // Scrolls until the text is found, at most ten times. One drag more brings it well into
        // sight, and the wait lets the list come to rest before the tap.
        for (int i = 0; i < 10 && !isShown(entrance); i++) drag({560, 560}, {560, 120});
        drag({560, 560}, {560, 120});
        passTime(1500);
        picture("main_list_" + std::string(entrance));
        tapText(entrance);
    }
    EXPECT_EQ(entered, 2);
    buttons->close();
}

TEST_F(PlaceMapSceneTest, NoEntranceMovesWhileOthersComeAndGo) {
    open();
    static std::set<std::string> there;
    there = {"GIFT"};
    std::vector<Entrance> entrances;
    for (const char* key : {"DUNGEON", "GIFT", "TASK", "CHAT"}) {
        entrances.push_back({.way = Entrance::event, .label = {"ENTRANCES", key}});
        // Each condition names its key outright, since a lambda without captures cannot use the
        // loop's variable. DUNGEON stands before GIFT in the list but is absent at first, so
        // placing the buttons simply in list order would push the others along when it appears.
        if (key == std::string("DUNGEON")) entrances.back().isShown = [] { return there.contains("DUNGEON"); };
        if (key == std::string("GIFT")) entrances.back().isShown = [] { return there.contains("GIFT"); };
    }
    const auto buttons = openView<EntranceButtons>(*stage().scenes(), entrances);
    const auto places = [&] {
        std::vector<float> found;
        // Folds both coordinates into one number, so that a whole row of places can be compared at
        // once.
        for (const DisplayPtr& button : buttons->group()->children())
            if (button->isVisible) found.push_back(button->x * 1000 + button->y);
        return found;
    };
    const std::vector<float> before = places();
    there = {"GIFT", "DUNGEON"};
    passTime(1100);
    const std::vector<float> after = places();
    ASSERT_EQ(after.size(), before.size() + 1);
    // The old places must come first and unchanged, with the newcomer behind them.
    EXPECT_TRUE(std::equal(before.begin(), before.end(), after.begin()));
    buttons->close();
}

TEST_F(PlaceMapSceneTest, WhatOnlyTimeBringsIsMarkedSoon) {
    open();
    static bool isDue;
    isDue = false;
    // All of them belong to the list and share one condition, so the dot looked for is the one on
    // the button that opens the list.
    const std::vector<Entrance> entrances(
        20, {.way = Entrance::list, .label = {"ENTRANCES", "GIFT"}, .hasRedDot = [] { return isDue; }});
    const auto buttons = openView<EntranceButtons>(*stage().scenes(), entrances);
    const auto isAnyLit = [&] {
        std::vector<std::shared_ptr<RedDot>> dots;
        collect<RedDot>(buttons->group(), dots);
        // An unlit RedDot is still on the stage but has no children.
        return std::ranges::any_of(dots, [](const auto& dot) { return !dot->children().empty(); });
    };
    passTime(20);
    EXPECT_FALSE(isAnyLit());
    // Nothing is dispatched here; the view must notice the change by itself within 1100 ms.
    isDue = true;
    passTime(1100);
    EXPECT_TRUE(isAnyLit()) << "the way to their list";
    buttons->close();
}

TEST_F(PlaceMapSceneTest, EveryEntranceHasALabelAndAGlyphOfItsOwn) {
    std::set<std::string> seen;
    for (const Entrance& entrance : allEntrances()) {
        EXPECT_TRUE(entrance.scene || entrance.open) << entrance.label.key;
        // Names and glyphs go into the same set, and insert reports false for whatever is already
        // there. Buildings leave the loop before the glyph is looked at.
        EXPECT_TRUE(!entrance.name().empty() && seen.insert(entrance.name()).second) << entrance.label.key;
        if (entrance.way == Entrance::building) continue;
        EXPECT_TRUE(seen.insert(entrance.glyph).second) << entrance.glyph;
        EXPECT_TRUE(pictures().skin()["pictures"][entrance.glyph]) << entrance.glyph;
    }
}

// Two words may mean the same in another language, and then nobody knows which feature he opens.
TEST_F(PlaceMapSceneTest, NoTwoFeaturesShareANameInOneLanguageAlone) {
    // The order is the same in every language, so the same index means the same feature in both
    // lists.
    const auto namesNow = [] {
        std::vector<std::string> names;
        for (const Entrance& entrance : allEntrances()) names.push_back(entrance.name());
        for (const Value& name : page::textsOf("CROSS_SET")["NAME"].items()) names.push_back(name.text());
        return names;
    };
    const std::vector<std::string> english = namesNow();
    for (const char* language : {"es-es", "pt-pt", "ru-ru", "th-la", "vi-vn"}) {
        setLanguage(language);
        // Maps each translated name to the English one it was first met with. emplace keeps the
        // first entry, so a second feature with the same name passes only if its English name is
        // the same too.
        std::map<std::string, std::string> meanings;
        const std::vector<std::string> names = namesNow();
        for (std::size_t i = 0; i < names.size(); i++)
            EXPECT_EQ(meanings.emplace(names[i], english[i]).first->second, english[i]) << language << ": " << names[i];
    }
}
