/*
 * Checks the awards, achievements, shop, gifts and rating of the patrol event. Each test loads
 * configuration rows, sets the role or event data, triggers a request and answers it, or delivers
 * a push, and then reads the derived state such as red points, claim status and sort order. The
 * modules share one role record, so a field set in an early step still counts in the later ones.
 * Many cases sit exactly on a threshold, and changing one number usually means changing its
 * neighbours too.
 */
#include "modules/expeditions/crossPatrol/CrossPatrolAwardMod.h"
#include "PatrolTest.h"
#include "modules/expeditions/crossPatrol/CrossPatrolAchieveMod.h"
#include "modules/expeditions/crossPatrol/CrossPatrolGiftMod.h"
#include "modules/expeditions/crossPatrol/CrossPatrolRateMod.h"
#include "modules/expeditions/crossPatrol/CrossPatrolShopMod.h"
#include "modules/expeditions/crossPatrol/CrossPatrolTaskMod.h"
#include "modules/timed/rankAward.h"

namespace {
using CrossPatrolAwardModTest = PatrolTest;
using Awards = CrossPatrolAwardMod;
}

// A status goes from 0 while the event runs to 1 when it is over and 2 once claimed. Claiming the
// personal award turns off only its own red point and leaves the allies' one lit.
TEST_F(CrossPatrolAwardModTest, RankAwardsOpenWhenTheEventIsOver) {
    Awards& awards = crossPatrolAwardMod();
    setOwn(R"({"Rank":3,"RedDict":{"PersonRankRed":true,"AlliesRankRed":true}})");
    EXPECT_EQ(awards.getRankAwardData(Awards::personal)["AchieveStatus"], 0);
    setNow("2026-05-04 12:00:00");
    EXPECT_EQ(awards.getRankAwardData(Awards::personal)["AchieveStatus"], 1);
    awards.getCrossPatrolAward(Awards::personal, {});
    agree(22735, R"({"AwardList":[[203,0,5]]})");
    EXPECT_EQ(awards.getRankAwardData(Awards::personal)["AchieveStatus"], 2);
    EXPECT_TRUE(same(own()["RedDict"], R"({"PersonRankRed":false,"AlliesRankRed":true})"));
    EXPECT_EQ(gold(), 105);

    awards.getCrossPatrolFinalAward({});
    agree(22736);
    const Value last = awards.getRankAwardData(Awards::final);
    EXPECT_EQ(last["HasGetFinalAward"], 1);
    // The row carries functions as values. They are fetched by their type and called through the
    // pointer that comes back; the second one writes its argument into the role record.
    EXPECT_EQ((*last["GetRankIndexScore"].as<ScoreOfRank>())(1), 500);
    (*last["setFinalClothReward"].as<KeepClothes>())(2);
    EXPECT_EQ(own()["IsGetFinalClothAward"], 2);
}

TEST_F(CrossPatrolAwardModTest, ThePassIsRedWhileATrackThatIsOpenHasAwards) {
    // The red point is stored, not worked out on reading, so it has to be set anew before each
    // look.
    const auto isRed = [] {
        crossPatrolAwardMod().setCrossPatrolActiveRed();
        return crossPatrolMod().getCrossPatrolRedPointStatus("ActiveRed");
    };
    // With 10 used, only stage 1 is reached, so every change of the red point below comes from its
    // awards.
    fetchTable("TbCrossPatrolActiveCfg", R"([{"StageId":1,"ConsumeVit":10},{"StageId":2,"ConsumeVit":20}])");
    setOwn(R"({"VitUseCount":10,"RedDict":{}})");
    EXPECT_FALSE(isRed()) << "not on the roster";
    // Adds to the role data; the 10 used before still counts.
    setOwn(R"({"JoinStatus":true})");
    EXPECT_TRUE(isRed());
    crossPatrolAwardMod().requestActiveAward(1, {});
    agree(22729, R"({"ActiveFreeAwardStatus":[1]})");
    EXPECT_FALSE(isRed());
    // Unlocking opens a further track, whose award for the stage already reached can be claimed at
    // once. The red point therefore returns after each of the two unlocks.
    deliver(R"({"Stat":5,"RechargeUnlock":{"UnlockId":29}})");
    EXPECT_TRUE(isRed());
    crossPatrolAwardMod().onekeyRequestActiveAward({});
    agree(22730, R"({"ActiveSpecialAwardStatus":[1]})");
    EXPECT_FALSE(isRed());
    deliver(R"({"Stat":5,"RechargeUnlock":{"UnlockId":30}})");
    EXPECT_TRUE(isRed());
}

TEST_F(CrossPatrolAwardModTest, OnlyThePlayersFeatAchievementScalesWithTheBase) {
    CrossPatrolAchieveMod& achieve = crossPatrolAchieveMod();
    fetchTable("TbCrossPatrolAchievementCfg",
        R"([{"TaskClass":43,"TaskType":3,"CountData":[1.1,2]},{"TaskClass":9014,"TaskType":3,"CountData":[2]}])");
    // The player's counts are multiplied by this base: 1.1 × 1500 = 1650 and 2 × 1500 = 3000. The
    // allies' count of 2 is compared as it stands.
    setEvent(R"({"ActivityFeatBase":1500})");
    const Value row = achieve.getAchievementTaskCfg(43)[1];
    // `claimed` is the last step taken, so the next one decides. With one step claimed, 2999 is
    // still short of 3000, and with both claimed nothing is left whatever the feat.
    for (const auto& [claimed, feat, state] : {std::tuple{0, 1650, StepState::claimable}, {1, 2999, StepState::ahead},
             {1, 3000, StepState::claimable}, {2, 3000, StepState::done}}) {
        crossPatrolMod().setRoleData({{"PersonalAchieveStatus", {{"3", claimed}}},
            {"PersonalAchieveList", Value::list({{{"TaskType", 3}, {"AchieveData", feat}}})}});
        EXPECT_EQ(achieve.getAchievementBtnStatus(row), state) << claimed << " " << feat;
    }
    achieve.requestPatolAchieve({});
    // The personal steps are all claimed by now, so only the allies' progress of 2 out of 2 lights
    // a red point.
    agree(22731, R"({"RedDict":{},"AlliesAchieveList":[{"TaskType":3,"AchieveData":2}]})");
    achieve.setOneKeyAchievementTaskRed();
    EXPECT_FALSE(achieve.getPersonalAchievementRed());
    EXPECT_TRUE(achieve.getAlliesAchievementRed());
    EXPECT_TRUE(own()["RedDict"]["TaskRed"]);
    // Logs in as somebody else, who must not inherit the red point of the player before.
    role++;
    loginToEvent();
    EXPECT_FALSE(achieve.getAlliesAchievementRed()) << "another player";
}

TEST_F(CrossPatrolAwardModTest, TheOfferStandsInTabsByItsKindOfCost) {
    // The tabs stand for cost types 1 to 3, and a tab without goods is kept so that the positions
    // hold. Product 9 has no row and product 4 has cost type 7, so neither appears. Within a tab
    // the products are sorted by id, not by the order of the reply.
    setTable("TcCrossPatrolShop", R"([{"ProductId":1,"CostType":3},{"ProductId":2,"CostType":1},
        {"ProductId":3,"CostType":1},{"ProductId":4,"CostType":7}])");
    EXPECT_EQ(crossPatrolShopMod().getShopRoleData().size(), 0);
    crossPatrolShopMod().refreshShopDialog(2, {});
    agree(22725, R"({"ShopRole":{"ProductIdList":[3,9,4,1,2]},"GameGold":80})");
    Texts tabs;
    for (const Value& tab : crossPatrolShopMod().getShopRoleData().items()) tabs.push_back(column(tab, "ProductId"));
    EXPECT_EQ(tabs, (Texts{"2 3", "", "1"}));
    EXPECT_EQ(gold(), 80);
}

TEST_F(CrossPatrolAwardModTest, APurchaseCountsOnlyTheCoinsThatWent) {
    setOwn(R"({"Coin":100})");
    give(eventItem, 35, 4);
    // Spending is the drop in coins: 100 to 70 counts 30. A reply without coins adds nothing, and
    // neither does a rise from 70 to 90. LowTicket sets the number of tickets, here from 5 to 0.
    for (const auto& [reply, spent, tickets] : {std::tuple{R"({"Coin":70,"AwardList":[[37,35,1]]})", 30, 5},
             {R"({"LowTicket":0})", 30, 0}, {R"({"Coin":90})", 30, 0}}) {
        crossPatrolShopMod().buyShopItem(2, 1, CrossPatrolShopMod::goods, {});
        EXPECT_TRUE(asks(agree(22726, reply), R"({"ActivityId":31,"ProductId":2,"Nums":1,"ShopType":1})"));
        EXPECT_EQ(crossPatrolTaskMod().getCrossPatrolSubTaskAchieveData(5), spent) << reply;
        EXPECT_EQ(held(eventItem, 35), tickets) << reply;
    }
}

TEST_F(CrossPatrolAwardModTest, APaidGiftIsDeliveredAndMovesBehindWhenSoldOut) {
    // Gift 2 has no limit (LimitType 0) and stands behind the limited ones. A sold-out gift goes
    // behind even that, and two bought against a limit of 1 is sold out as well.
    fetchTable(
        "TbCrossPatrolShopCfg", R"([{"GiftId":1,"GiftType":1,"LimitTimes":1},{"GiftId":2,"GiftType":1,"LimitType":0},
        {"GiftId":3,"GiftType":2,"LimitTimes":1},{"GiftId":4,"GiftType":1,"LimitTimes":1}])");
    EXPECT_EQ(column(crossPatrolShopMod().getGiftShopData(), "GiftId"), "1 4 3 2");
    // Awards come either as short lists or as full tables, and both forms must be booked.
    deliver(R"({"Stat":38,"AdvancedBuyStat":{"1":2},
        "AwardList":[[37,35,2],[203,0,5],{"ItemType":37,"ItemId":36,"Count":1,"ActivityId":31}]})");
    EXPECT_EQ(column(crossPatrolShopMod().getGiftShopData(), "GiftId"), "4 3 2 1");
    // The status used for sorting must not be left behind in the configuration rows.
    EXPECT_FALSE(CrossPatrolShopMod::getTbCrossPatrolShopCfg()[1]["buyStatus"]);
    EXPECT_EQ((std::array{held(eventItem, 35), held(eventItem, 36), gold()}), (std::array<std::int64_t, 3>{2, 1, 105}));
}

TEST_F(CrossPatrolAwardModTest, ALimitedGiftGoesWhenItIsBoughtWithGoldOrMoney) {
    CrossPatrolGiftMod& gifts = crossPatrolGiftMod();
    // The time limit is in minutes: the gifts made at 20:20 and 20:10 end at 21:20 and 21:10, and
    // the button shows the earlier end.
    fetchTable("TbCrossPatrolLimitCashGiftCfg", R"([{"GiftId":5,"TimeLimit":60,"BuyLimit":1}])");
    setEvent(R"({"GiftList":[{"AffairId":1,"GiftId":5,"CreateTime":"2026-05-02 20:20:00"},
        {"AffairId":2,"GiftId":5,"CreateTime":"2026-05-02 20:10:00"}]})");
    EXPECT_EQ(gifts.getCrossPatrolCashGiftBtnTime(), "2026-05-02 21:10:00");
    // The first reply uses up affair 2, which leaves the end of affair 1. The second names no
    // BuyCount and must change nothing.
    for (const char* reply : {R"({"AffairId":2,"BuyCount":1,"GameGold":10})", R"({"AffairId":2})"}) {
        gifts.getCrossPatrolUseGoldLimit(5, {});
        agree(22727, reply);
        EXPECT_EQ(gifts.getCrossPatrolCashGiftBtnTime(), "2026-05-02 21:20:00") << reply;
    }
    EXPECT_EQ(gold(), 10);
    deliver(R"({"Stat":39,"AffairId":1,"BuyCount":1})");
    EXPECT_FALSE(gifts.getCrossPatrolCashGiftBtnTime());
}

TEST_F(CrossPatrolAwardModTest, TheRatingRisesWithTheTotalFeat) {
    CrossPatrolRateMod& rate = crossPatrolRateMod();
    EXPECT_FALSE(rate.getRateNeedValueCfg().isValid);
    fetchTable("TbCrossPatrolRateAwardCfg", R"([{"RateLv":2,"TotalFeatRatio":3},{"RateLv":1,"TotalFeatRatio":1}])");
    EXPECT_FALSE(crossPatrolMod().getCrossPatrolBtnRed()) << "before the feat base is known";
    // Ratio times base is rounded to tens: 1234 becomes 1230, and 3 × 1234 = 3702 becomes 3700.
    // Rounding the base first would give 3690 instead.
    setEvent(R"({"ActivityFeatBase":1234})");
    // The need is the width of the next level and not what is still missing: at 1230 it is 3700 −
    // 1230 = 2470. At the highest level it is 0.
    for (const auto& [feat, level, need] : {std::tuple{1229, 0, 1230}, {1230, 1, 2470}, {3700, 2, 0}}) {
        crossPatrolMod().setRoleData({{"TotalFeat", feat}});
        EXPECT_EQ(rate.getRateLvByRateValue(), level);
        EXPECT_EQ(rate.getRateNeedValueCfg().thisLvNeedValue(), need);
        EXPECT_EQ(rate.getRateNeedValueCfg().isMax, level == 2);
        EXPECT_EQ(crossPatrolMod().getCrossPatrolBtnRed(), level > 0);
    }
    // Level 2 is claimed but level 1 is not, so the lowest open level is shown. With both claimed
    // the result is 3, one past the last level.
    setOwn(R"({"RateAwardStatus":[2]})");
    EXPECT_EQ(rate.getNeedShowRateLv(), 1);
    rate.requestGetAppraiseAward(1, {});
    agree(22717, R"({"PatrolRole":{"RateAwardStatus":[2,1]},"AwardList":[[37,39,4]]})");
    EXPECT_EQ(rate.getNeedShowRateLv(), 3);
    EXPECT_FALSE(rate.getRateAwardRedStatus());
    EXPECT_EQ(held(eventItem, 39), 4);
}

TEST_F(CrossPatrolAwardModTest, TheRateShopIsRedForABubbleThatCanBeHad) {
    CrossPatrolRateMod& rate = crossPatrolRateMod();
    setTable("TcItemBubble", R"([{"BubbleId":1},{"BubbleId":2}])");
    setTable("TcShowBubble", R"([{"ItemId":1,"AllCanSee":["*default"]}])");
    // Logs in again now that the bubble tables are in place.
    loginToEvent();
    // One product of three is left: bubble 2 has no row in TcShowBubble, and product 3 awards
    // something other than a bubble.
    fetchTable("TbCrossPatrolRateShopCfg", R"([{"ProductId":1,"AwardList":[[9041,1,1]],"Cost":[[37,39,5]],"BuyLimit":2},
        {"ProductId":2,"AwardList":[[9041,2,1]],"BuyLimit":1},{"ProductId":3,"AwardList":[[5,1,1]],"BuyLimit":1}])");
    EXPECT_EQ(rate.getPatrolRateShopCfg().size(), 1);
    // Four tokens fall short of the price of 5, and two bought reaches the limit of 2. Only the
    // third case passes both checks.
    for (const auto& [tokens, bought, isRed] : {std::tuple{4, 0, false}, {5, 2, false}, {10, 1, true}}) {
        give(eventItem, 39, tokens);
        crossPatrolMod().setRoleData({{"RateShopBuyStat", {{"1", {{"BuyNum", bought}}}}}});
        EXPECT_EQ(rate.getRateShopRedStatus(), isRed) << tokens << " " << bought;
    }
    rate.requestExchangeAppraiseAward(1, {});
    // The 5 tokens left would pay for another and the limit allows it, so it is owning the bubble
    // that turns the red point off.
    agree(22718, R"({"ItemAward":{"ItemType":9041,"ItemId":1,"Count":1},"RemainItemList":[[37,39,5]]})");
    EXPECT_EQ(held(eventItem, 39), 5);
    EXPECT_FALSE(rate.getRateShopRedStatus()) << "it is owned now";
}

TEST_F(CrossPatrolAwardModTest, BubblesAreGivenToOthersOnly) {
    CrossPatrolRateMod& rate = crossPatrolRateMod();
    Value lists;
    rate.requestSendList(1, 1, [&](Value reply) { lists = reply; });
    // Friends are sorted by intimacy, highest first. Allies keep the order of the reply, without
    // the player, who is 7.
    agree(22741, R"({"FriendList":[{"Rid":1,"IntimacyNum":5},{"Rid":2,"IntimacyNum":9}],
        "AlliesMemberList":[{"Rid":3},{"Rid":7},{"Rid":4}]})");
    EXPECT_EQ(column(lists["FriendList"], "Rid"), "2 1");
    EXPECT_EQ(column(lists["AlliesMemberList"], "Rid"), "3 4");
    // Without the receiver's server no request may go out.
    rate.requestSendAppraiseAward({1, 3, {}}, {});
    EXPECT_FALSE(isAsked(22719));
    rate.requestSendAppraiseAward({1, 3, 2}, {});
    EXPECT_TRUE(asks(agree(22719, R"({"PatrolRole":{"RateShopBuyStat":{"1":{"BuyNum":3,"GiveNum":1}}}})"),
        R"({"ActivityId":31,"ProductId":1,"GiveRid":3,"GiveSrvId":2})"));
    // Three bought less one given away leaves two to send.
    EXPECT_EQ(rate.getCanSendTime(1), 2);
}
