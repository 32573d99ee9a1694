/*
 * Covers the data module: server clock, control values, tables, edition checks and the sending of
 * saved errors. The sources it reads, such as SDK functions, switches, files and the browser, are
 * replaced by the tests, and the answers are read through its getters. Most of these depend on
 * state that may change between two calls, so the tests change the state and ask again. Login
 * data, such as the server time or the sex of the role, counts from the login on.
 */
#include "modules/session/data/DataMod.h"

#include "ClientTest.h"
#include "engine/Browser.h"
#include "engine/Timer.h"
#include "engine/files.h"
#include "modules/session/archive/ArchiveMod.h"
#include "runtime/Switches.h"
#include "sdkManager/SdkManager.h"
#include "tools/time.h"

using DataModTest = ClientTest;

// Before the login and after the logout the time is 0, whatever the uptime. In between it is the
// login time plus the uptime since then.
TEST_F(DataModTest, TheClockRunsWithTheUptime) {
    timer().advance(700);
    EXPECT_EQ(dataMod().getNowTime(), 0);
    login({}, "2010-01-01 00:00:00");
    EXPECT_EQ(dataMod().getNowTime(), dateToSec("2010-01-01 00:00:00"));
    timer().advance(1500);
    // 1500 milliseconds give one whole second. A sync without a time in it must leave the clock
    // alone.
    dataMod().syncServerTime({});
    EXPECT_EQ(dataMod().getSysTime(), "2010-01-01 00:00:01.000000");
    logout();
    EXPECT_EQ(dataMod().getNowTime(), 0);
}

// Without a date the day of the login counts, from midnight. A date without a time is completed
// with midnight as well.
TEST_F(DataModTest, AServerWithoutAnOpeningDateOpenedToday) {
    login();
    EXPECT_EQ(dataMod().getServerOpeningDate(), "2026-05-01 00:00:00");
    login({{"ServerOpeningDate", "2010-01-01"}});
    EXPECT_EQ(dataMod().getServerOpeningDate(), "2010-01-01 00:00:00");
}

// An entry in ClientCfg goes before CtrlCfg, so the 7 of POST_CONTROL is never seen. Within it the
// edition's own value counts from its version on, and the default below that.
TEST_F(DataModTest, TheServerControlsEachEditionFromAVersionOn) {
    sdkManager().getAppKey = [] { return "ours"; };
    sdkManager().getServerInfo = [](const Value&) { return Value{{"auditServer", "1"}}; };
    dataMod().init(Value::parse(R"({
        "CtrlCfg": {"POST_CONTROL": 7, "CHAT_CONTROL": 1, "EMPTY": 5, "APPLE_VERIFY": 0},
        "ClientCfg": {
            "POST_CONTROL": {"default": {"value": 0}, "ours": {"version": 3.9, "value": 1}},
            "EMPTY": {"theirs": {"version": 1, "value": 1}}}})"));
    struct Case {
        const char *version, *name;
        Value expected;
    };
    // Versions compare as decimal numbers: 3.10 is 3.1 and lies below 3.9, so it gets the default
    // 0, just as 3.81 does. EMPTY has neither a default nor an entry for "ours" and gives no
    // value, not the 5 of CtrlCfg. APPLE_VERIFY reads 1 on an audit server although the table says
    // 0.
    for (const auto& [version, name, expected] :
        {Case{"3.81", "POST_CONTROL", 0}, Case{"3.9", "POST_CONTROL", 1}, Case{"3.10", "POST_CONTROL", 0},
            Case{"3.9", "CHAT_CONTROL", 1}, Case{"3.9", "EMPTY", {}}, Case{"3.9", "APPLE_VERIFY", 1}}) {
        switches().VERSION = version;
        EXPECT_EQ(dataMod().getCtrlCfgValue(name), expected) << version << " " << name;
    }
}

TEST_F(DataModTest, TablesOfALanguageAndOfAWomanGoFirst) {
    for (const auto& [file, table] :
        std::map<std::string, const char*>{{"configs/replaceTableList.json", R"({"settings": {"TcStory": true}})"},
            {"configs/settings/TcStory.json", R"(["his"])"}, {"configs0/settings/TcStory.json", R"(["her"])"},
            {"configs/settings/TcOther.json", R"(["one"])"}, {"configs/enum.json", "{}"}, {"configs/envset.json", "{}"},
            {"configs/redDots.json", "{}"}, {"configs/versionUnlock.json", "{}"}})
        files::write(Folder::documents, "resources/" + file, table);
    // The resources are read from the files just written, which is why the small configuration
    // files are among them, too.
    files::setRoot(Folder::resources, documents / "resources");
    switches().BUILDVER = true;
    switches().i18n = {{"IS_DOUBLE_TXT", true}};
    EXPECT_EQ(dataMod().getTcData("TcStory")[1], "his");
    // Sex 0 turns TcStory to configs0, as replaceTableList.json names it. The table was read
    // before the login, so the choice has to be made anew at each call. TcOther is not listed and
    // stays the same for both.
    login({{"TbRole", {{"Sex", 0}}}});
    EXPECT_EQ(dataMod().getTcData("TcStory")[1], "her");
    EXPECT_EQ(dataMod().getTcData("TcOther")[1], "one");
    EXPECT_TRUE(dataMod().getTcData("TcNowhere").isNone());
    // A language table goes before the files. An empty value means that the language has none, and
    // the search goes on as before.
    dataMod().languageTable = [](std::string_view name) { return name == "TcOther" ? Value::list({"uno"}) : Value(); };
    EXPECT_EQ(dataMod().getTcData("TcOther")[1], "uno");
    EXPECT_EQ(dataMod().getTcData("TcStory")[1], "her");
}

// The SDK functions read these two variables by reference, so one assignment changes the edition.
// A retail id given to isIosRetail takes the place of the SDK's: 164 is one whatever the present
// id is, and 162 is not.
TEST_F(DataModTest, EditionsAreToldByTheirIds) {
    int app = 1010, retail = 162;
    sdkManager().getCurrentRegionId = [&] { return app; };
    sdkManager().getRetailId = [&] { return retail; };
    EXPECT_TRUE(dataMod().isMorvikRetail() && dataMod().isOfficialApp() && dataMod().isOfficialAppBindingAward());
    EXPECT_FALSE(dataMod().isIosRetail() || dataMod().isPlatformApp() || dataMod().isVisibleTarnelInfo());
    EXPECT_TRUE(dataMod().isIosRetail(164));
    app = 1011, retail = 1;
    EXPECT_TRUE(dataMod().isPlatformApp() && dataMod().isIosRetail());
    EXPECT_FALSE(dataMod().isMorvikRetail() || dataMod().isOfficialApp() || dataMod().isIosRetail(162));
}

// Request errors and costume entries go out as two messages. The updater's error travels with the
// first, beside the list entries, which are numbered from 1. What was sent is cleared, or the next
// call would send it again.
TEST_F(DataModTest, SavedErrorsAreSentOnce) {
    switches().UPDATER.UPDATER_ERROR_LOG = "no space left";
    archiveMod().saveReqErrorInfo({{"ActionId", 10}});
    archiveMod().saveCostumeInfo({{"ActionId", 16604}});
    std::vector<Value> sent;
    sdkManager().doExtensionMonitor = [&](const Value& message) {
        sent.push_back(message["extData"]["data"]["network_error_data"]);
    };
    dataMod().sendRequestError();
    ASSERT_EQ(sent.size(), 2u);
    EXPECT_TRUE(same(sent[0], R"({"1":{"ActionId":10},"HotUpdateError":"no space left"})"));
    EXPECT_TRUE(same(sent[1], R"({"16604":{"ActionId":16604}})"));
    EXPECT_TRUE(switches().UPDATER.UPDATER_ERROR_LOG.empty());
    EXPECT_FALSE(archiveMod().getReqErrorData() || archiveMod().getCostumeData());

    // An archive may still hold the errors as a record with the key "1". It is sent as a list.
    archiveMod().getLocalData().set("reqErrorListData", Value::parse(R"({"1":{"ActionId":10}})"));
    dataMod().sendRequestError();
    EXPECT_EQ(sent.back().json(), R"([{"ActionId":10}])") << "older versions kept a record";
}

TEST_F(DataModTest, TheServiceBadgeIsClearedByTheServer) {
    login();
    int cleared = 0;
    // The refusal comes first and must neither call back nor show a toast. The accepted request
    // then calls back once.
    for (const int stat : {1, 0}) {
        dataMod().clearServiceRed([&](const Value&) { ++cleared; });
        answer(17101, {{"Stat", stat}, {"Info", "no"}});
        EXPECT_EQ(cleared, stat == 0);
    }
    EXPECT_TRUE(toasts().empty());
}

TEST_F(DataModTest, TheCommunityPageOpensInTheBrowser) {
    switches().i18n = {{"FB_URL", "https://example.org/court"}};
    std::string opened;
    // The address is caught here, so no real browser opens.
    browser().open = [&](const std::string& address) { opened = address; };
    dataMod().diapatchFB();
    EXPECT_EQ(opened, "https://example.org/court");
}
