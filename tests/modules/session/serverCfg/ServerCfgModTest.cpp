/*
 * Tests the game tables that the server sends at login: a fetch tells the server the versions
 * held, the reply brings changed tables, and these are written to files under "scfg" while their
 * versions go into the local data. fetch() runs one such round and returns the versions that were
 * told, so each test sees in the next request what the module believes it has. The event
 * get_server_tcdata_success moves the login on, and heard counts it. Other tests cover lost files,
 * unwritable files, a stop between writes and the form in which tables are stored.
 */
#include "modules/session/serverCfg/ServerCfgMod.h"

#include "ClientTest.h"
#include "engine/LocalServer.h"
#include "engine/files.h"
#include "log/log.h"
#include "modules/session/archive/ArchiveMod.h"
#include "modules/session/data/DataMod.h"
#include "modules/session/serverCfg/reshape.h"
#include "modules/session/serverCfg/tableFiles.h"
#include "runtime/Runtime.h"
#include "runtime/Switches.h"

namespace {
class ServerCfgModTest : public ClientTest {
protected:
    // The versions that the client told the server
    std::string fetch(const Value& reply) {
        // The request has to be under way before answer() can reply to it. TableNameDict is JSON
        // within text, so "{}" means that no version is held.
        serverCfgMod().getServerTcData();
        return answer(10003, reply)["TableNameDict"].text();
    }
    Heard heard{"get_server_tcdata_success"};
};
}

TEST_F(ServerCfgModTest, OnlyChangedTablesTravel) {
    setTable("TcGame", R"([{"Name": "built-in"}])");
    EXPECT_FALSE(serverCfgMod().getServerTcDataWithTcName("TcGame"));
    const Value versions = {{"TcGame", "v1"}};
    // Quotes, a line break and letters beyond ASCII have to survive the way through the file.
    const char* name = "\"Nguyễn\"\n朕";
    EXPECT_EQ(fetch({{"Stat", 0}, {"TableVersion", versions},
                  {"ProfileDict", {{"TcGame", Value::list({{{"Name", name}}})}}}}),
        "{}");
    EXPECT_EQ(dataMod().getTcData("TcGame")[1]["Name"], name);
    // Drops what is held in memory, so the version and the row checked next have to come from the
    // files.
    registry::unload();
    // A reply without ProfileDict confirms the version and sends no rows, so the saved copy stays
    // in use.
    EXPECT_EQ(fetch({{"Stat", 0}, {"TableVersion", versions.copy()}}), R"({"TcGame":"v1"})");
    EXPECT_EQ(dataMod().getTcData("TcGame")[1]["Name"], name);
    EXPECT_EQ(fetch({{"Stat", 1}}), R"({"TcGame":"v1"})");
    EXPECT_FALSE(dataMod().getTcData("TcGame")) << "without the server's versions its copies do not count";
}

TEST_F(ServerCfgModTest, AnotherServerOrLanguageBringsItsOwnTables) {
    const auto named = [](const char* name) {
        return Value{{"Stat", 0}, {"TableVersion", {{"TcGame", 1}}},
            {"ProfileDict", {{"TcGame", Value::list({{{"Name", name}}})}}}};
    };
    // Three fetches follow, each for another pair of server and language. Each new pair starts
    // with "{}", as a version held for one says nothing about another. The last request repeats
    // the third pair and so tells version 1, still as a number.
    fetch(named("Ink"));
    runtime().serverId = 2;
    EXPECT_EQ(fetch(named("Brush")), "{}");
    switches().LANGUAGE = "es-es";
    EXPECT_EQ(fetch(named("Pincel")), "{}");
    EXPECT_EQ(fetch({{"Stat", 1}}), R"({"TcGame":1})");
}

TEST_F(ServerCfgModTest, TheLoginGoesOnHoweverTheFetchEnds) {
    // Three poor replies come first: a table without rows, a refusal with a text and an empty
    // reply. Each must still send the event, and the refusal's text must not appear as a toast.
    fetch({{"Stat", 0}, {"ProfileDict", {{"TcGame", Value::table()}}}});
    fetch({{"Stat", 1}, {"Info", "busy"}});
    fetch({});
    files::remove(Folder::documents, "scfg");
    std::filesystem::remove_all(documents / "scfg");
    // With a file in its place the folder cannot be made.
    files::write(Folder::documents, "scfg", "a file in the place of the folder");
    // Nobody answers this request. The fourth event has to come all the same, or the login would
    // hang.
    serverCfgMod().getServerTcData();
    EXPECT_EQ(heard.take().size(), 4u);
    EXPECT_TRUE(toasts().empty());
}

TEST_F(ServerCfgModTest, TheLoginStopsBehindTheBoxThatAsksForANewOne) {
    serverCfgMod().getServerTcData();
    // The box opens while the request is under way, so the reply that follows finds the login
    // already given up and must not move it on.
    netProtocol().reLoginPopup(11010);
    answer(10003);
    EXPECT_TRUE(heard.take().empty());
}

TEST_F(ServerCfgModTest, WhileTablesAreWrittenNoneStandsUnderItsOldVersion) {
    const Value rows = Value::list({{{"Id", 1}}});
    // Both tables are saved under v1 first, so that the second fetch has old versions to replace.
    fetch({{"Stat", 0}, {"TableVersion", {{"TcGame", "v1"}, {"TcSame", "v1"}}},
        {"ProfileDict", {{"TcGame", rows}, {"TcSame", rows}}}});
    // A file that cannot be written is reported between the writes: what a kill at that moment would leave.
    Value left;
    // The listener reads the settings file itself, at the moment of the report, and not what the
    // module holds in memory.
    const auto before = std::exchange(reportListener(),
        [&](const std::string&) { left = Value::parse(files::read(Folder::documents, "gLocalConfig.data").value()); });
    // A name of 300 characters is longer than common file systems allow, so writing that table
    // fails and triggers the report. TcSame keeps v1 and gets no rows, so its version may stay.
    fetch({{"Stat", 0}, {"TableVersion", {{"TcGame", "v2"}, {"TcSame", "v1"}}},
        {"ProfileDict", {{"TcGame", rows}, {std::string(300, 'x'), rows}}}});
    // The listener refers to the local variable left, so it must not outlive this test.
    reportListener() = before;
    // TcGame's old version is gone before its new rows are written. A stop here costs one more
    // download. Otherwise v2 rows could stand under v1.
    EXPECT_TRUE(same(left["LocalTcTableNameDict"], R"({"TcSame": "v1"})"));
}

TEST_F(ServerCfgModTest, AVersionIsSavedOnceItsFileOutlastsTheDevice) {
    // Reads the file anew on each call, so it shows what a restart would find.
    const auto saved = [] {
        return Value::parse(files::read(Folder::documents, "gLocalConfig.data").value())["LocalTcTableNameDict"];
    };
    fetch(
        {{"Stat", 0}, {"TableVersion", {{"TcGame", "v1"}}}, {"ProfileDict", {{"TcGame", Value::list({{{"Id", 1}}})}}}});
    // Right after the reply the version is not in the settings file yet. It follows some frames
    // later, so a version on the device never promises rows that are not there.
    EXPECT_EQ(saved().size(), 0);
    EXPECT_TRUE(passFramesUntil([&] { return saved().size() == 1; }));
}

TEST_F(ServerCfgModTest, TheFetchOfAnEarlierSessionDoesNotMoveTheNextLoginOn) {
    serverCfgMod().getServerTcData();
    logout();
    // This listener begins after the logout, so it would catch only an event that the late reply
    // sends into the new session.
    Heard afterwards{"get_server_tcdata_success"};
    answer(10003, {{"Stat", 0}});
    EXPECT_TRUE(afterwards.take().empty());
}

TEST_F(ServerCfgModTest, ATableWithoutItsFileIsAskedForAgain) {
    const std::string tooLong(300, 'x');
    const Value versions = {{"TcGame", "v1"}, {"TcLost", "v1"}, {tooLong, "v1"}};
    const Value rows = Value::list({{{"Id", 1}}});
    fetch({{"Stat", 0}, {"TableVersion", versions},
        {"ProfileDict", {{"TcGame", rows}, {"TcLost", rows}, {tooLong, rows}}}});
    // The exchange also empties the reports. One of three tables failed, the one with the long
    // name.
    EXPECT_EQ(std::exchange(reports, {}).size(), 1u) << "a file could not be written";
    // The built-in table differs by its Id of 2, which shows below where the row came from.
    setTable("TcLost", R"([{"Id": 2}])");
    for (const auto& file : files::list(Folder::documents, "scfg"))
        files::remove(Folder::documents, "scfg/" + file.name);
    // Reading notices that the file is missing, falls back to the built-in row and forgets the
    // version.
    EXPECT_EQ(dataMod().getTcData("TcLost")[1]["Id"], 2);
    // TcGame's file is gone too, but nobody has read it, so its version is still told. The table
    // with the long name never got one.
    EXPECT_EQ(fetch({{"Stat", 1}}), R"({"TcGame":"v1"})");
}

TEST_F(ServerCfgModTest, TablesGetTheFormOfTheBuiltInOnes) {
    struct Case {
        const char *table, *rows, *expected;
    };
    // Two examples. In TcTravelMap a pair such as [1, 50] shrinks to point 1, and PrePoints lists
    // who leads to a point: 2 and 3 lead to 1. In TcShowClass the row with AppID 0 and RetailId 0
    // lends its lists to the other rows of its class and then disappears.
    for (const auto& [table, rows, expected] : {
             // Of the two rows for A the one with Id "2" counts, and its "5" becomes the number 5.
             // B is for the server only, "x" is no float, and D stays text.
             Case{"ConfigEnvSet", R"([{"EnvKey": "A", "EnvValue": "5", "ValueType": "int", "Id": "2", "OnlyServer": 0},
                 {"EnvKey": "A", "EnvValue": "7", "ValueType": "int", "Id": 1, "OnlyServer": 0},
                 {"EnvKey": "B", "EnvValue": "7", "ValueType": "int", "Id": 3, "OnlyServer": 1},
                 {"EnvKey": "C", "EnvValue": "x", "ValueType": "float", "Id": 4, "OnlyServer": 0},
                 {"EnvKey": "D", "EnvValue": "7", "ValueType": "string", "Id": 5, "OnlyServer": 0}])",
                 R"({"A": 5, "D": "7"})"},
             Case{"ConfigEnvSet_Old", R"([{"EnvKey": "A"}])", "{}"},
             Case{"TcItem", R"([{"ItemType": 1, "ItemId": 2, "OrderId": 3, "TypeTags": [4], "Name": "Ink"}])",
                 R"({"_1_2": {"OrderId": 3, "TypeTags": [4]}})"},
             Case{"TcMinister", R"([{"Id": 3}, {"Id": 1}, {"Id": 20}])", R"([{"Id": 1}, {"Id": 3}, {"Id": 20}])"},
             Case{"TcPowerSkillLev", R"([{"Id": 1, "SkillType": 7, "Lv": 1}, {"Id": 2, "SkillType": 7, "Lv": 2}])",
                 R"({"7": [{"Lv": 1}, {"Lv": 2}]})"},
             Case{"TcTravelMap",
                 R"([{"Id": 1, "Points": []}, {"Id": 2, "Points": [[1, 50], 3]}, {"Id": 3, "Points": [1]}])",
                 R"([{"Id": 1, "Points": [], "PrePoints": [2, 3]}, {"Id": 2, "Points": [1, 3], "PrePoints": []},
                     {"Id": 3, "Points": [1], "PrePoints": [2]}])"},
             Case{"TcHuntMonsterInfo", R"([{"SceneId": 4, "Id": 1}])", R"({"4": [{"SceneId": 4, "Id": 1}]})"},
             Case{"TcVassalStateUpgrade", R"([{"VassalStateId": 4}])", R"({"4": [{"VassalStateId": 4}]})"},
             Case{"TcDungeonPoint", R"([{"Id": 9, "NpcId": 1, "NextPointId": 10, "Awards": [2], "ArmyNum": 3}])",
                 R"({"9": [1, 10, [2], 3]})"},
             Case{"TcDinnerDress", R"([{"AddComprehensive": [[1, 0, 0], [2, 0, 5]]}])",
                 R"([{"AddComprehensive": [[2, 0, 5]]}])"},
             Case{"TcContendMap", R"([{"X": 1, "Y": 2}])", R"({"x1y2": {"X": 1, "Y": 2}})"},
             Case{"TcShowHead", R"([{"ItemId": 5, "*en": 1, "*th": 2, "*ru": 0}])",
                 R"([{"ItemId": 5, "AllCanSee": ["*en"], "OnlyOwnerCanSee": ["*th"]}])"},
             Case{"TcShowClass", R"([{"ClassId": 2, "AppID": 9, "RetailId": 1, "AllCanSee": ["*th"]},
                 {"ClassId": 1, "AppID": 9, "RetailId": 1, "AllCanSee": ["*th", "*en"]},
                 {"ClassId": 1, "AppID": 0, "RetailId": 0, "AllCanSee": ["*en", "*ru"]},
                 {"ClassId": 1, "AppID": 9, "RetailId": 0}, {"ClassId": 1, "AppID": 8, "RetailId": 1}])",
                 R"([{"ClassId": 1, "AppID": 8, "RetailId": 1, "AllCanSee": ["*en", "*ru"]},
                     {"ClassId": 1, "AppID": 9, "RetailId": 1, "AllCanSee": ["*en", "*ru", "*th"]},
                     {"ClassId": 2, "AppID": 9, "RetailId": 1, "AllCanSee": ["*th"]}])"},
             Case{"TcShowTitle", R"([{"AppID": 0, "RetailId": 0, "AllCanSee": [10], "OnlyOwnerCanSee": [3]},
                 {"AppID": 9, "RetailId": 1, "AllCanSee": [9]}])",
                 R"([{"AppID": 9, "RetailId": 1, "AllCanSee": [9, 10], "OnlyOwnerCanSee": [3]}])"},
             Case{"TcShowTitle", R"([{"AppID": 9, "RetailId": 1, "AllCanSee": [9]}])",
                 R"([{"AppID": 9, "RetailId": 1, "AllCanSee": [9]}])"},
         }) {
        ASSERT_TRUE(serverDataSaveMod::saveServerDataFile(table, Value::parse(rows), "scfg/"));
        // Reads the file back, so saving and loading are tested together.
        EXPECT_TRUE(same(serverDataSaveMod::getServerDataContent(table, "scfg/"), expected)) << table;
    }
}
