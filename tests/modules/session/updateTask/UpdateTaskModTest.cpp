/*
 * Tests the regular syncs: 10051, 10052 and 10053 take turns about every half minute, one part can
 * also be asked for at once, and each reply updates the role data and tells the screens. The
 * fixture records every action sent during a session and still passes it on, so answer() and
 * agree() can reply to it. after() advances the timers and returns what was sent. Several tests
 * let a claim cross a sync: a reply that may be older than the claim must not overwrite it and is
 * asked for again.
 */
#include "modules/session/updateTask/UpdateTaskMod.h"

#include "ClientTest.h"
#include "engine/Timer.h"
#include "interceptRequests.h"
#include "modules/player/role/RoleMod.h"
#include "modules/session/alarm/AlarmMod.h"
#include "modules/session/data/DataMod.h"
#include "runtime/Runtime.h"
#include "runtime/Switches.h"
#include "sdkManager/SdkManager.h"

namespace {
using Actions = std::vector<int>;

class UpdateTaskModTest : public ClientTest {
protected:
    UpdateTaskModTest() {
        // Logs in before the interception starts, so the first login's own requests are not
        // recorded. Later logins are covered by the clear() in enter().
        enter();
        interceptRequests([this](const auto& server, int action, const Value& fields, const Reply& answer) {
            if (runtime().alreadyLogin) sent.push_back(action);
            server(action, fields, answer);
        });
    }

    void enter(const char* now = "2026-05-01 12:00:00") {
        login({}, now);
        agree(90103);    // the orders that wait for the player
        sent.clear();
    }

    Actions after(int seconds) {
        timer().advance(seconds * 1000);
        // Hands the list over and empties it, so a call shows what was sent since the last one,
        // requests of the test itself included.
        return std::exchange(sent, {});
    }

    Actions sent;
};
}

TEST_F(UpdateTaskModTest, ThePartsOfTheDataTakeTurns) {
    EXPECT_EQ(after(1), Actions{10051}) << "at once";
    EXPECT_TRUE(
        same(answer(10051, {{"Stat", 0}}), R"({"ActionId":10051,"notRequest":true,"IsAdult":1,"Comprehensive":0})"));
    for (const int action : {10052, 10053, 10051}) {
        // A turn comes 31 seconds after the one before: nothing within 30, then the next part. The
        // refusal of 10053 does not stop the order.
        EXPECT_EQ(after(30), Actions{});
        EXPECT_EQ(after(1), Actions{action});
        answer(action, {{"Stat", action == 10053 ? 1 : 0}});
    }
    updateTaskMod().pauseTask();
    EXPECT_EQ(after(100), Actions{});
    updateTaskMod().resumeTask();
    // The pause has outlasted the interval, so the next part goes out in the first second.
    EXPECT_EQ(after(1), Actions{10052});
}

TEST_F(UpdateTaskModTest, WhatIsNotAnsweredHoldsUpTheRestForHalfAMinute) {
    EXPECT_EQ(after(1), Actions{10051});
    // An answered part would be followed in the 31st second. An unanswered one holds the next back
    // until the 32nd.
    EXPECT_EQ(after(31), Actions{});
    EXPECT_EQ(after(1), Actions{10052});
    answer(10051, Value::parse(R"({"Stat":0,"ConcubineActivity":[7]})"));
    EXPECT_TRUE(same(dataMod().getRoleData("ConcubineActivity"), "[7]")) << "late, but not wrong";
}

TEST_F(UpdateTaskModTest, ANewLoginDoesNotHurryThem) {
    EXPECT_EQ(after(1), Actions{10051});
    enter("2026-05-01 12:00:10");
    // The interval runs on by the server's clock: 10051 went out at 12:00:01, the new session is
    // at 12:00:10, and 22 seconds later it is 12:00:32, 31 after the first. The order starts again
    // with 10051.
    EXPECT_EQ(after(21), Actions{}) << "10 seconds had passed";
    EXPECT_EQ(after(1), Actions{10051});
    // This clock is an hour earlier than the last sync. Waiting for it to catch up would stop the
    // syncs for that hour.
    enter("2026-05-01 11:00:00");
    EXPECT_EQ(after(1), Actions{10051}) << "another server's clock may be behind";
    logout();
    EXPECT_EQ(after(100), Actions{});
}

TEST_F(UpdateTaskModTest, NothingIsAskedWhileTheRealNameCheckFails) {
    auto check = sdkManager().authentication;
    sdkManager().authentication = [](SdkManager::Answer answer) { answer({{"isError", true}}); };
    // The failed turn of 10051 counts like one without an answer, so 10052 is not due before
    // second 33, when the check works again.
    EXPECT_EQ(after(32), Actions{});
    sdkManager().authentication = check;
    EXPECT_EQ(after(1), Actions{10052}) << "the turn was lost";
}

TEST_F(UpdateTaskModTest, APartCanBeAskedForAtOnce) {
    std::string outcome;
    // Any Stat but 0 is tested here by 2: it leads to the second callback with the server's text,
    // 0 to the first. The extra fields travel with the request.
    for (const int stat : {2, 0}) {
        updateTaskMod().compulsorySyncGameData(
            15306, [&] { outcome += "done"; }, [&](const std::string& reason) { outcome += reason + ", "; },
            {{"needLoading", true}});
        EXPECT_TRUE(same(answer(15306, {{"Stat", stat}, {"Info", "closed"}}),
            R"({"ActionId":15306,"needLoading":true,"IsAdult":1,"Comprehensive":0})"));
    }
    EXPECT_EQ(outcome, "closed, done");
}

TEST_F(UpdateTaskModTest, ASyncThatWasAskedBeforeAClaimDoesNotUndoIt) {
    Heard heard{"mailRedDot"};
    // A state reply with a red dot and an empty PushGift, which the checks below use to see
    // whether it was taken as new.
    const Value old = {{"Stat", 0}, {"SysTime", "2026-05-01 13:00:00"}, {"OnlineTime", 90},
        {"RedDotData", Value::parse(R"([{"RedDotType":701,"RedDotStatus":1}])")}, {"PushGift", Value::table()}};
    const auto claim = [] { netProtocol().action(22509, Value::table(), {}); };
    struct Case {
        const char* what;
        bool isClaimFirst, isClaimAnsweredFirst, isOutdated;
    };
    // What counts is whether a claim was answered between the sync's request and its reply. In the
    // first two cases it was, so the reply may show the state before the claim. In the third the
    // claim is still open when the reply comes.
    for (const auto& [what, isClaimFirst, isClaimAnsweredFirst, isOutdated] :
        {Case{"asked for after the sync, answered before it", false, true, true},
            Case{"both were under way at the same time", true, true, true},
            Case{"the sync came first", true, false, false}}) {
        bool isDone = false;
        if (isClaimFirst) claim();
        updateTaskMod().compulsorySyncGameData(10052, [&] { isDone = true; });
        if (!isClaimFirst) claim();
        if (isClaimAnsweredFirst) agree(22509);
        // The module removes outdated blocks from the reply itself, so each round needs a fresh
        // copy, and PushGift can be checked on it afterwards.
        const Value reply = old.copy();
        answer(10052, reply);
        EXPECT_EQ(heard.take().empty(), isOutdated) << what;
        EXPECT_EQ(bool(reply["PushGift"]), !isOutdated) << what << ": the tasks and red dots hear of every reply";
        EXPECT_EQ(isDone, !isOutdated) << what;
        // The outdated sync has been asked for again without help from the test. This second reply
        // is taken and ends the wait.
        if (isOutdated) answer(10052, old.copy());
        EXPECT_TRUE(isDone) << "whoever waits for it gets what is newer than the claim";
        EXPECT_EQ(dataMod().getSysTime(), "2026-05-01 13:00:00.000000");
        EXPECT_EQ(roleMod().getOnlineTime(), 90);
        if (!isClaimAnsweredFirst) agree(22509);
        // Empties the events of the repeated reply, which would otherwise count for the next case.
        heard.take();
    }
}

TEST_F(UpdateTaskModTest, AnOutdatedSyncIsAskedForAgainOnceNothingIsUnderWay) {
    EXPECT_EQ(after(1), Actions{10051});
    netProtocol().action(22509, Value::table(), {});
    netProtocol().action(22510, Value::table(), {});
    agree(22509);
    agree(10051);
    // Both actions were sent before this call and are only collected here. What matters is that
    // 10051 is missing: 22510 is still under way, and a repeat now could be outdated as well.
    EXPECT_EQ(after(3), (Actions{22509, 22510}));
    agree(22510);
    EXPECT_EQ(after(1), Actions{10051});
    agree(10051);
    // The repeat was answered with nothing in between, so it is not asked for a third time.
    EXPECT_EQ(after(20), Actions{});
}

TEST_F(UpdateTaskModTest, APlayerWhoNeverPausesGetsHisSyncsAllTheSame) {
    Heard heard{"mailRedDot"};
    netProtocol().action(1, Value::table(), {});
    for (int second = 1; second < 200; second++) {
        after(1);
        // The next action starts before the last is answered, so at every moment at least one is
        // under way. Waiting for a quiet moment would put the repeat off for ever.
        netProtocol().action(second + 1, Value::table(), {});
        agree(second);
        if (isAsked(10052)) agree(10052, R"({"RedDotData":[]})");
        for (const int other : {10051, 10053})
            if (isAsked(other)) agree(other);
    }
    EXPECT_EQ(heard.take().size(), 1u);
}

TEST_F(UpdateTaskModTest, APageThatAsksEverySecondKeepsNoSyncAwayForLong) {
    Heard heard{"ui_update_rank_btn"};
    for (int second = 0; second < 30; second++) {
        after(1);
        netProtocol().action(15730, Value::table(), {});
        // Here each action is answered at once, but one falls between every request for 10051 and
        // its reply. Within 30 seconds one reply has to be accepted all the same.
        agree(15730);
        if (isAsked(10051)) agree(10051);
    }
    EXPECT_EQ(heard.take().size(), 1u);
}

TEST_F(UpdateTaskModTest, TheScreensHearWhatChanged) {
    struct Case {
        int action;
        const char *reply, *event, *payload;    // null: not heard
    };
    // In RedDot a null tells nothing: [1,null,1,1] raises updateAwardRedPoint but not
    // updateReportRedPoint. An empty list gives false, a missing one no event. Of two entries for
    // 701 a single status of 1 is enough for true, and a list without 701 gives false.
    for (auto [action, reply, event, payload] : {
             Case{10051, "{}", "ui_update_timelimit_btn_visible", "null"},
             Case{10051, R"({"ShowActivity":[1,2]})", "ui_update_timelimit_btn_point", "2"},
             Case{10051, R"({"RuinsActivityData":{"RedDot":[1,null,1,1]}})", "updateAwardRedPoint", "true"},
             Case{10051, R"({"RuinsActivityData":{"RedDot":[1,null,1,1]}})", "updateReportRedPoint", nullptr},
             Case{10051, R"({"RuinsActivityData":{"RedDot":[null,1]}})", "updateRankRedPoint", "true"},
             Case{10051, R"({"RuinsActivityData":{"RedDot":[]}})", "updateEnterGroupRedPoint", "false"},
             Case{10051, R"({"RuinsActivityData":{}})", "updateEnterGroupRedPoint", nullptr},
             Case{10052, R"({"RedDotData":[{"RedDotType":701,"RedDotStatus":0},{"RedDotType":701,"RedDotStatus":1}]})",
                 "mailRedDot", "true"},
             Case{10052, R"({"RedDotData":[{"RedDotType":702,"RedDotStatus":1}]})", "mailRedDot", "false"},
             Case{10052, "{}", "mailRedDot", nullptr},
             Case{10052, R"({"OnlineTime":60,"AntiAddiction":1})", "update_ban_satus",
                 R"({"onlineTime":60,"antiAddiction":1,"name":"update_ban_satus"})"},
             Case{10053, R"({"CrossCouple":{}})", "update_couple_record", nullptr},
             Case{10060, R"({"CashTimeLimitGift":{"RoleRecordList":[]}})", "ui_update_limit_cash_aWard_btn_visible",
                 "null"},
         }) {
        const Value received = Value::table();
        // The payload is wrapped in a list, as an event without one would otherwise look like an
        // event that was not heard.
        Listener listener([&](const Value& given) { received.set(1, Value::list({given})); });
        eventManager().addEventListener(event, listener);
        updateTaskMod().compulsorySyncGameData(action);
        const Value whole = Value::parse(reply);
        whole.set("Stat", 0);
        answer(action, whole);
        EXPECT_EQ(bool(received[1]), payload != nullptr) << reply;
        EXPECT_TRUE(!payload || same(received[1][1], payload)) << reply;
    }
}

TEST_F(UpdateTaskModTest, BlocksStayAsTheServerSentThem) {
    Heard heard{"football_update_tb_data"};
    updateTaskMod().compulsorySyncGameData(10053);
    const Value soccer = {{"ActivityId", 5}};
    answer(10053, {{"Stat", 0}, {"CrossSoccerActivity", soccer}});
    EXPECT_EQ(heard.take().size(), 1u);
    // Values are shared, so a change that the module made to its block would show in soccer.
    EXPECT_TRUE(same(soccer, R"({"ActivityId":5})"));
}

TEST_F(UpdateTaskModTest, TheStateReplySetsClockAndPlayTime) {
    // With this switch the play time is stored but not told to the screens, unlike in the case of
    // update_ban_satus above.
    sdkManager().getSceneSwitch = [] { return Value(1); };
    Heard heard{"update_ban_satus"};
    // The reply does not mention this flag, and that has to clear it.
    dataMod().getTbData()["RoleData"].set("AllianceBattleRankRed", true);
    updateTaskMod().compulsorySyncGameData(10052);
    answer(10052, {{"Stat", 0}, {"SysTime", "2026-05-01 13:00:00"}, {"OnlineTime", 90}, {"DayId", 3}});
    EXPECT_EQ(dataMod().getSysTime(), "2026-05-01 13:00:00.000000");
    EXPECT_EQ(roleMod().getOnlineTime(), 90);
    EXPECT_EQ(dataMod().getRoleData("DayId"), 3);
    EXPECT_FALSE(dataMod().getRoleData("AllianceBattleRankRed"));
    EXPECT_TRUE(heard.take().empty()) << "the play-time service tells it";
}

TEST_F(UpdateTaskModTest, TheCustomerServiceIsAskedWithEveryPart) {
    Value asked, badge, count = 2;
    sdkManager().getUnreadMsgCount = [&](const Value& player, SdkManager::Answer answer) {
        asked = player;
        // Answers within the call, so asked and badge can be checked right after each sync. count
        // is read anew each time.
        answer({{"count", count}});
    };
    Listener listener([&](const Value& push) { badge = push["data"]["CustomerRedDot"]; });
    eventManager().addEventListener("push2000", listener);
    updateTaskMod().compulsorySyncGameData(10052);
    EXPECT_FALSE(asked) << "not in every edition";
    switches().i18n.set("IS_WISDOM_TOOTH_SERVICE", true);
    updateTaskMod().compulsorySyncGameData(10052);
    EXPECT_EQ(asked["serverName"], "S1 Practice");
    // The badge is a flag and not the number: 2 messages give 1, and no count gives 0.
    EXPECT_EQ(badge, 1);
    count = {};
    updateTaskMod().compulsorySyncGameData(10052);
    EXPECT_EQ(badge, 0);
}
