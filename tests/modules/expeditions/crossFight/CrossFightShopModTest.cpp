/*
 * Exercises the shop and achievements of the fight event against scripted replies. Each test joins
 * the tournament, has a module send its request, answers that request by action number with
 * `agree`, and reads the modules again. The modules are reached through global accessors, so every
 * step builds on what the replies before it left behind and the order of calls matters.
 */
#include "modules/expeditions/crossFight/CrossFightShopMod.h"
#include "modules/expeditions/crossFight/CrossFightAchievementMod.h"
#include "modules/expeditions/crossFight/Tournament.h"
#include "modules/expeditions/crossFight/schedule.h"
#include "modules/player/role/RoleMod.h"
#include "modules/store/recharge/OrderBook.h"
#include "modules/store/recharge/delivery/delivery.h"

namespace {
class CrossFightShopModTest : public Tournament {
protected:
    // Joins the ids without a separator, so that one string shows both which goods are listed and
    // their order. It stays readable only while ids have one digit.
    static std::string idsOf(const Value& goods) {
        std::string ids;
        for (const Value& item : goods.items()) ids += item["ShopId"].text();
        return ids;
    }
};
}

TEST_F(CrossFightShopModTest, GoodsStandByTierAndWhatIsBoughtCounts) {
    join();
    route(R"({"MatchType": 1})");
    const std::string goods =
        R"([{"ShopId": 1, "Ext": {"MatchType": 2}, "BuyType": 2, "CostNum": 1}, {"ShopId": 5, "Ext": {}},
        {"ShopId": 2, "Ext": {"MatchType": 1}, "LimitType": 0, "BuyType": 2, "CostNum": 50},
        {"ShopId": 3, "Ext": {"MatchType": 1}, "LimitType": 1, "LimitTimes": 3, "BuyType": 3}])";
    crossFightShopMod().enterCrossFightShopScene({});
    // Both shop lists get the same goods, so the grouping must come from each good's own
    // MatchType; good 5 has none and lands in neither group. The score of 49 is one short of good
    // 2's price of 50. Good 1 costs 1, but its MatchType differs from the routed one and it does
    // not make the coins enough.
    agree(20621,
        (R"({"ShopRole": {"ScoreStat": {"2": 49}}, "CommonShopCfg": )" + goods + R"(, "SeniorShopCfg": )" + goods + "}")
            .c_str());
    const Value groups = crossFightMod().getFightShopCfg()["ShopList"];
    EXPECT_EQ(idsOf(groups[1]) + "|" + idsOf(groups[2]), "32|1");
    EXPECT_EQ(idsOf(crossFightShopMod().getSortShopGiftList()), "321");
    EXPECT_FALSE(crossFightShopMod().getIsEnoughCoin());
    crossFightShopMod().crossFightBuyItemShop({{"ShopType", 2}, {"ShopId", 3}, {"Count", 4}}, {});
    // Four bought against a limit of 3 still counts as sold out, and good 3 falls behind good 2.
    EXPECT_FALSE(agree(
        20622, R"({"BuyType": 3, "Remain": 20, "AwardList": [[37, 12, 4]], "ShopRole": {"SeniorShopStat": {"3": 4}}})")
            ["ActivityId"]);
    EXPECT_EQ(idsOf(crossFightShopMod().getSortShopGiftList()), "231") << "more than the limit is sold out";
    EXPECT_TRUE(roleMod().getResource("Golds") == 20 && crossFight::voteTickets() == 4);
    delivery::apply(
        Value::parse(R"({"Stat": 23, "ShopRole": {"ScoreStat": {"2": 50}}, "AwardList": [[37, 12, 1]]})"), {});
    EXPECT_TRUE(crossFightShopMod().getIsEnoughCoin() && crossFight::voteTickets() == 5);
}

TEST_F(CrossFightShopModTest, TheLastClaimedStepOfAnAchievementCounts) {
    CrossFightAchievementMod& steps = crossFightAchievementMod();
    join();
    const Value row = Value::parse(R"({"ClassId": 9025, "TaskType": 1, "CountData": [1, 5, 9]})");
    steps.requestAchieve({});
    // Progress 10 reaches all three counts (1, 5, 9). With step 2 as the last one claimed, step 3
    // is what remains to claim.
    agree(20623, R"({"AchieveAwardRole": {"AwardStat": {"1": [2]}}, "AchieveRole": {"AchieveStat": {"1": 10}}})");
    EXPECT_EQ(steps.getCrossFightAchievementBtnStatus(row), StepState::claimable);
    steps.receiveAchieveRewared(9025, 1, 3, {});
    agree(20624);
    steps.getOneKeyAchieveRewared(9025, {});
    agree(20638);
    EXPECT_EQ(steps.getCrossFightAchievementBtnStatus(row), StepState::done);
}
