/*
 * Checks what the island event gives out: achievements, the score pass, gifts, the shop and the
 * rankings. Configuration and role data are put in place first, then a claim is answered or a
 * server push delivered, and the red points and silver are compared. Some red points are stored
 * flags that a setter has to work out anew before they are read, which is why two tests wrap both
 * steps in a lambda called waits. Claims and purchases both change what still waits, so the steps
 * within a test build on one another.
 */
#include "modules/expeditions/island/IslandAwardMod.h"

#include "IslandFixture.h"
#include "enum/CLASS_TASK_TYPE_CFG.h"
#include "modules/expeditions/island/IslandRankMod.h"
#include "modules/expeditions/island/IslandShopMod.h"

using IslandAwardModTest = IslandFixture;
using namespace CLASS_TASK_TYPE_CFG;

TEST_F(IslandAwardModTest, AchievementsAreClaimedStepByStepOrAllAtOnce) {
    holdTables(R"({"AchieveCfg": [{"AchieveType": 9008, "TaskType": 1, "CountData": [10, 50, 100]}]})");
    // The flag is recalculated before it is read; without the first call it would show an earlier
    // state.
    const auto waits = [] {
        IslandAwardMod::setIslandAchievementTaskRed();
        return islandMod().getRedPointStatus("achievement_task_red");
    };
    islandAwardMod().getIsLandAchievementData({});
    // Progress of 60 reaches the steps 10 and 50 but not 100. After step 1 is claimed step 2 still
    // waits, and once two are claimed nothing does.
    agree(19346, R"({"PersonalAchieveList": [{"TaskType": 1, "AchieveData": 60}]})");
    islandAwardMod().getIsLandAchievementAwardData(SIGLE_ISLAND_CLASSID, 1, 1, {});
    agree(19347, R"({"AwardList": [[200, 0, 1]]})");
    EXPECT_TRUE(IslandAwardMod::ofClass(SIGLE_ISLAND_CLASSID).claimedOf(1) == 1 && waits());
    islandAwardMod().getOneKeyAchieveRewared(SIGLE_ISLAND_CLASSID, {});
    agree(19357, R"({"PersonAchieveStatus": {"1": 2}, "AwardList": [[200, 0, 2]]})");
    EXPECT_TRUE(!waits() && silver() == 3);
}

TEST_F(IslandAwardModTest, TheBoughtPassDecidesWhatWaits) {
    holdTables(R"({"ScoreStageCfg": [{"StageId": 1, "UnlockScore": 100}, {"StageId": 2, "UnlockScore": 300}]})");
    // One point short of the second stage, so only stage 1 can be claimed on either track.
    hold(R"({"Score": 299, "SpecialType": 0})");
    const auto waits = [] {
        IslandAwardMod::setCrossIslandActiveRed();
        return islandMod().getRedPointStatus("pass_card_red");
    };
    islandAwardMod().getIsLandActivityAward(1, {});
    agree(19350, R"({"ScoreFreeAwardStat": [1]})");
    // An unlock bought for activity 30 must not open the pass of the running activity 31.
    deliver(R"({"Stat": 5, "RechargeUnlock": {"UnlockId": 7, "ActivityId": 30}})");
    EXPECT_FALSE(waits()) << "paid for in the last event";
    deliver(R"({"Stat": 5, "RechargeUnlock": {"UnlockId": 7, "ActivityId": 31}})");
    EXPECT_TRUE(waits());

    Value shown;
    islandAwardMod().getIsLandActivityOneKeyAward([&](Value awards) { shown = awards; });
    agree(
        19356, R"({"ScoreSpecialAwardStat": [1], "FreeAwardList": [[200, 0, 1]], "SpecialAwardList": [[200, 0, 2]]})");
    // The special awards are put before the free ones, so the first entry shown has the count of
    // 2. Silver is 1 + 2 = 3.
    EXPECT_TRUE(!waits() && silver() == 3 && shown[1][3] == 2);
    // An unlock that names no activity is accepted, and 8 makes something wait again although
    // stage 1 is taken on both tracks.
    deliver(R"({"Stat": 5, "RechargeUnlock": {"UnlockId": 8}})");
    EXPECT_TRUE(waits());
}

TEST_F(IslandAwardModTest, ADeliveredGiftIsShownAndThenToldToTheScreen) {
    Heard heard({"island_second_dialog_check_gift_event_order"});
    deliver(
        R"({"Stat": 0, "ProductId": "12_31_4", "CashGiftLv": 2, "AwardList": [{"ItemType": 200, "ItemId": 0, "Count": 6}]})");
    // The silver is there as soon as the gift arrives, but the event is held back until the box
    // closes, so the screen does not react underneath it.
    EXPECT_TRUE(shows("Island gift, level 2") && silver() == 6 && heard.take().empty());
    closeBox();
    EXPECT_EQ(heard.take().size(), 1u);
}

TEST_F(IslandAwardModTest, TheShopTellsOfNewTiersAndOfGemsAboutToBeLost) {
    setNow("2026-05-04 12:00:00");
    EXPECT_FALSE(islandShopMod().checkExchange());
    islandShopMod().getIsLandShopData({});
    // The 7 in ShopCfg is no row and has to be passed over. Shop entry 1 is sold out (bought 1 of
    // 1) and entry 2 needs 500 points, so the 10 gems cannot be spent yet.
    agree(19348, R"({"IslandRoleInfo": {"Gem": 10, "ShopBuyStat": {"1": 1}}, "ActivityTbCfg": {"ShopCfg": [7,
        {"ShopId": 1, "Score": 0, "CostNum": 1, "BuyLimit": 1}, {"ShopId": 2, "Score": 500, "CostNum": 10}]}})");
    EXPECT_TRUE(islandShopMod().checkIslandShopRed());
    islandShopMod().setIslandShopRed();
    EXPECT_FALSE(islandShopMod().checkIslandShopRed() || islandShopMod().checkExchange());
    hold(R"({"Score": 500})");
    // Reaching 500 points opens a tier the player has not seen, and its price of 10 is just
    // covered by his 10 gems.
    EXPECT_TRUE(islandShopMod().checkIslandShopRed() && islandShopMod().checkExchange());
    // On the day before, the same gems and score give no warning, because there is still time to
    // spend them.
    setNow("2026-05-03 23:59:59");
    EXPECT_FALSE(islandShopMod().checkExchange());
}

TEST_F(IslandAwardModTest, AGiftsPriceIsWrittenIntoACopy) {
    // Both rows cost 6, so the amount alone does not decide; the row of product 12 is the one
    // wanted.
    setTable("TcRecharge", R"([{"ProductId": "5", "Amount": 6}, {"Id": 2, "ProductId": "12", "Amount": 6}])");
    holdTables(R"({"CashGiftCfg": [{"GiftId": 1, "Amount": 6}, {"GiftId": 2, "Amount": 7}]})");
    EXPECT_EQ(IslandShopMod::getIslandCashCfg(1)["TcRecharge"]["Id"], 2);
    // The shared configuration must stay as loaded, so the price goes into a copy of the gift's
    // row.
    EXPECT_FALSE(islandMod().getIslandCfgData()["CashGiftCfg"][1]["TcRecharge"]);
    EXPECT_TRUE(same(IslandShopMod::getIslandCashCfg(2), R"({"GiftId": 2, "Amount": 7})"));
    EXPECT_FALSE(IslandShopMod::getIslandCashCfg(3));
}

TEST_F(IslandAwardModTest, RankPagesFollowOneAnotherUntilOneIsEmpty) {
    hold(R"({"AlliesId": 8, "CountryId": 4, "Score": 50})");
    islandRankMod().getIslandMainRankData({{"RankType", 1}, {"Init", true}}, {});
    // A first page covers 0 to 10 and the next one 11 to 21. The alliance and country are sent as
    // false for rank type 1 and with their ids for type 0, the default.
    EXPECT_TRUE(same(agree(19336, R"({"PersonRankInfo": {"PersonRank": 2, "PersonRankList": [["A", 9]]}})"),
        R"({"ActionId": 19336, "ActivityId": 31, "Start": 0, "End": 10, "RankType": 1, "AlliesId": false, "countryId": false})"));
    EXPECT_TRUE(own()["Rank"] == 2 && own()["Score"] == 50);
    islandRankMod().getIslandMainRankData({}, {});
    EXPECT_TRUE(same(agree(19336, R"({"CountryRankInfo": {"CountryRankList": [["B", 1]]}, "PersonRankInfo": {}})"),
        R"({"ActionId": 19336, "ActivityId": 31, "Start": 11, "End": 21, "RankType": 0, "AlliesId": 8, "countryId": 4})"));
    // One empty list ends the paging, even though the country list of the same reply had a row.
    islandRankMod().getIslandMainRankData({}, {});
    EXPECT_FALSE(isAsked(19336));
}

TEST_F(IslandAwardModTest, ARankAwardIsClaimableInTheAwardStageOnly) {
    // The player's rank has to fall into one of these ranges, or there would be no award to claim.
    activity().set("RangeList", Value::parse("[[1, 1], [2, 3]]"));
    const auto status = [] { return islandMod().getRankAwardData(IslandMod::Ranking::personal)["AchieveStatus"]; };
    EXPECT_EQ(status(), 0);
    // The award stage begins at midnight. The status then goes from 0 to 1, and to 2 after the
    // claim, which also clears the red point.
    setNow("2026-05-04 00:00:00");
    EXPECT_TRUE(status() == 1 && islandMod().getRedPointStatus("rank_red"));
    islandRankMod().getIslandMainRankAward(1, {});
    agree(19337, R"({"AwardList": [[200, 0, 1]], "ExtraAwardList": [[200, 0, 2]]})");
    EXPECT_TRUE(status() == 2 && !islandMod().getRedPointStatus("rank_red") && silver() == 3);
}
