/*
 * Checks how server replies change the player's current affair, his marks, ministers, treasures
 * and search pool. A test typically seeds records with give or meet, calls the method that sends a
 * request, answers that request by its number and reads the records back. Both answer and agree
 * return what was sent, but replies passed to answer spell out their Stat while agree is given
 * only the blocks.
 */
#include "Festival.h"
#include "modules/expeditions/naadam/NaadamAffairMod.h"
#include "modules/expeditions/naadam/NaadamAssistMod.h"
#include "modules/expeditions/naadam/NaadamPoolMod.h"
#include "scene/naadam/markDialogInfo.h"
#include "tools/time.h"

namespace {
class NaadamAffairTest : public Festival {
protected:
    static void meet() {
        give(R"({"AffairData": {"AffairId": "a", "AffairType": 1, "AffairContent": {"NpcHp": 70}}})");
    }
    static Value foe() { return naadamAffairMod().getCurAffairData()["AffairContent"]; }
};
}

TEST_F(NaadamAffairTest, AnAffairRemembersTheHealthBeforeItsLastUpdate) {
    Heard heard{"naadam_affair_new", "naadam_affair_update"};
    EXPECT_TRUE(naadamAffairMod().checkAffairDone());
    meet();
    // A first update has no earlier health to remember, so NpcPreHp starts at the same 70 and
    // keeps it when NpcHp drops to 40.
    EXPECT_EQ(foe()["NpcPreHp"], 70);
    give(R"({"AffairData": {"AffairId": "a", "AffairType": 1, "AffairContent": {"NpcHp": 40}}})");
    EXPECT_TRUE(same(foe(), R"({"NpcHp": 40, "NpcPreHp": 70})"));
    EXPECT_FALSE(naadamAffairMod().checkAffairDone());
    EXPECT_EQ(heard.take(), (Texts{"naadam_affair_new", "naadam_affair_update"}));
}

TEST_F(NaadamAffairTest, TheStatusOfAFightDecidesWhatBecomesOfTheAffair) {
    struct Case {
        int status;
        bool isAssistScene;
        Value fighting, health;
        std::size_t toasted;
    };
    // The toast counts run on from round to round, so each row after the first adds one. Status 1
    // empties the affair in the player's own scene, while in an assist scene the content stays
    // with its new health and no FightingStatus.
    for (const Case& c : {Case{0, false, 1, 40, 0}, Case{2, false, 2, 40, 1}, Case{3, false, 2, 40, 2},
             Case{1, true, {}, 40, 3}, Case{1, false, {}, {}, 4}}) {
        // Puts fresh content back, so the FightingStatus of 2 left by the third row cannot show up
        // in the fourth, which expects none.
        meet();
        const std::int64_t before = held(1);
        const Value reply = Value::parse(R"({"Stat": 0, "PersonRank": 6, "VitData": {"Remaining": 3},
            "AffairData": {"AffairId": "a", "AffairType": 1, "AffairContent": {"NpcHp": 40, "AtkCount": 5}},
            "DefeatNpcAward": {"AffairAwardList": [[3, 1, 50]], "ActualFlopAwardList": [[3, 1, 2], [3, 1, 9]]}})");
        reply.set("AffairStatus", c.status);
        naadamAffairMod().fightNpc({}, c.isAssistScene, {});
        EXPECT_EQ(answer(17307, reply)["AffairId"], "a");
        EXPECT_EQ(foe()["FightingStatus"], c.fighting) << c.status;
        EXPECT_EQ(foe()["NpcHp"], c.health) << c.status;
        EXPECT_EQ(toasts().size(), c.toasted) << c.status;
        // Only the first entry of ActualFlopAwardList is added: 2, not the 9 that repeats the
        // item, nor the 50 of AffairAwardList.
        EXPECT_EQ(held(1), before + 2) << c.status;
    }
    // The attack count outlives the affair, whose content the last row has just emptied.
    EXPECT_TRUE(naadamAffairMod().getAtkCount() == 5 && naadamMod().getPersonRankData()["PersonalRank"] == 6);
}

// Four requests are answered without blocks; a missing block must leave the stored value alone,
// not clear it.
TEST_F(NaadamAffairTest, ABareReplyLosesNothing) {
    meet();
    give(R"({"RoleRecord": {"VitData": {"Remaining": 3}, "Score": 4}})");
    naadamAffairMod().fightRoleNpc({}, false, {});
    agree(17323);
    naadamAffairMod().searchAffair({});
    agree(17306);
    naadamMod().crossNaadamBuyPower(NaadamMod::forGold, {});
    agree(17309);
    naadamAssistMod().crossNaadamAssistTarget({}, 1, false, {});
    agree(17311);
    EXPECT_TRUE(same(own(), R"({"VitData": {"Remaining": 3}, "Score": 4})"));
    EXPECT_EQ(foe()["NpcHp"], 70);
}

TEST_F(NaadamAffairTest, OwnMarksWaitUntilTheirAwardIsCollected) {
    meet();
    naadamAssistMod().getMarkList({});
    agree(17310,
        R"({"SelfAssistList": [{"AffairId": "b", "HasAward": 0, "AffairContent": {"NpcHp": 0, "AssistInfo": [1]}},
        {"AffairId": "alone", "HasAward": 0, "AffairContent": {"NpcHp": 0, "AssistInfo": []}},
        {"AffairId": "c", "AffairContent": {"NpcHp": 9, "AtkCount": 5}},
        {"AffairId": "d", "HasAward": 0, "AffairContent": {"NpcHp": 0, "AssistInfo": [1]}}]})");
    // b has no health left and had help, so it maps to true; alone had no help and maps to false;
    // c still has health and gets no entry. d has the same fields as b yet is absent too: only its
    // id and its place after c differ.
    EXPECT_TRUE(same(naadamAssistMod().getHandleSelfAssistList(), R"({"b": true, "alone": false})"));
    EXPECT_TRUE(naadamAffairMod().getAtkCount() == 5 && !naadamAssistMod().getNaadamMaskReplace());

    Value told;
    const Listener red{[&](Value isRed) { told = isRed; }};
    eventManager().addEventListener("update_naadam_affairaward_red", red);
    naadamAssistMod().syncAssistListRed({});
    agree(17316, R"({"AssistRed": false})");
    // The reply says false, but the listener hears true while the award of b is uncollected.
    EXPECT_TRUE(told);

    naadamAffairMod().getNpcAward("b", {});
    agree(17308, R"({"AffairData": {"AffairId": "b"}, "RoleRecord": {"HadaValue": 8, "Score": 99}})");
    EXPECT_TRUE(naadamAffairMod().getMaskAwardStatus("b") && !naadamAssistMod().getAssistAwardBtnRed());
    // Collecting for b must not replace the current affair a with the reply's AffairData. Of the
    // reply's RoleRecord only HadaValue is kept, not the Score of 99.
    EXPECT_EQ(naadamAffairMod().getCurAffairData()["AffairId"], "a");
    EXPECT_TRUE(same(own(), R"({"HadaValue": 8})"));
}

TEST_F(NaadamAffairTest, AMinisterRestsAfterHelping) {
    setTable("TcCommonVitCfg", R"([{"VitType": 3, "VitId": 1, "VitCd": 600}])");
    give(R"({"MinisterList": [{"MinisterCfgId": 4}]})");
    naadamAssistMod().crossNaadamAssistTarget("x", 4, false, {});
    agree(17311, R"({"MinisterRecord": {"MinisterCfgId": 4, "LastVitTime": "2026-05-01 12:00:00"},
        "AssistAwardList": [[3, 1, 2]], "ScoreValue": 12})");
    EXPECT_TRUE(held(1) == 2 && own()["Score"] == 12);
    EXPECT_EQ(naadamAssistMod().getMinisterCooling(4), true);
    // VitCd counts seconds from LastVitTime: 12:00:00 plus 600 is 12:10:00, and at that second the
    // rest is over. Minister 5 is not in the list, so his answer is empty rather than false.
    setNow("2026-05-01 12:10:00");
    EXPECT_EQ(naadamAssistMod().getMinisterCooling(4), false);
    EXPECT_EQ(naadamAssistMod().getMinisterCooling(5), std::nullopt);
}

TEST_F(NaadamAffairTest, ATreasureIsSpentForItsGains) {
    give(R"({"RoleRecord": {"AllianceScore": 10}})");
    Value gains;
    naadamAffairMod().useTreasure(1, [&](Value reply) { gains = reply["specialAwardList"]; });
    agree(17313, R"({"AddAllianceScoreValue": 5, "AddScoreValue": 2, "ScoreValue": 40, "HadaValue": 7})");
    // AddAllianceScoreValue is added to the stored 10 to give 15, whereas ScoreValue and HadaValue
    // are totals that replace what was there. The AddScoreValue of 2 shows only in the gains.
    EXPECT_TRUE(same(own(), R"({"AllianceScore": 15, "Score": 40, "HadaValue": 7})"));
    EXPECT_TRUE(same(gains, "[2, 0, 0, 5]"));
    // The login gave 2 and the reply names no item, so the client takes one off itself.
    EXPECT_EQ(held(77), 1);
}

TEST_F(NaadamAffairTest, PrestigeOpensPoolsAndLeavingTheLastBeginsAWait) {
    using Unlock = NaadamPoolMod::Unlock;
    setTable("ConfigEnvSet", R"({"CrossNaadamChangePoolCd": 60})");
    setTable("TcCrossNaadamSearchPool",
        R"([{"PoolId": 1, "UnlockPrestige": 0}, {"PoolId": 2, "UnlockPrestige": 50}, {"PoolId": 3, "UnlockPrestige": 51}])");
    give(R"({"RoleRecord": {"PrestigeValue": 50, "SearchPoolId": 1, "SearchPoolStat": [1]}})");
    EXPECT_EQ(NaadamPoolMod::judgeUnlockStatus(1), Unlock::current);
    EXPECT_EQ(NaadamPoolMod::judgeUnlockStatus(2), Unlock::possible);
    EXPECT_EQ(NaadamPoolMod::judgeUnlockStatus(3), Unlock::locked);
    EXPECT_TRUE(NaadamPoolMod::checkEventPoolRedPoint());

    for (const int pool : {2, 3, 1}) {
        naadamPoolMod().changeSearchPool(pool, {});
        answer(17305, {{"Stat", 0}, {"SearchPoolId", pool}});
        // Going from 1 to 2 and from 2 to 3 starts no wait; returning from 3 to 1 at noon starts
        // one of 60 seconds. At 12:01:00 the answer is already 0 again.
        EXPECT_EQ(NaadamPoolMod::getChangePoolTime(), pool == 1 ? dateToSec("2026-05-01 12:01:00") : 0);
    }
    setNow("2026-05-01 12:01:00");
    EXPECT_EQ(NaadamPoolMod::getChangePoolTime(), 0);
}

TEST_F(NaadamAffairTest, AMarkedMinisterIsShownAsHisLordDressedHim) {
    setTable(
        "TcCrossNaadamWarriorNpc", R"([{"NpcId": 21, "NpcName": "-", "DefeatAwardList": [[[3, 1, 1]], [[3, 2, 1]]]}])");
    const Value affair = Value::parse(R"({"AffairType": 3, "AffairContent": {"NpcId": 21, "EnemyNickName": "Hao",
        "SnapshotData": {"CurrentCostume": {"19": 1}, "AdornGuardId": 2, "GuardList": {"2": 6}}}})");
    const auto info = affairInfoToMarkDialogInfo(affair);
    ASSERT_TRUE(info);
    // The name comes from EnemyNickName, not the row's NpcName, and the costume id is the key 19
    // of CurrentCostume, not its value 1.
    EXPECT_TRUE(info->targetName == "Hao" && info->costumeId.integer() == 19 && info->killAwardList.size() == 2);
    EXPECT_EQ(info->createListIcon()->width(), 170);
    EXPECT_EQ(NaadamAffairMod::getMinisterNaadamCfg(affair["AffairContent"]["SnapshotData"])["guardLv"], 6);
    EXPECT_FALSE(affairInfoToMarkDialogInfo({{"AffairType", 2}}));
}
