/*
 * Checks the festival's two draws: the lottery, which moves over a numbered board and has
 * milestone awards, and the mystery draw with its jackpots. Both get their tables from a server
 * reply, and the lottery gives neutral answers until then. Draw counts and claimed milestones live
 * in the shared role record, so a test can set them with give and see statuses and red points
 * follow.
 */
#include "Festival.h"
#include "configs/CfgManager.h"
#include "enum/VERSION_UNLOCK_FREATURE.h"
#include "modules/expeditions/naadam/NaadamLotteryMod.h"
#include "modules/expeditions/naadam/NaadamMysteryMod.h"
#include "modules/player/role/RoleMod.h"

namespace {
class NaadamDrawTest : public Festival {
protected:
    void fetchLottery() {
        naadamLotteryMod().getLotteryAwardCfg({});
        agree(17317, R"({"DrawMenuCfg": [{"Id": 2}, {"Id": 1}], "DrawNumCfg": [{"Id": 1, "Achieve": 5},
            {"Id": 2, "Achieve": 10, "AwardList": [[3, 1, 1], [3, 2, 1]], "AwardSpecialShowList": [0, 1]},
            {"Id": 3, "Achieve": 20}]})");
    }
    Value stepsOfDraw(int from, const char* reply) {
        naadamMod().takeRoleField("GridNum", from);
        naadamLotteryMod().getLotteryAward(10, {});
        agree(17318, reply);
        return naadamLotteryMod().getLotteryResultList();
    }
};
}

TEST_F(NaadamDrawTest, StepsAreCutIntoLaps) {
    Value steps = stepsOfDraw(28, R"({"LotteryResultList": [[10, 30, 2, 60], [11, 2, 0, 50], [12, 5, 3, 40]],
        "TotalAwardItemList": [[3, 1, 2]]})");
    // The move from 28 runs past grid 31, so a step to 31 without awards closes lap 1. Only 30
    // lights up in the first lap, then 2 and 5 in the second.
    EXPECT_TRUE(same(steps[2], "[10, 31, 0, [], [], 1]"));
    EXPECT_TRUE(same(NaadamLotteryMod::getLightAwardList(steps, 1), "[30]"));
    EXPECT_TRUE(same(NaadamLotteryMod::getLightAwardList(steps, 2), "[2, 5]"));
    EXPECT_TRUE(same(naadamLotteryMod().getTenLotteryNum(), "[2, 3]"));
    // The last result supplies the totals, which replace the old ones: hada ends at its 40, not at
    // a sum.
    EXPECT_TRUE(same(own(), R"({"DrawNum": 12, "LoopNum": 12, "GridNum": 5, "HadaValue": 40})"));
    EXPECT_EQ(held(1), 2);

    steps = stepsOfDraw(28, R"({"LotteryResultList": [[13, 3, 1, 30]]})");
    // With no landing in lap 1 the closing step comes first, and the move to 3 belongs to lap 2.
    EXPECT_TRUE(steps[1][2] == 31 && steps[2][6] == 2);
}

TEST_F(NaadamDrawTest, MilestonesFollowTheNumberOfDraws) {
    using enum NaadamDraw::Status;
    NaadamLotteryMod& lottery = naadamLotteryMod();
    EXPECT_EQ(lottery.getTotalProcess(), (NaadamDraw::Process{1, claimed, -1}));
    EXPECT_EQ(lottery.getAllAwardAwardList().size(), 0);
    fetchLottery();
    give(R"({"RoleRecord": {"DrawNum": 10, "DrawAwardIndexList": [1]}})");
    // With 10 draws, milestone 5 is in the claimed list, 10 is just reached and 20 lies ahead;
    // progress is 10 / 20 = 0.5. Later, 25 draws pass the last milestone and progress stops at 1.
    EXPECT_EQ(lottery.getTotalAwardStatus(), (std::vector{claimed, claimable, ahead}));
    EXPECT_EQ(lottery.getAwardPopupsIndex(), 2);
    EXPECT_EQ(lottery.getTotalProcess(), (NaadamDraw::Process{0.5, claimable, 20}));
    EXPECT_TRUE(lottery.checkLotteryRedPoint());
    // AwardSpecialShowList marks the second award, so it moves to the front, and each award gains
    // its mark as a fourth field.
    EXPECT_TRUE(same(lottery.getEffectTurnAward(),
        R"({"EffAwardList": [[[3, 2, 1, 1], [3, 1, 1, 0]]], "EffIndexList": [5, 10, 20]})"));
    EXPECT_EQ(lottery.getAllAwardNum()[1]["Id"], 1);

    give(R"({"RoleRecord": {"DrawNum": 25}})");
    lottery.getLotteryTotalAward(3, {});
    agree(17319, R"({"DrawAwardIndexList": [1, 2, 3], "AwardList": [[3, 1, 4]]})");
    EXPECT_EQ(lottery.getTotalProcess(), (NaadamDraw::Process{1, claimed, 20}));
    EXPECT_TRUE(held(1) == 4 && !lottery.checkLotteryRedPoint());
}

TEST_F(NaadamDrawTest, TheLotteryTablesOutliveALoginButNotTheFestival) {
    fetchLottery();
    loginToFestival();
    EXPECT_TRUE(naadamLotteryMod().getDrawNumCfg() && !isAsked(17317));
    naadamMod().updateCrossNaadamActivity({{"DrawRedInfo", Value::list({true, false})}});
    EXPECT_TRUE(naadamLotteryMod().checkLotteryRedPoint());
    // A new ActivityId drops the tables and asks for them again at once, whereas the second login
    // to the same festival kept them.
    naadamMod().updateCrossNaadamActivity({{"ActivityId", 32}});
    EXPECT_TRUE(!naadamLotteryMod().getDrawNumCfg() && isAsked(17317));
    EXPECT_FALSE(naadamLotteryMod().checkLotteryRedPoint());
}

TEST_F(NaadamDrawTest, JackpotsShowTheirCoreAwardsAndFirstCostumes) {
    setTable("TcCostume", R"([{"CostumeId": 1}, {"CostumeId": 2}, {"CostumeId": 3}])");
    setTable("TcItemUnlockCostume", R"([{"ItemId": 70, "CostumeId": 3}])");
    setTable("TcItemChoosePackage", R"([{"ItemId": 5, "OptionsList": [[9026, 1], [9026, 2]]}])");
    NaadamMysteryMod& mystery = naadamMysteryMod();
    mystery.getMysteryAwardCfg({});
    agree(17320, R"({"TurnAchieveList": [{"Id": 1, "Achieve": 5}], "TurnList": [
        {"Id": 7, "AwardList": [[[9030, 5, 1]], [[9026, 3, 1]]], "SpecialList": [1, 0]},
        {"Id": 8, "AwardList": [[[9025, 70, 1]], [[9026, 3, 1]], [[3, 74, 1]]], "SpecialList": [0, 0, 1]}]})");
    // Jackpot 7 opens with item 5, a package whose options give costumes 1 and 2; costume 3 of its
    // next award is left out. In jackpot 8, item 70 leads to costume 3 through
    // TcItemUnlockCostume.
    EXPECT_TRUE(same(mystery.getTurnCfgCostumeInfo(7), R"([{"CostumeId": 1}, {"CostumeId": 2}])"));
    EXPECT_TRUE(same(mystery.getTurnCfgCostumeInfo(8), R"([{"CostumeId": 3}])"));
    EXPECT_TRUE(!mystery.getCoreAwardSpecialFlag(7) && mystery.getCoreAwardSpecialFlag(8));

    EXPECT_TRUE(NaadamMysteryMod::getNotChooseTurnFlag());
    NaadamMysteryMod::setNaadamJackpotId(8);
    EXPECT_EQ(mystery.getSingleDrawIndex(Value::parse(R"([{"ItemType": 3, "ItemId": 74, "Count": 1}])")), 3);
    // The count must match too: 2 of item 74 fit no award, so the answer falls back to 1.
    EXPECT_EQ(mystery.getSingleDrawIndex(Value::parse("[[3, 74, 2]]")), 1);
    give(R"({"RoleRecord": {"TurnNum": 5, "TurnAwardIndexList": [1]}})");
    mystery.getChangeTurnCfg(7, {});
    agree(17324, R"({"GameGold": 30})");
    EXPECT_EQ(roleMod().getResource("Golds"), 30);
    EXPECT_TRUE(mystery.checkTheMysteryRed()) << "here a milestone is claimed by its number of draws";
}

TEST_F(NaadamDrawTest, TheOldMysteryDrawHasOneJackpot) {
    cfgManager()["versionUnlock"].set(VERSION_UNLOCK_FREATURE::NAADAM::NAADAM_MYSERY, false);
    NaadamMysteryMod& mystery = naadamMysteryMod();
    mystery.getAllAwardNum();
    mystery.getMysteryAwardCfg({});
    agree(17320, R"({"TableNumCfg": [{"Id": 1, "Achieve": 5}],
        "TableMenuCfg": [{"Id": 1, "AwardList": [[3, 1, 1]]}, {"Id": 2, "AwardList": [[3, 2, 1]]}]})");
    EXPECT_EQ(mystery.getSingleDrawIndex(Value::parse("[[3, 2, 1]]")), 2);
    give(R"({"RoleRecord": {"TurnNum": 5, "TurnAwardIndexList": [1]}})");
    // The same record left a red point in the test above. Here the claimed index 1 is matched with
    // the milestone's Id instead of its Achieve of 5, so nothing is left to claim.
    EXPECT_FALSE(mystery.checkTheMysteryRed() || NaadamMysteryMod::getNotChooseTurnFlag());
}

TEST_F(NaadamDrawTest, EveryFailedMysteryDrawIsTold) {
    std::vector<std::size_t> toastsBefore;
    for (const Value& reply : {Value{{"Stat", 2}, {"Info", "No"}}, Value()}) {
        naadamMysteryMod().getMysteryDrawAward(1, {}, [&](Value) { toastsBefore.push_back(toasts().size()); });
        answer(17321, reply);
    }
    // The callback runs before the toast of its own failure: the first call sees none, the second
    // only the earlier one. An empty reply fails just as a refusal does.
    EXPECT_EQ(toastsBefore, (std::vector<std::size_t>{0, 1}));
}
