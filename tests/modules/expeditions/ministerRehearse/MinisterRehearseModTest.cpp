/*
 * Checks the rehearsal event from its clock and red dots to the climb, the pass and the rankings.
 * A test usually enters a level, which fills the role's records, then sends a further request and
 * answers it by hand. The reply is followed into those records, into silver and items, and into
 * minister 4, whose FightPower begins at 10. The records belong to one player in one event, and
 * several tests change either of them in between.
 */
#include "modules/expeditions/ministerRehearse/MinisterRehearseMod.h"

#include "PayTest.h"
#include "modules/expeditions/crossSet/CrossSetMod.h"
#include "modules/expeditions/ministerRehearse/RehearseClimbMod.h"
#include "modules/expeditions/ministerRehearse/RehearsePassMod.h"
#include "modules/ministers/minister/MinisterMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"

namespace {
using Rehearsal = MinisterRehearseMod;
using Names = std::vector<std::string>;

class MinisterRehearseModTest : public PayTest {
protected:
    MinisterRehearseModTest() { loginToEvent(); }

    // Builds a new block on each call, because tests write into it and a shared one would carry
    // their changes along.
    static Value block() {
        return Value::parse(R"({"ActivityId": 6, "StartTime": "2026-05-01 00:00:00", "EndTime": "2026-05-03 20:00:00",
            "AwardEndTime": "2026-05-04 00:00:00", "OpenTime": ["10:00:00", "22:00:00"]})");
    }
    void loginToEvent() {
        const Value data = Value::parse(R"({"TbRole": {"RoleLv": 20}, "TbResources": {"Silvers": 0, "Golds": 100},
            "TbMinister": [{"Id": 4, "FightPower": 10}]})");
        data.set("CrossRehearseActivity", block());
        data["CrossRehearseActivity"].set("PersonRank", 12);
        login(data);
        // Rows are known by their place, so the step counts 2, 4 and 6 belong to rows 1, 2 and 3.
        setTable("TcCrossRehearseProcessAward", R"([{"ProcessValue": 2}, {"ProcessValue": 4}, {"ProcessValue": 6}])");
    }
    // Asks for the level and agrees at once, so the records are filled when this returns.
    void enterLevel(const char* reply, Rehearsal::Level level = Rehearsal::normal) {
        rehearseClimbMod().getMinisterRehearseMapSceneData(level, {});
        agree(17002, reply);
    }
    static Value own() { return ministerRehearseMod().getMinisterRehearseRoleCfg(); }
    static std::int64_t silver() { return roleMod().getResource("Silvers"); }
};
}

TEST_F(MinisterRehearseModTest, VitalityLightsTheHubOnlyWhileItCanBeSpent) {
    ministerRehearseMod().setMinisterRehearseRed({{"VitRed", true}});
    const struct {
        const char* now;
        int stage;
        std::int64_t left;
        bool isRed;
    } cases[] = {{"2026-05-02 09:00:00", 1, 3600, false}, {"2026-05-02 10:00:00", 2, 43200, true},
        {"2026-05-02 22:00:00", 3, 43200, true}, {"2026-05-02 22:00:01", 3, 43199, false},
        {"2026-05-03 19:00:00", 2, 10800, true}, {"2026-05-03 20:00:00", 4, 14400, false},
        {"2026-05-04 00:00:01", 5, 0, false}};
    // Opening time is already stage 2. At 22:00:00 stage 3 has begun but the dot is still lit, and
    // one second later it is dark. On the last day at 19:00 the time left is 10800 seconds,
    // counted to the daily closing at 22:00 and not to the event's end at 20:00. From 20:00 it is
    // 14400 to midnight, when the award time ends.
    for (const auto& [now, stage, left, isRed] : cases) {
        setNow(now);
        const Phase phase = ministerRehearseMod().getMinisterRehearseBtnStage();
        EXPECT_TRUE(phase.stage == stage && phase.left == left) << now;
        EXPECT_EQ(CrossSetMod::checkCrossSetRedStatus(), isRed) << now;
    }
}

TEST_F(MinisterRehearseModTest, ASyncBringsTheRankButKeepsTheSeasonsFlag) {
    EXPECT_EQ(ministerRehearseMod().getAllRank(), 12);
    ministerRehearseMod().setSeasonSecondRedStatus(true);
    // The block is a fresh one without the season's flag, so the flag can only survive if the sync
    // leaves it alone.
    const Value synced = block();
    synced.set("PersonRank", 7);
    ministerRehearseMod().syncCrossRehearseData(synced);
    EXPECT_EQ(CrossSetMod::getFirstCrossRank(), 7);
    EXPECT_TRUE(ministerRehearseMod().updateMinisterRehearseRedStatus());
    // The flag is still set, but at level 1 it must not light anything.
    roleMod().getRoleInfo().set("RoleLv", 1);
    EXPECT_FALSE(ministerRehearseMod().updateMinisterRehearseRedStatus());
    ministerRehearseMod().syncCrossRehearseData({});
    EXPECT_FALSE(ministerRehearseMod().checkMinisterRehearseExist());
}

TEST_F(MinisterRehearseModTest, TheRecordsSurviveOnlyALoginOfTheSamePlayerInTheSameEvent) {
    const auto play = [this] {
        rehearseClimbMod().setLevelTypeFlag(Rehearsal::advanced);
        enterLevel(R"({"RoleCfg": {"SpecialAwardLock": 1}, "HistoryMaxRank": {"RankData": {"Rank": 1}}})");
        ministerRehearseMod().setMinisterRehearseCurStatus(2);
        ministerRehearseMod().setMinisterRehearseEnterRed(true);
    };
    // Counts what is left of the five things play() sets: one field in each of the two records,
    // and three settings that add 1 each while they hold. A sum of 5 means nothing was lost, and 0
    // means nothing stayed.
    const auto kept = [] {
        return own().size() + ministerRehearseMod().getMinisterRehearseHistoryMaxRank().size() +
               (rehearseClimbMod().getLevelTypeFlag() == Rehearsal::advanced) +
               (ministerRehearseMod().getMinisterRehearseCurStatus() == 2) +
               ministerRehearseMod().getMinisterRehearseEnterRed();
    };
    play();
    loginToEvent();
    EXPECT_EQ(kept(), 5);
    // The event is the same and only the player differs, which is enough to clear the records.
    role = 8;
    loginToEvent();
    EXPECT_EQ(kept(), 0);
    play();
    // Now the player stays and the event changes, without a login.
    ministerRehearseMod().syncCrossRehearseData({{"ActivityId", 9}});
    EXPECT_EQ(kept(), 0);
}

TEST_F(MinisterRehearseModTest, WhatScreensNoteForALoginEndsWithIt) {
    Rehearsal& rehearsal = ministerRehearseMod();
    rehearsal.setLocalData("tip", 5);
    rehearsal.setMinisterRehearseSpecialFuncFlag();
    EXPECT_TRUE(rehearsal.getLocalData("tip") == 5 && rehearsal.getMinisterRehearseSpecialFuncFlag());
    // Same player, same event: the climb's records would outlast this login, but these notes must
    // not.
    loginToEvent();
    EXPECT_FALSE(rehearsal.getLocalData("tip") || rehearsal.getMinisterRehearseSpecialFuncFlag());
}

TEST_F(MinisterRehearseModTest, TheAdvancedRunGoesByTheNamesOfTheNormalOne) {
    const char* reply = R"({"MinisterCfgId": "4", "RoleCfg": {"CurStepCount": 9, "AdvancedStepCount": 5, "CurHp": 2},
        "ExceedHistory": {"PreviousScore": 3, "RoleHistoryRank": 1}})";
    enterLevel(reply, Rehearsal::advanced);
    // In an advanced run AdvancedStepCount takes the place of CurStepCount, so 5 is read and not
    // 9. CurHp has no advanced twin in the reply and passes through. MinisterCfgId stands outside
    // RoleCfg, as text, and still ends up in the records as 4.
    EXPECT_TRUE(own()["CurStepCount"] == 5 && own()["CurHp"] == 2 && own()["MinisterCfgId"] == 4);
    EXPECT_EQ(ministerRehearseMod().getMinisterHistoryRank(), Rehearsal::Record::ofAll);
    // The same reply read as a normal run keeps the 9, and its history gives no record.
    rehearseClimbMod().getMinisterRehearseReplay(Rehearsal::normal, {});
    agree(17007, reply);
    EXPECT_EQ(own()["CurStepCount"], 9);
    EXPECT_EQ(ministerRehearseMod().getMinisterHistoryRank(), Rehearsal::Record::none);
}

TEST_F(MinisterRehearseModTest, ALadderMayUnlockARowAndRaiseTheMinister) {
    enterLevel(R"({"RoleCfg": {"MinisterCfgId": 4, "CurStepCount": 4, "TodayMaxStepCount": 4}})");
    rehearseClimbMod().getMinisterRehearseSetLadder(Rehearsal::normal, 33, {});
    // StepCount in the request is the CurStepCount held before the move. Going from 4 to 5 reaches
    // no new row, as the next one needs 6, so the row unlocked is 0.
    EXPECT_TRUE(same(agree(17005, R"({"RoleCfg": {"TodayMaxStepCount": 5}})"),
        R"({"ActionId": 17005, "ActivityId": 6, "LadderLength": 33, "StepCount": 4, "LevelType": 1})"));
    EXPECT_EQ(rehearseClimbMod().getMinisterRehearseBreakProssceId(), 0);
    // With today's best at 5, the value 6 gives its row, 3, while 4 gives 0 although row 2 has
    // that value.
    EXPECT_TRUE(rehearseClimbMod().getRehearseProcessFlagIndex(6) == 3 &&
                rehearseClimbMod().getRehearseProcessFlagIndex(4) == 0);

    Value reply;
    rehearseClimbMod().getMinisterRehearseSetLadder(Rehearsal::normal, 33, [&](Value answered) { reply = answered; });
    // Today's best goes from 5 to 6 and unlocks row 3. The awards part ways here: 9101 and 9102
    // carry an Extra with the minister's new values and go to minister 4, while the silver goes to
    // the player.
    agree(17005, R"({"RoleCfg": {"MinisterCfgId": 4, "TodayMaxStepCount": 6}, "ScoreUpgrade": {"AwardList": [
        {"ItemType": 9101, "ItemId": 1, "Count": 1, "Extra": {"FightPower": 11}}, {"ItemType": 200, "ItemId": 0, "Count": 5},
        {"ItemType": 9102, "ItemId": 1, "Count": 1, "Extra": {"Aptitude": [7]}}]}})");
    const Value minister = ministerMod().getMinisterInfo(4);
    EXPECT_EQ(rehearseClimbMod().getMinisterRehearseBreakProssceId(), 3);
    // attributeT holds just the two awards that changed the minister, for the screen to show.
    EXPECT_TRUE(minister["FightPower"] == 11 && minister["Aptitude"][1] == 7 && reply["attributeT"].size() == 2);
    // An award spent on the minister must not turn up among the items as well.
    EXPECT_TRUE(silver() == 5 && itemMod().getItemNum(9101, 1) == 0);
}

TEST_F(MinisterRehearseModTest, ARefusedLadderBringsTheScreenBackInStep) {
    Heard heard({"update_minister_rehearse_init_call_fail", "update_minister_rehearse_score",
        "update_minister_rehearse_cheat_data"});
    const auto refuse = [this](const Value& refusal) {
        // The callback is for an agreed ladder only, so running it on a refusal fails the test.
        rehearseClimbMod().getMinisterRehearseSetLadder(Rehearsal::advanced, 1, [](Value) { ADD_FAILURE(); });
        answer(17005, refusal);
    };
    refuse({{"Stat", 100}});
    refuse({{"Stat", 104}});
    // Only one of the two refusals is announced, and without Refresh neither asks for the level
    // again.
    EXPECT_TRUE(!isAsked(17002) && heard.take() == Names{"update_minister_rehearse_init_call_fail"});
    refuse({{"Stat", 100}, {"Refresh", 1}});
    // Refresh makes the module ask for the level anew, and for the same kind: 2 is the advanced
    // one that was refused.
    EXPECT_EQ(agree(17002)["LevelType"], 2);
    EXPECT_EQ(heard.take().size(), 4u);
}

TEST_F(MinisterRehearseModTest, OnlyTheSecondTrickAdvances) {
    setTable("TcItemCrossRehearseCheat", R"([{"UseLimit": 1}, {"UseLimit": 3}])");
    Heard heard({"update_minister_rehearse_cheat_data"});
    // Trick 2 has to come last, because it is the one that pays and the silver is compared after
    // each turn.
    for (const int number : {1, 4, 2}) {
        // Sets today's best back to 0 so that each trick starts alike. No MinisterCfgId is given,
        // which matters for the last check.
        enterLevel(R"({"RoleCfg": {"TodayMaxStepCount": 0}})");
        rehearseClimbMod().getMinisterRehearseUseCheat(Rehearsal::normal, number, {});
        agree(17006, R"({"RoleCfg": {"TodayMaxStepCount": 2, "CheatStat": {"2": 1}}, "RemainItem": [3, 8, 6],
            "ScoreUpgrade": {"AwardList": [[200, 0, 5], {"ItemType": 9101, "Count": 1, "Extra": {"FightPower": 99}}]}})");
        EXPECT_EQ(heard.take().size(), std::size_t(number != 4));
        // Trick 2 takes today's best from 0 to 2, the value of row 1. The others get the same
        // reply and must unlock and pay nothing.
        EXPECT_EQ(rehearseClimbMod().getMinisterRehearseBreakProssceId(), int(number == 2));
        EXPECT_EQ(silver(), number == 2 ? 5 : 0);
    }
    // RemainItem gives type, id and the new count, 6. Trick 2 may be used 3 times and CheatStat
    // counts 1, so 2 are left.
    EXPECT_TRUE(itemMod().getItemNum(3, 8) == 6 && RehearseClimbMod::getRehearseCheatItemRemainTimes(2) == 2);
    EXPECT_EQ(ministerMod().getMinisterInfo(4)["FightPower"], 10) << "nobody was chosen";
}

TEST_F(MinisterRehearseModTest, AStagesQualityAwardsAreShownAsOne) {
    enterLevel(R"({"RoleCfg": {"MinisterCfgId": 4, "ActiveFreeAwardStat": [1]}})");
    Value reply;
    rehearsePassMod().getMinisterRehearseActiveAward(1, [&](Value answered) { reply = answered; });
    agree(17008, R"({"ActiveSpecialAwardStat": [1], "SpecialAwardList": [
        {"ItemType": 9101, "ItemId": 1, "Count": 1, "Extra": {"AddAptitude": 5}}, {"ItemType": 200, "ItemId": 0, "Count": 3},
        {"ItemType": 9102, "ItemId": 2, "Count": 2, "Extra": {"AddAptitude": 7}}],
        "FreeAwardList": [{"ItemType": 9103, "ItemId": 1, "Count": 1, "Extra": {"FightPower": 30}}, {"ItemType": 200, "ItemId": 0, "Count": 4}]})");
    // The two aptitude awards become one entry that keeps the type and id of the first and adds up
    // the rest: counts 1 + 2 = 3, aptitude 5 + 7 = 12. The fight power from the free list is not
    // in it, though the minister receives it.
    EXPECT_TRUE(same(reply["attributeT"], R"([{"ItemType": 9101, "ItemId": 1, "Count": 3, "AddAptitude": 12}])"));
    // Silver from both lists is paid, 3 + 4.
    EXPECT_TRUE(silver() == 7 && ministerMod().getMinisterInfo(4)["FightPower"] == 30);
    // The reply speaks only of the special awards, so the free ones noted on entering must stay.
    EXPECT_TRUE(own()["ActiveFreeAwardStat"].size() == 1 && own()["ActiveSpecialAwardStat"].size() == 1);
}

TEST_F(MinisterRehearseModTest, AnAnswerRaisesWhoRehearsedEvenIfTheNextRehearsalHasBegun) {
    for (const bool isLate : {false, true}) {
        // Logging in again puts the minister back to 10, or the second turn would find 11 already
        // there.
        loginToEvent();
        enterLevel(R"({"RoleCfg": {"MinisterCfgId": 4}})");
        rehearseClimbMod().getMinisterRehearseProcessWard(Rehearsal::normal, 1, {});
        // Drops the records that name minister 4 before the reply comes, so the module has to know
        // from the request whom to raise.
        if (isLate) ministerRehearseMod().syncCrossRehearseData({{"ActivityId", 9}});
        agree(17009, R"({"AwardList": [{"ItemType": 9101, "ItemId": 1, "Count": 1, "Extra": {"FightPower": 11}}]})");
        EXPECT_EQ(ministerMod().getMinisterInfo(4)["FightPower"], 11) << isLate;
        EXPECT_EQ(itemMod().getItemNum(9101, 1), 0);
    }
}

TEST_F(MinisterRehearseModTest, ThePassSumsItsSpecialAwardsByTypeAndId) {
    setTable("TcCrossRehearseActive",
        R"([{"StageId": 1, "ActivityScore": 100, "SpecialAward": [[200, 0, 1], [6, 11, 1], [4, 4, 1]]},
        {"StageId": 2, "ActivityScore": 300, "SpecialAward": [[61, 1, 1], [4, 2, 1], [1, 500, 1], [4, 4, 2]]}])");
    // Awards with equal type and id are added up: 4/4 occurs in both stages and gives 1 + 2 = 3.
    // Within type 4 the lower id stands first. The types do not follow their numbers, as 200 comes
    // before 61 and 61 before 6.
    EXPECT_TRUE(same(RehearsePassMod::getMinisterRehearseSpecialAwardlist(),
        "[[1, 500, 1], [4, 2, 1], [4, 4, 3], [200, 0, 1], [61, 1, 1], [6, 11, 1]]"));
    // A level is reached at its exact score: 99 is still level 0, 100 is level 1.
    for (const auto& [value, level] : {std::pair(99, 0), {100, 1}, {300, 2}})
        EXPECT_EQ(RehearsePassMod::getMinisterRehearseActiveValueLevel(value), level);
}

TEST_F(MinisterRehearseModTest, APaidUnlockCountsForItsOwnEventOnly) {
    enterLevel(R"({"RoleCfg": {"ActivityId": 6}})");
    // The unlock names event 5 while the records are of event 6, so it must change nothing.
    deliver(R"({"Stat": 5, "RechargeUnlock": {"UnlockId": 2, "ActivityId": 5}})");
    EXPECT_FALSE(own()["SpecialAwardLock"]);
    deliver(R"({"Stat": 5, "RechargeUnlock": {"UnlockId": 2, "ActivityId": 6}})");
    EXPECT_EQ(own()["SpecialAwardLock"], 1);
}

TEST_F(MinisterRehearseModTest, EachRankingHasItsOwnRankAndClaim) {
    const Value activity = block();
    // Both rankings get a range for ranks 1 to 5, so what differs below is whether a rank is
    // known.
    activity.merge(Value::parse(R"({"HistoryRangeList": [[1, 5]], "ActiveRangeList": [[1, 5]]})"));
    ministerRehearseMod().updateData({{"ActivityCfg", activity}});
    ministerRehearseMod().getMinisterRehearseRank(Rehearsal::highestScore, 99, {});
    agree(17010, R"({"RankData": {"Rank": 5}})");
    const auto statusOf = [](Rehearsal::Ranking ranking) {
        return ministerRehearseMod().ministerRehearseRankActivityDate(ranking)["AchieveStatus"];
    };
    // Rank 5 is within the range, but the event is still running, so there is nothing to claim.
    // The new rank belongs to this ranking alone and leaves the overall 12 untouched.
    EXPECT_TRUE(statusOf(Rehearsal::highestScore) == 0 && ministerRehearseMod().getAllRank() == 12);
    setNow("2026-05-04 00:00:00");
    // This is the very second of AwardEndTime, and the award can still be claimed. The other
    // ranking has the same range but was never given a rank.
    EXPECT_TRUE(statusOf(Rehearsal::highestScore) == 1 && statusOf(Rehearsal::totalActive) == 0);

    ministerRehearseMod().setMinisterRehearseRed({{"HistoryRankRed", true}});
    ministerRehearseMod().getMinisterRehearseRankAward(Rehearsal::highestScore, {});
    agree(17011, R"({"Award": [[200, 0, 9]]})");
    EXPECT_TRUE(statusOf(Rehearsal::highestScore) == 2 && silver() == 9);
    // Claiming has to put out the dot that was lit just before.
    EXPECT_FALSE(ministerRehearseMod().updateMinisterRehearseRedStatus());
}
