/*
 * Checks the ranking battles, their records and their awards through the requests they send and
 * the replies they store. A test calls a module, answers the numbered request, and then reads the
 * shared fight data that fighter() returns, or the player's silver and gold. Loads, battles and
 * replays all write to that same data, so what an earlier step left there is part of what is
 * checked.
 */
#include "ContestFixture.h"
#include "modules/expeditions/crossContend/ContendAwardMod.h"
#include "modules/expeditions/crossContend/ContendFightMod.h"
#include "modules/expeditions/crossContend/ContendRecordMod.h"

using ContestFightTest = ContestFixture;

TEST_F(ContestFightTest, OnlySomeRequestsStopWhenTheContestIsOver) {
    loginWith();
    setNow("2026-05-06 00:00:00");
    // The second value tells whether the request still goes out after the end. Loading, deploying,
    // buying vitality, the fight record and the single active award are held back, while the other
    // four must still reach the server.
    const std::tuple<int, bool, std::function<void()>> cases[] = {
        {18130, false, [] { contendFightMod().getCrossContendTopRankData({}); }},
        {18131, false, [] { contendFightMod().getUpdateCrossContendTopRankDeploy({}, {}); }},
        {18134, false, [] { contendFightMod().getCrossContendTopRankBuyVit({}, 1); }},
        {18135, false, [] { contendRecordMod().enterFightRecord(1, {}); }},
        {18152, false, [] { contendAwardMod().getCrossContendActiveAward(1, {}); }},
        {18132, true, [] { contendFightMod().getUpdateCrossContendTopRankData({}); }},
        {18137, true, [] { contendFightMod().getCrossContendTopRankComfrimBattleData({}); }},
        {18154, true, [] { contendAwardMod().getOneKeyActiveAward({}); }},
        {18114, true, [] { contendAwardMod().takeStudyAward(2, {}); }}};
    for (const auto& [action, isSent, ask] : cases) {
        ask();
        EXPECT_EQ(isAsked(action), isSent) << action;
    }
}

TEST_F(ContestFightTest, ALoadCanBeComparedWithTheLastOnlyWhileItCallsBack) {
    loginWith();
    // Minister 9 is gone, 3 is new, 2 rises from 5 to 7 and 1 stays the same. That must give one
    // added and two changed.
    take(
        R"({"ContendFightRole":{"oldMinisterIdList":[1,2,9],"oldMinisterInfoList":{"1":{"FightPower":5},"2":{"FightPower":5}}}})");
    ContendFightMod::Renewals seen;
    // The comparison is taken inside the callback, because the old list is given up once the
    // callback returns and the same question then finds no changes.
    contendFightMod().getCrossContendTopRankData([&] { seen = ContendFightMod::getCrossContendSyncNewMinisterList(); });
    agree(18130, R"({"ContendFightRole":{"AffairData":{"NickName":"Li"},"MinisterIdList":[1,2,3],
        "MinisterInfoList":{"1":{"FightPower":5},"2":{"FightPower":7},"3":{"FightPower":5}}}})");
    EXPECT_TRUE(seen.added == 1 && seen.changed == 2);
    EXPECT_EQ(ContendFightMod::getCrossContendSyncNewMinisterList().changed, 0);
    // Ministers 1 and 3 both have power 5, and the tie puts the higher id first.
    EXPECT_TRUE(same(ContendFightMod::crossContendSortTopRankMinisterList(), "[2,3,1]"));
    EXPECT_EQ(fighter()["OldaffairData"]["NickName"], "Li");
}

TEST_F(ContestFightTest, ABattleKeepsItsOpponentOnShowAndTellsTheScoreGained) {
    loginWith();
    take(R"({"RankBuffCfg":[{"Rank":1,"Ratio":3}],"ContendFightRole":{"CurScore":100,"myFightResult":1,
        "MinisterIdList":[1,1],"MinisterInfoList":{"1":{"FightPower":1000,"HP":800}},
        "OldaffairData":{"EnemyMinisterIdList":[2,2],"EnemyMinisterInfo":{"2":{"FightPower":1500}}}}})");
    contendFightMod().getCrossContendTopRankComfrimBattleData({});
    // The reply empties OldaffairData, yet the opponent's power of 1500 has to remain for the
    // battle powers below.
    agree(18137, R"({"ContendFightRole":{"CurScore":120,"OldaffairData":{}},"FightResultList":[1,0],
        "AllianceRankData":{"AllianceRank":1},"AwardList":[[200,0,5]]})");
    // The gain is the new score less the stored one, 120 - 100 = 20, so it has to be worked out
    // before the reply overwrites CurScore. The result of an earlier replay is cleared too.
    EXPECT_TRUE(fighter()["AddScore"] == 20 && !fighter()["myFightResult"] && silver() == 5);
    // Alliance rank 1 finds its ratio 3 in RankBuffCfg.
    EXPECT_EQ(crossContendMod().getCrossContendAcademyBuff(), 3);
    EXPECT_DOUBLE_EQ(ContendFightMod::getCrossContendBattlePower(1)["scaleNum"].number(), 0.8);
    EXPECT_DOUBLE_EQ(ContendFightMod::getCrossContendBattlePower(2)["scaleNum1"].number(), 1.0 / 3);
    EXPECT_EQ(ContendFightMod::getCrossContendBattlePower(1, true)["myLeftPower"].number(), 1500);
    // Only two bouts were fought, so a third has nothing to show and yields 0.
    EXPECT_EQ(ContendFightMod::getCrossContendBattlePower(3)["scaleNum1"].number(), 0);
}

TEST_F(ContestFightTest, TenBattlesGiveOneResultAndTheRepliesBuffWins) {
    loginWith();
    Value result;
    contendFightMod().getTenCrossContendTopRankComfrimBattleData([&](const Value& ten) { result = ten; });
    // The reply names its buff itself and its AllianceRankData is empty, so the 4 must not be
    // replaced by one looked up from a rank. It also has no AwardList, which the result turns into
    // an empty list.
    const Value sent = agree(18138, R"({"AllianceRankData":{},"AcademyBuff":4,"FightResultList":[1],"AwardScore":9,
        "AffairDataList":[{"NickName":"Li","EnemySrvId":2,"EnemyMinisterIdList":[8],
        "EnemyMinisterInfo":{"8":{"Costume":1,"Rank":2,"DestinyWakeLv":3,"BadgeDict":4}}}]})");
    EXPECT_TRUE(
        sent["Times"] == 10 && crossContendMod().getCrossContendAcademyBuff() == 4 && result["awardScore"] == 9);
    // The four numbers of a minister stand in a fixed order: Costume, Rank, DestinyWakeLv,
    // BadgeDict.
    EXPECT_TRUE(same(picked(result, {"PlayerList", "MinisterList", "ResultList", "AwardList"}),
        R"({"PlayerList":[{"NickName":"Li","ServerId":2}],"MinisterList":[[{"8":[1,2,3,4]}]],"ResultList":[1],"AwardList":[]})"));
}

TEST_F(ContestFightTest, TheEndOfTheDayIsNoToastButEveryFailureFreesTheScreen) {
    loginWith();
    Heard heard{"update_cross_contend_top_rank_mask_show", "cheatGuideClean"};
    // Back 1 comes first because toasts pile up: one told in an earlier turn would make the silent
    // case fail.
    for (const int back : {1, 0}) {
        contendFightMod().getCrossContendTopRankComfrimBattleData({});
        answer(18137, {{"Stat", 100}, {"Back", back}, {"Info", "closed"}});
        EXPECT_EQ(toasts().empty(), back == 1);
        // The mask event has to come in both turns, with or without a toast, or the screen would
        // stay blocked after a failed battle.
        EXPECT_EQ(heard.take(), Names{"update_cross_contend_top_rank_mask_show"});
    }
    contendFightMod().getCrossContendTopRankData({});
    answer(18130, {{"Stat", 1}});
    EXPECT_EQ(heard.take(), Names{"cheatGuideClean"});
}

TEST_F(ContestFightTest, BoughtVitalityTakesOnlyWhatTheReplyTells) {
    loginWith();
    contendFightMod().getCrossContendTopRankBuyVit({}, 2);
    agree(18134,
        R"({"VitData":{"Remaining":5,"ChargeAt":7},"BuyTimes":1,"RemainItemList":[{"GameGold":60},{"Count":1}]})");
    // The second reply tells nothing, so the values of the first must stand. Two were asked for,
    // but BuyVitTimes is the 1 that the reply gives, and gold is set to its 60 rather than
    // reckoned from the 100 at login.
    contendFightMod().getCrossContendTopRankBuyVit({}, 2);
    agree(18134);
    EXPECT_TRUE(same(fighter(), R"({"Vit":{"Remaining":5},"LastRecoverVitTime":7,"BuyVitTimes":1})"));
    EXPECT_EQ(gold(), 60);
}

TEST_F(ContestFightTest, APageThatWasEmptyOrFailedIsAskedForAgain) {
    loginWith();
    // Page 0 asks for the page after the last one that brought entries. Page 2 fails and is asked
    // for again, then succeeds; page 3 comes back empty and is therefore asked for twice.
    const std::tuple<int, const char*, int> turns[] = {{1, R"({"Stat":0,"FightHistory":["first"]})", 1},
        {0, R"({"Stat":1})", 2}, {0, R"({"Stat":0,"FightHistory":["second"]})", 2}, {0, R"({"Stat":0})", 3},
        {0, R"({"Stat":0})", 3}};
    for (const auto& [page, reply, asked] : turns) {
        contendRecordMod().enterStudyRecord(page, {});
        EXPECT_EQ(answer(18110, Value::parse(reply))["Page"], asked);
    }
    loginWith();
    // The first page outlives a new login of the same role, without the second page. Role 8 finds
    // nothing, so the store is kept apart by role.
    EXPECT_TRUE(same(contendRecordMod().getStudyHistory(), R"(["first"])"));
    role = 8;
    loginWith();
    EXPECT_EQ(contendRecordMod().getStudyHistory().size(), 0);
}

TEST_F(ContestFightTest, AReplayShowsTheAttackerAsTheOpponent) {
    loginWith();
    // The bouts are told from the attacker's side. Three wins in five beat the player, while two
    // leave the academy held.
    for (const auto& [bouts, isHeld] : {std::pair("[1,0,1,1,0]", 0), std::pair("[1,0,0,1,0]", 1)}) {
        const Value content = Value::parse(R"({"MinisterAtk":[{"MinisterCfgId":8,"MinisterCombat":50,"HP":1}],
            "MinisterDef":[{"MinisterCfgId":1,"SnapshotData":{"Rank":4}}]})");
        content.set("FightResultList", Value::parse(bouts));
        contendRecordMod().reviewStudyRecord({{"HistoryId", 3}, {"AtkNickName", "Li"}}, {});
        EXPECT_TRUE(
            same(answer(18111, {{"Stat", 0}, {"FightContent", content}}), R"({"ActivityId":31,"HistoryId":3})"));
        EXPECT_TRUE(fighter()["myFightResult"] == isHeld && fighter()["FightResult"] == 1 - isHeld);
    }
    // Each bout is turned round for the defender: [1,0,0,1,0] becomes [0,1,1,0,1].
    EXPECT_TRUE(same(fighter()["myFightResultList"], "[0,1,1,0,1]"));
    // The opponent's full health comes from MinisterCombat, 50, and not from the HP of 1 that was
    // left.
    EXPECT_TRUE(fighter()["OldaffairData"]["EnemyMinisterInfo"]["8"]["MaxHP"] == 50 &&
                fighter()["OldaffairData"]["NickName"] == "Li");
    EXPECT_EQ(fighter()["MinisterInfoList"]["1"]["Rank"], 4);
}
