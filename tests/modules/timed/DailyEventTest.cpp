/*
 * Tries the course of the two daily events on both: their daily phases, the syncs that start and
 * end them, entering and leaving, vitality and teams. A sync sets the activity, entry sends two
 * requests in turn and opens the scene, and leaving goes back to the map. The tests set the clock
 * and answer the requests by hand, then look at the phase, the role record, the red dots and the
 * push groups.
 */
#include "DailyEventTwins.h"
#include "modules/activities/season/SeasonMod.h"
#include "scene/SceneManager.h"
#include "sdkManager/SdkManager.h"
#include "ui/Finger.h"

using DailyEventTest = dailyEvents::DailyEventTwins;
INSTANTIATE_TEST_SUITE_P(
    , DailyEventTest, testing::Values(dailyEvents::tower, dailyEvents::celadon), testing::PrintToStringParamName());

// Stages 1, 2 and 3 are before, during and after the daily hours from 10:00 to 22:00, 4 is for
// awards and 5 is outside the event. `left` counts the seconds to the next change of hours, so
// 22:00 gives 43200. On the last evening it still counts to 10:00, giving 36001, though the award
// stage starts at midnight.
TEST_P(DailyEventTest, OpensDailyAndEndsWithAwards) {
    struct Case {
        const char* now;
        int stage;
        std::int64_t left;
    };
    for (auto [now, stage, left] : {Case{"2026-04-30 23:59:59", 5, 0}, Case{"2026-05-01 00:00:00", 1, 36000},
             Case{"2026-05-01 09:59:59", 1, 1}, Case{"2026-05-01 10:00:00", 2, 43200},
             Case{"2026-05-01 21:59:59", 2, 1}, Case{"2026-05-01 22:00:00", 3, 43200},
             Case{"2026-05-03 23:59:59", 3, 36001}, Case{"2026-05-04 00:00:00", 4, 86400},
             Case{"2026-05-05 00:00:00", 4, 0}, Case{"2026-05-05 00:00:01", 5, 0}}) {
        setNow(now);
        EXPECT_EQ(event.phase().stage, stage) << now;
        EXPECT_EQ(event.phase().left, left) << now;
        EXPECT_EQ(isTower() ? crossTowerMod().checkTowerInProgress() : crossCeladonMod().checkCeladonInProgress(),
            stage == 2 || stage == 3)
            << now;
    }
}

// An EndTime written into the activity is not noticed, as the event stays open. OpenTime is read
// at the time of asking.
TEST_P(DailyEventTest, OnlyASyncMovesTheCalendar) {
    event.activity().set("EndTime", "2026-05-01 00:00:00");
    EXPECT_TRUE(event.isIn(DailyEvent::open));
    event.activity().set("OpenTime", Value::table());
    EXPECT_EQ(event.isIn(DailyEvent::open), !isTower()) << "without hours the tower stays shut, and the kiln open";
}

// A sync replaces ShowRed, which vanishes when it is not sent, but keeps what RedDict brought. The
// empty table ends the event while the ranks and the id stay readable. PersonRank is stored as
// Rank.
TEST_P(DailyEventTest, AnEmptyBlockEndsTheEventButKeepsItsRecords) {
    Heard heard{twin.rankRed};
    the.sync(
        Value::parse(R"({"ActivityId":31,"PersonRank":4,"AlliesRank":2,"ShowRed":0,"RedDict":{"AssistRed":true}})"));
    EXPECT_TRUE(same(event.reds(), R"({"AssistRed":true,"ShowRed":0})"));
    the.sync({{"ActivityId", 31}});
    EXPECT_TRUE(same(event.reds(), R"({"AssistRed":true})"));
    the.sync(Value::table());
    EXPECT_EQ(heard.take().size(), 2u);
    EXPECT_TRUE(event.isIn(DailyEvent::over));
    EXPECT_TRUE(same(event.role(), R"({"Rank":4,"AlliesRank":2})"));
    EXPECT_EQ(event.eventId(), 31);
}

// Leaving the scene works out ShowRed anew, and the old scene closes only after the sync. The
// second that passes lets this happen, so that the new event's dot is shown to survive it.
TEST_P(DailyEventTest, TheNextEventStartsEmpty) {
    enter();
    event.role().set("IsGetPersonAward", 1);
    the.achievements.setPersonalAchievementRed(true);
    the.visit.initForcePopEventList(4);
    const Value next = block(32);
    next.set("ShowRed", true);
    the.sync(next);
    passTime(1000);
    EXPECT_NE(sceneManager().current(), twin.scene);
    EXPECT_TRUE(event.reds()["ShowRed"]) << "the last one's scene has closed since";
    EXPECT_TRUE(same(event.role(), "[]"));
    EXPECT_FALSE(the.achievements.getPersonalAchievementRed() || the.visit.isWaiting(4) || the.visit.isVisiting());
    EXPECT_EQ(pushMod().joined().count("31") + pushMod().joined().count(twin.allianceGroup), 0u);
}

// Each case misses one condition by one: level 14 instead of 15, or one minister too few. The
// title in the toast is the name in row 15 of the table.
TEST_P(DailyEventTest, TakingPartNeedsATitleAndMinisters) {
    for (const auto& [level, ministers] : {std::pair(14, twin.ministers), {15, twin.ministers - 1}}) {
        loginTo(twin.blockName, level, ministers);
        setTable("TcRoleUpgrade", R"([{},{},{},{},{},{},{},{},{},{},{},{},{},{},{"Name":"Duke"}])");
        the.visit.enter();
        EXPECT_FALSE(isAsked(twin.bundle));
        EXPECT_EQ(
            toasts().back(), "Reach Duke and have " + std::to_string(twin.ministers) + " ministers to take part.");
    }
}

// Entry needs two replies, and a tap before either has come sends nothing. An empty reply or a
// refusal at either step ends the attempt without running the callback, and the next tap can start
// over. Of two taps in a successful attempt one callback runs.
TEST_P(DailyEventTest, OneEntryAtATimeAndEveryEndFreesIt) {
    int entered = 0;
    const auto tapTwice = [&] {
        for (int tap = 0; tap < 2; tap++) the.visit.enter([&] { entered++; });
    };
    for (const Value& end : {Value(), Value{{"Stat", 3}, {"Info", "Closed"}}}) {
        tapTwice();
        answer(twin.bundle, end);
        EXPECT_FALSE(isAsked(twin.bundle) || isAsked(twin.bundle + 1));
        tapTwice();
        agree(twin.bundle);
        tapTwice();
        answer(twin.bundle + 1, end);
        EXPECT_FALSE(isAsked(twin.bundle));
    }
    EXPECT_EQ(entered, 0);
    tapTwice();
    agree(twin.bundle);
    agree(twin.bundle + 1);
    EXPECT_EQ(entered, 1);
    EXPECT_EQ(sceneManager().current(), twin.scene);
}

// An empty AlliesId joins no group and reports nothing. With alliance 8 the group is joined on
// entry and left on leaving, while the event's own group 31 stays. Only false clears the dot,
// since a 0 counts as set.
TEST_P(DailyEventTest, TheAllianceIsHeardFromEntryToLeaving) {
    Names tracked;
    sdkManager().doExtensionMonitor = [&](const Value& told) {
        tracked.push_back(told["extData"]["data"]["event_data"].text());
    };
    enter({{"AlliesId", ""}, {"CountryId", 3}});
    EXPECT_EQ(pushMod().joined().count("CROSS_TOWER_ASSIST_RED_31__3") + tracked.size(), 0u);
    enter({{"AlliesId", 8}, {"VitUseCount", 40}});
    EXPECT_EQ(tracked, Names{"[0,3,8]"});
    EXPECT_EQ(pushMod().joined().count(twin.allianceGroup), 1u);
    EXPECT_EQ(seasonMod().getSecondStageStatus(event.activityType, "nowProgressValue"), 40);

    event.reds().set("FinalAwardRed", 0);
    the.visit.leave();
    EXPECT_EQ(sceneManager().current(), "scene.placeMap.placeMapScene");
    EXPECT_EQ(pushMod().joined().count(twin.allianceGroup), 0u);
    EXPECT_EQ(pushMod().joined().count("31"), 1u);
    EXPECT_TRUE(event.reds()["ShowRed"]) << "a flag of 0 is set";
    enter();
    event.reds().set("FinalAwardRed", false);
    the.visit.leave();
    EXPECT_FALSE(event.reds()["ShowRed"]);
}

// Half is not rounded down: of 9, a remaining 4 is less than 4.5 and gives no dot, while 5 does.
TEST_P(DailyEventTest, HalfTheVitalityIsWorthARedDot) {
    for (const auto& [remaining, most, isRed] :
        {std::tuple(5, 10, true), {4, 10, false}, {4, 9, false}, {5, 9, true}}) {
        event.role().set("Vit", {{"Remaining", remaining}, {"MaxRounds", most}});
        EXPECT_EQ(event.hasVitalityToSpend(), isRed) << remaining << " of " << most;
    }
    setNow(closedHours);
    EXPECT_FALSE(event.hasVitalityToSpend());
}

// The two teams are sent as one JSON text. Order matters in the comparison: swapping the last two
// ministers of the second team makes it differ.
TEST_P(DailyEventTest, TeamsAreDeployedAndCompared) {
    const Value proposal = Value::parse("[[1,2,3,4,5],[5,4,3,2,1]]");
    EXPECT_TRUE(the.teams.differsFrom(proposal));
    the.teams.deploy(proposal);
    const Value sent = agree(twin.deploy, R"({"AtkMinisterList":[1,2,3,4,5],"AssistMinisterList":[5,4,3,2,1],
        "PvpAtkMinisterList":[1,2,3,4,5],"PveAtkMinisterList":[5,4,3,2,1],"DefMinisterList":[6,7,8,9,10]})");
    EXPECT_EQ(sent["MinisterList"], "[[1,2,3,4,5],[5,4,3,2,1]]");
    EXPECT_FALSE(the.teams.differsFrom(proposal));
    EXPECT_TRUE(the.teams.differsFrom(Value::parse("[[1,2,3,4,5],[5,4,3,1,2]]")));
}

// The callback runs before the reply is stored, so it first sees all ministers as newcomers. In
// the award stage no request is sent, but the callback still runs and finds none.
TEST_P(DailyEventTest, TheRecordOfTheStrongestIsRenewedAfterTheCallerHasSeenTheOld) {
    std::vector<int> newcomers;
    const auto look = [&](const Value&) { newcomers.push_back(the.teams.compareWithRecord().newcomers.size()); };
    the.teams.renewRecord(look);
    answer(twin.renew, {{"Stat", 0}, {"NewMinisterData", recordOf(twin.ministers)}});
    EXPECT_TRUE(the.teams.isWorthATip()) << "once in every event";
    the.teams.noteChecked();
    EXPECT_FALSE(the.teams.isWorthATip());
    setNow(awardStage);
    the.teams.renewRecord(look);
    EXPECT_FALSE(isAsked(twin.renew));
    EXPECT_EQ(newcomers, (std::vector{twin.ministers, 0}));
}
