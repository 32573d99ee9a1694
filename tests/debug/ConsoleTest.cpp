/*
 * Plays the tester at the cheat console: it taps fixed points, types and drags, then checks the
 * request that leaves, the toasts and the state of the modules. Most tests begin with open(),
 * which brings the console up after a login. Requests 12301 carry grants in AwardList and 12352
 * carry a Command; a test takes the request and gives the reply in one call, so what the reply
 * causes is checked right after it. Taps go by position or by the text shown, so moving a field or
 * renaming a button breaks tests here.
 */
#include "ClientTest.h"
#include "adapter/AdapterGroup.h"
#include "debug/DebugManager.h"
#include "debug/HotSwitchLang.h"
#include "debug/console/CheatButton.h"
#include "debug/console/pattern.h"
#include "engine/Keyboard.h"
#include "engine/TimeScale.h"
#include "engine/display/Stage.h"
#include "engine/display/Transition.h"
#include "engine/files.h"
#include "modules/ministers/equip/EquipMod.h"
#include "modules/ministers/minister/MinisterMod.h"
#include "modules/player/role/RoleMod.h"
#include "runtime/Switches.h"
#include "scene/SceneManager.h"
#include "sdkManager/SdkManager.h"
#include "ui/Finger.h"
#include "ui/shown.h"

namespace {
class ConsoleTest : public ClientTest {
protected:
    // Set in the constructor, so that it holds before a test body starts the debug manager.
    ConsoleTest() { process<ToolsOnOffer>().areWanted = true; }

    // The debug manager has to start before the login, because the login is what puts the button
    // on the stage. The tap at x = 10 counts on the button standing at the left edge. The closing
    // 150 ms let the console build its first rows.
    void open(const char* tab = nullptr, const char* roleData = "{}") {
        debugManager().start();
        login(Value::parse(roleData));
        tapAt(10, 384);
        if (tab) tapText(tab);
        passTime(150);
    }
    // The tap gives the field the focus, and the text then goes to whatever has the focus.
    static void write(Point field, const std::string& text) {
        tapAt(field.x, field.y);
        keyboard().type(text);
    }
    // Needs a CheatButton that is a direct child of the stage root. The reference is to the living
    // object, so x and alpha read after a drag are the current ones.
    static const DisplayObject& button() {
        return **std::ranges::find_if(stage().root()->children(),
            [](const DisplayPtr& child) { return dynamic_cast<console::CheatButton*>(child.get()); });
    }
};
}

TEST_F(ConsoleTest, EachLoginOfADevelopmentBuildHasOneButtonAndAReleaseNone) {
    for (const bool isRelease : {true, false}) {
        // Each round begins with fresh singletons; otherwise the second would meet the manager
        // that the first one started.
        registry::unload();
        switches().BUILDVER = isRelease;
        debugManager().start();
        bool hasRun = false;
        // The callback runs inside this call or not at all, which is why hasRun can be read on the
        // next line.
        debugCallBack([&] { hasRun = true; });
        EXPECT_EQ(hasRun, !isRelease);
        login();
        // A second login without a logout must not add a second button.
        login();
        EXPECT_EQ(timesShown("作弊器"), isRelease ? 0 : 1);
        logout();
    }
}

TEST_F(ConsoleTest, TheButtonComesToRestAtTheNearerEdge) {
    debugManager().start();
    login();
    // The two drop points are one unit apart and so pin the limit: 528 goes back to 0, 529 goes on
    // to 1096. The second drag starts where the first came to rest.
    for (const auto& [dropped, rest] : {std::pair{528.f, 0.f}, {529.f, 1096.f}}) {
        drag({button().x, 384}, {dropped, 384});
        passTime(1200);
        EXPECT_EQ(button().x, rest);
        EXPECT_EQ(button().alpha, 0.5f);
    }
}

TEST_F(ConsoleTest, ResourcesAreGrantedAndARefusalIsTold) {
    open();
    picture("console_resources");
    write({220, 200}, "500");
    tapAt(390, 200);
    // The last number of the triple is the amount, here the 500 typed above. The resource grows
    // after the reply that grants it.
    EXPECT_EQ(agree(12301, R"({"AwardList": [[200, 1, 500]]})")["AwardList"], "[[200,1,500]]");
    EXPECT_EQ(roleMod().getResource("Silvers"), 500);
    EXPECT_EQ(toasts().back(), "物品添加成功");
    // Just the first number is typed. The other two count as 1, which gives [[3,1,1]].
    write({150, 120}, "3");
    tapText("添加");
    EXPECT_EQ(answer(12301, {{"Stat", 1}, {"Info", "No"}})["AwardList"], "[[3,1,1]]");
    EXPECT_EQ(toasts().back(), "No");
    // Touched but not typed into, the field loses its 500, and an empty amount is sent as 1.
    tapAt(220, 200);
    tapAt(390, 200);
    EXPECT_EQ(answer(12301)["AwardList"], "[[200,1,1]]") << "a touch empties the field";
}

TEST_F(ConsoleTest, OnATallScreenItStandsFurtherRightUnlessBarsCoverTheMargin) {
    switches().ADAPTER_PARAMS.SCREENORIGIN_X = 100;
    for (const auto& [hasBars, x] : {std::pair{true, 390.f}, {false, 490.f}}) {
        // Set before open(), since the place of the console depends on it. Without visible bars
        // the button lies at 390 + 100 = 490, shifted by SCREENORIGIN_X.
        adapterGroup().bars().front()->isVisible = hasBars;
        open();
        tapAt(x, 200);
        // The request proves that the tap hit the button; a miss would have sent nothing.
        EXPECT_EQ(answer(12301)["AwardList"], "[[200,1,1]]");
    }
}

TEST_F(ConsoleTest, AMissingMinisterIsPickedAndOnlyTheConsoleThatAskedCloses) {
    setTable("TcMinister", R"([{"Id": 1, "Name": "A"}, {"Id": 2, "Name": "B"}, {"Id": 3, "Name": "C"}])");
    // The role owns minister 1, so the picker has 2 and 3 to offer.
    open(nullptr, R"({"TbMinister": [{"Id": 1}]})");
    tapAt(90, 428);
    passTime(50);
    picture("console_picker");
    tapAt(40 + 180, 280);
    tapAt(500, 580);
    // Sends the request for minister 3. Its reply is held back while this console is closed and
    // another is opened.
    tapAt(390, 428);
    tapAt(1100, 620);
    ASSERT_EQ(timesShown("添加"), 0);
    tapAt(10, 384);
    // The late reply belongs to the console that is gone, so the new one stays open.
    EXPECT_EQ(answer(12301, {{"Stat", 1}})["AwardList"], "[[401,3,1]]");
    EXPECT_EQ(timesShown("添加"), 1);
    // Nothing was picked in the new console, so it asks for the first missing minister, 2. This
    // reply is its own and closes it, even with Stat 1.
    tapAt(390, 428);
    EXPECT_EQ(answer(12301, {{"Stat", 1}})["AwardList"], "[[401,2,1]]");
    EXPECT_EQ(timesShown("添加"), 0);
}

TEST_F(ConsoleTest, TheAcceleratorDividesDurationsButNoStartDelayUntilARestart) {
    open();
    tapText("X2");
    std::string ended;
    timer().performWithDelay(2000, [&] { ended += 't'; });
    transition().to(
        stage().root()->add<Group>(), {.x = 1, .time = 300, .delay = 500, .onComplete = [&] { ended += 'm'; }});
    // At double speed the timer ends at 2000 / 2 = 1000 ms. The transition ends at 500 + 300 / 2 =
    // 650 ms, as its delay is not divided. The checks fall at 620, 680, 980 and 1020 ms, on both
    // sides of each end.
    for (const auto& [ms, expected] : {std::pair{620, ""}, {60, "m"}, {300, "m"}, {40, "mt"}}) {
        passTime(ms);
        EXPECT_EQ(ended, expected);
    }
    logout();
    // The factor lasts until the singletons are unloaded, after which it is 1 again.
    registry::unload();
    EXPECT_EQ(timeScale(), 1);
}

TEST_F(ConsoleTest, RepliesAreLoggedInTheChosenFormWithoutSecrets) {
    open();
    // The indented form comes first, and the tap at the end of the round switches to the compact
    // one. In both the jwt is masked and the ActionId is added behind the fields of the reply.
    for (const char* logged :
        {"{\n  \"jwt\": \"***\",\n  \"L\": [\n    1\n  ],\n  \"Stat\": 0,\n  \"ActionId\": 20000\n}",
            R"({"jwt":"***","L":[1],"Stat":0,"ActionId":20000})"}) {
        netProtocol().action(20000, Value::table(), {});
        answer(20000, Value::parse(R"({"jwt": "secret", "L": [1], "Stat": 0})"));
        EXPECT_EQ(notes.back(), logged);
        tapText("数据格式");
    }
}

TEST_F(ConsoleTest, ItemsAreFoundByNameOrNumbers) {
    // Three rows come of this: 1_201, 1_7 and 201_1. Brush has no "Other" and so no row under type
    // 201, TcNone has no table, and type 401 is not listed here.
    setTable("TcItemType", R"([{"ItemType": 1, "CfgTable": "TcA", "KeyName": "Id", "EnName": "Name"},
        {"ItemType": 201, "CfgTable": "TcA", "KeyName": "Other", "EnName": "Name"}, {"ItemType": 5, "CfgTable": "TcNone"},
        {"ItemType": 401, "CfgTable": "TcA", "KeyName": "Id", "EnName": "Name"}])");
    setTable("TcA", R"([{"Id": 201, "Other": 1, "Name": "Ink"}, {"Id": 7, "Name": "Brush"}])");
    open("道具");
    EXPECT_EQ(timesShown("+"), 1) << "a row a tick";
    passTime(500);
    EXPECT_EQ(timesShown("+"), 3);
    picture("console_items");
    write({190, 114}, "201");
    passTime(500);
    EXPECT_TRUE(timesShown("+") == 2 && timesShown("1_201") && timesShown("201_1"));
    // Two rows still match, so it is not clear which is meant and nothing is sent.
    tapText("获取道具");
    EXPECT_FALSE(isAsked(12301));
    // "_1" rules out 1_201 and leaves 201_1 as the single match, which is granted with the amount
    // 9.
    write({300, 114}, "_1");
    write({440, 114}, "9");
    tapText("获取道具");
    EXPECT_EQ(answer(12301)["AwardList"], "[[201,1,9]]");
    passTime(200);
    // The button of a row grants one piece, whatever amount was typed.
    tapText("+");
    EXPECT_EQ(answer(12301)["AwardList"], "[[201,1,1]]");
}

TEST_F(ConsoleTest, TheFilterIsAPattern) {
    // Lua patterns, tried on "_201_12": "_1$" fails because the text ends in "12", "2.-_1" takes
    // as little as it can between both ends, and "%_" is a plain underscore. A pattern that is not
    // complete, such as "[", "20%" or "(2", matches nothing instead of raising an error, as
    // happens while someone is still typing.
    const struct {
        const char* pattern;
        bool isFound;
    } cases[] = {{"", true}, {"^_20", true}, {"^20", false}, {"_1$", false}, {"_%d+$", true}, {"2.-_1", true},
        {"[1-3]_[^2]", true}, {"(201)_x?12", true}, {"%a", false}, {"%_2", true}, {"[", false}, {"20%", false},
        {"(2", false}};
    for (const auto& [pattern, isFound] : cases)
        EXPECT_EQ(console::containsMatch("_201_12", pattern), isFound) << pattern;
}

TEST_F(ConsoleTest, ACommandIsSentAtOnceOrFilledInFirst) {
    open("命令");
    tapText("玉鳞献臻");
    picture("console_orders");
    tapText("直接命令");
    EXPECT_EQ(answer(12352, {{"Stat", 0}})["Command"], "promotion_next_get_core_award");
    EXPECT_EQ(toasts().back(), "指令生成成功");
    // A finger that travels 11 units drags the strip and presses nothing; one that travels 10
    // still counts as a tap.
    drag({100, 150}, {111, 150});
    EXPECT_EQ(timesShown("直接命令"), 1) << "that moved the strip";
    drag({100, 150}, {110, 150});
    EXPECT_EQ(timesShown("直接命令"), 0);
    // This one puts a template into the field. Until it holds a digit it cannot be sent; the typed
    // " 5" is added behind the template.
    tapText("快速生成命令");
    tapText("确定");
    EXPECT_FALSE(isAsked(12352)) << "there is no digit yet";
    write({720, 80}, " 5");
    tapText("确定");
    EXPECT_EQ(answer(12352)["Command"], "set_unlock_recharge activity_id unlock_id 5");
}

TEST_F(ConsoleTest, AnAcceptedQualityShowsAtOnce) {
    open("命令");
    equipMod().updateRoleEquipInfoWithUid(12, {{"EquipmentId", 1}, {"QualityId", 1}});
    write({390, 80}, "equipment_set_quality 12 4");
    // The refusal comes first, while the quality is still 1. The command stays in the field, so
    // the second tap sends it again, and Stat 0 sets 4 without any further data from the server.
    for (const auto& [stat, quality] : {std::pair{1, 1}, {0, 4}}) {
        tapText("确定");
        answer(12352, {{"Stat", stat}});
        EXPECT_EQ(equipMod().getRoleEquipInfoWithUid(12)["QualityId"], quality);
    }
}

TEST_F(ConsoleTest, AHotLanguageIsPickedOnAPanelThatStaysOnTheScreen) {
    switches().DEBUG_CFG.USE_GAME_CONTENT_SWITCH = true;
    debugManager().start();
    login();
    Heard heard{"__debug_switch_hot_lang"};
    EXPECT_TRUE(timesShown("泰") && !timesShown("德"));
    // The drag aims far outside the screen, and the panel must stop with its right and lower edges
    // on the screen's own.
    drag({70, 130}, {2000, 2000});
    const Bounds place = stage().whole()->children().back()->contentBounds();
    EXPECT_EQ(place.xMax, SCREEN_W);
    EXPECT_EQ(place.yMax, SCREEN_H);
    tapText("泰");
    // Picking the same language again sends the event again. The hot language is kept apart from
    // LANGUAGE, which stays "en".
    tapText("泰");
    EXPECT_EQ(heard.take().size(), 2u);
    EXPECT_EQ(hotSwitchLang().getHotLanguage(), "th-la");
    EXPECT_EQ(switches().LANGUAGE, "en");
}

TEST_F(ConsoleTest, AnotherVersionIsWrittenIntoTheSwitchesOrNothingChanges) {
    std::filesystem::create_directories(documents);
    std::filesystem::copy("resources", documents / "resources", std::filesystem::copy_options::recursive);
    // The test changes macro.json, so the resources are read from a copy in the documents folder.
    files::setRoot(Folder::resources, documents / "resources");
    files::remove(Folder::resources, "macro.json");
    open();
    tapText("切换版本");
    tapText("简体");
    picture("console_versions");
    // With no macro.json to write to, the language stays as it was and one toast tells of it.
    tapText("OK");
    EXPECT_EQ(switches().LANGUAGE, "en");
    EXPECT_EQ(toasts().size(), 1u);
    // Uneven spaces and the key OLD_LANGUAGE, which contains LANGUAGE, show that just the two
    // values are replaced and the rest of the text is kept byte for byte.
    files::write(Folder::resources, "macro.json", R"({"OLD_LANGUAGE": "x",  "ISOVERSEASVS": true, "LANGUAGE" : "en"})");
    tapText("OK");
    EXPECT_EQ(files::read(Folder::resources, "macro.json"),
        R"({"OLD_LANGUAGE": "x",  "ISOVERSEASVS": false, "LANGUAGE" : "zh-cn"})");
    EXPECT_EQ(sdkManager().getLanguage(), "zh-cn");
    EXPECT_FALSE(switches().ISOVERSEASVS);
    EXPECT_EQ(sceneManager().current(), "scene.login.sdkScene");
}
