/*
 * Checks how ministers grow, what their features give and how the lottery trades features and
 * tickets, against small tables whose results can be worked out by hand. The fixture lays out the
 * tables, an event and two ministers; a test then calls a mod, answers any request by its action
 * number and reads the changed records, items and dots. The ministers are not independent: the
 * team buff of a feature worn by one also raises the power of the other.
 */
#include "modules/expeditions/crossPatrol/CrossPatrolCultivateMod.h"
#include "PatrolTest.h"
#include "modules/expeditions/crossPatrol/CrossPatrolFeatureMod.h"
#include "modules/expeditions/crossPatrol/CrossPatrolLotteryMod.h"
#include "modules/expeditions/crossPatrol/CrossPatrolTaskMod.h"

namespace {
class CrossPatrolCultivateModTest : public PatrolTest {
protected:
    CrossPatrolCultivateModTest() {
        setTable("ConfigEnvSet", R"({"CrossPatrolMinisterBaseRatio":0.1,"CrossPatrolFeatCardAddRatio":0.05})");
        setTable("TcMinister", R"([{"Id":1,"Rarity":4,"MinisterType":2},{"Id":2,"Rarity":3,"MinisterType":1}])");
        // Ratios add up level by level, so star 3 stands for 0.1 + 0.1 + 0.2 = 0.4.
        setTable("TcCrossPatrolStarLvUpgrade",
            R"([{"StarLv":1,"BuffRatio":0.1},{"StarLv":2,"BuffRatio":0.1},{"StarLv":3,"BuffRatio":0.2}])");
        // In the buff lists the first place is a share of the event's 1000 and the second a
        // percentage. Feature 3 has an empty list and feature 4 none at all; both must count as no
        // buff.
        setTable("TcItemCrossPatrolFeature", R"([
            {"ItemId":1,"Quality":3,"ItemLv":2,"BuffList":[0.1,0],"ExtraBuffType":2,"ExtraBuffCondition":[1],
                "ExtraBuffList":[0,0.07],"TeamBuffList":[0.0125,0],"RecycleItem":[[37,36,2]]},
            {"ItemId":2,"Quality":1,"ItemLv":1,"BuffList":[0,0],"TeamBuffList":[0,0.5],"RecycleItem":[[37,35,3]]},
            {"ItemId":3,"Quality":1,"ItemLv":1,"BuffList":[],"RecycleItem":[[37,39,1]]},
            {"ItemId":4,"Quality":1,"ItemLv":1}])");
        setEvent(R"({"ActivityFeatBase":1000,"TeamFeat":7})");
        // Minister 2 wears feature 2, whose team buff of 0.5 is the reason minister 1 is reckoned
        // with 1.5 in the ranking below.
        setOwn(R"({"CrossPatrolMinisters":[{"MinisterId":2,"FeatureId":2,"PvpPow":10},
            {"MinisterId":1,"Feat":423,"FightPower":25000,"StarLv":3,"QuestFeat":0.2,"FeatureId":1,"PvpPow":700}]})");
    }

    CrossPatrolCultivateMod& ministers = crossPatrolCultivateMod();
    CrossPatrolFeatureMod& features = crossPatrolFeatureMod();
    CrossPatrolLotteryMod& lottery = crossPatrolLotteryMod();
};
}

TEST_F(CrossPatrolCultivateModTest, PreviewsWhatAStarOrCardsWouldAdd) {
    EXPECT_DOUBLE_EQ(ministers.getCrossPatrolStarBuffRatio(0), 0);
    // Above the table the last ratio repeats: 0.4 + 0.2 + 0.2.
    EXPECT_DOUBLE_EQ(ministers.getCrossPatrolStarBuffRatio(5), 0.8);
    EXPECT_EQ(ministers.getCrossPatrolUseFeatCardFeat(1, 0), 0) << "no point for the error of a binary fraction";
    // 1000 * 2 * 0.05 = 100, times 1.4 for three stars.
    EXPECT_EQ(ministers.getCrossPatrolUseFeatCardFeat(1, 2), 140);
    // Without a count this is the gain of one more star: 1000 * (0.1 + 0.2) * 0.2.
    EXPECT_EQ(ministers.getCrossPatrolUseFeatCardFeat(1), 60) << "a star above the table";
    EXPECT_EQ(ministers.getCrossPatrolUseFeatCardFeat(9), 0);
    setEvent(R"({"ServerBuff":1.5})");
    EXPECT_EQ(ministers.getCrossPatrolStarFeat(25000), 104);
    EXPECT_EQ(ministers.getCrossPatrolStarFeat(25000, true), 103);
}

TEST_F(CrossPatrolCultivateModTest, ExtraConditionsGoByPosition) {
    // Minister 1 has id 1, rarity 4 and type 2. Kind 1 compares the rarity with the first place
    // only, so [3,4] fails; kind 2 compares the id, kind 3 the type. Kind 4 takes pairs of rarity
    // and type, one of which must match as a whole, while in a flat list the second place decides.
    const struct {
        int kind;
        const char* condition;
        bool fits;
    } cases[] = {{1, "[4]", true}, {1, "[3,4]", false}, {2, "[1]", true}, {3, "[2]", true}, {4, "[9,2]", true},
        {4, "[[4,1]]", false}, {4, "[[3,2],[4,2]]", true}, {1, "[[4]]", false}, {9, "[4]", false}};
    for (const auto& [kind, condition, fits] : cases) {
        // The lookup hands out the table's own entry, so the check below sees the merged
        // condition.
        features.getCrossPatrolFeatureCfg(4).merge(
            {{"ExtraBuffType", kind}, {"ExtraBuffCondition", Value::parse(condition)}});
        EXPECT_EQ(features.getCrossPatrolExtraBuffShowFlag(4, 1), fits) << kind << " " << condition;
    }
}

TEST_F(CrossPatrolCultivateModTest, HeldFeaturesAreRankedByTheirGain) {
    EXPECT_FALSE(features.isOwnPropFeature());
    for (const int id : {1, 3, 4}) give(feature, id, 1);
    const Value ranked = features.getCrossPatrolFeaturesItemList(1);
    // Features 3 and 4 tie at 642, and the higher id goes first.
    EXPECT_EQ(column(ranked, "ItemId"), "1 4 3");
    EXPECT_EQ(column(ranked, "featurePvpFightNum"), "784 642 642");    // 423 * 1.57 + 112.5 + 7, and 423 * 1.5 + 7
    // The gain is measured against the present 700 + 7: 784 - 707 = 77 and 642 - 707 = -65.
    EXPECT_EQ(column(ranked, "changeNum"), "77 -65 -65");
    EXPECT_EQ(features.getCrossPatrolFeaturesItemList(9).size(), 0);
    // With true the list also has feature 2, of which none is held.
    EXPECT_EQ(column(features.getFeatureItemData(true), "ItemId"), "2 3 4 1");
    EXPECT_TRUE(same(features.getFeatureItem(1), "[3,4]"));
    EXPECT_FALSE(features.getCrossPatrolFeatureCfg(1)["Count"]) << "the table stays as it was";
}

TEST_F(CrossPatrolCultivateModTest, AnEffectShowsFeatOrElseItsShare) {
    EXPECT_TRUE(same(features.getCrossPatrolFeatureEffect(1, 1), R"({"effectStr":"Feat","effectNum":100,
        "extraBuffNum":"7%","teamBuffNum":12.5,"extraText":"Extra effect active","colorId":[47,144,110]})"));
    // Where the first place is 0 the second is shown, as a percentage.
    EXPECT_TRUE(same(features.getCrossPatrolFeatureEffect(2),
        R"({"effectStr":"","effectNum":0,"extraBuffNum":0,"teamBuffNum":"50%"})"));
}

TEST_F(CrossPatrolCultivateModTest, FeaturesAmongAwardsAreSummedAndGraded) {
    // Arrays and objects both count, giving feature 2 a total of 3. The entry of type 37 is
    // dropped although its id is also that of a feature.
    const Value found = features.getCrossPatrolFeatureItemList(
        Value::parse(R"([[9058,2,1],[37,2,5],{"ItemType":9058,"ItemId":2,"Count":2},[9058,3,1],[9058,1,1]])"));
    // The fourth number is the quality, highest first.
    EXPECT_TRUE(same(features.sortFeatureItemList(found), "[[9058,1,1,3],[9058,3,1,1],[9058,2,3,1]]"));
    EXPECT_EQ(features.getBestQuality(found), 3);
    // Indexes start at 1. A feature of quality 1 still grades 2, so 2 is the grade to expect from
    // a list of such features.
    EXPECT_EQ(features.getBestQuality(Value::list({found[2]})), 2);
}

TEST_F(CrossPatrolCultivateModTest, AStarTakesItsCostAndRenewsTheDots) {
    give(eventItem, 9001, 10);
    setOwn(R"({"StarLvRedDict":{"3":true}})");
    EXPECT_TRUE(ministers.getCrossPatrolStarRed(1));
    Heard heard{"update_cross_patrol_cultivate_car_red_point2", "update_cross_patrol_features_info_group1"};
    ministers.getCrossPatrolUpgradeMinisterStar(1, {});
    // RemainItemList carries totals, not differences: 6 replaces the 10 held before.
    agree(22769, R"({"MinisterList":[{"MinisterId":1,"PvpPow":800},{"MinisterId":2,"PvpPow":10}],
        "RemainItemList":[[37,9001,6],[203,0,40]]})");
    EXPECT_EQ(heard.take().size(), 2u);
    EXPECT_EQ(ministers.getCrossPatrolHaveStarItemList()[1]["Count"], 6);
    EXPECT_EQ(gold(), 40) << "what is left is no gain";
    EXPECT_FALSE(ministers.getCrossPatrolBtnStarRed());
    // The team's 7 counts for each minister: 800 + 7 + 10 + 7.
    EXPECT_EQ(crossPatrolMod().getActivityData()["CurDamage"], 824);
}

TEST_F(CrossPatrolCultivateModTest, ChangingAFeatureGivesTheOldOneBack) {
    give(feature, 3, 2);
    ministers.getCrossPatrolChangeFeatureItem(1, 3, {});
    // Here RemainItemList is a bare number, what is left of the feature sent: 2 - 1 = 1. The old
    // feature 1 comes back through AwardList.
    EXPECT_TRUE(asks(agree(22770, R"({"RemainItemList":1,"AwardList":[[9058,1,1]]})"),
        R"({"ActivityId":31,"MinisterId":1,"ItemId":3})"));
    EXPECT_EQ(column(features.getFeatureItemData(), "Count"), "1 1");
    EXPECT_EQ(own()["CrossPatrolMinisters"].size(), 2) << "a reply without the records keeps them";
}

TEST_F(CrossPatrolCultivateModTest, MeritCardsCountAsTheyWereSent) {
    setOwn(R"({"useMeritCard":2})");
    ministers.getCrossPatrolUseMeritCard(1, {});
    // The choice changes while the request is under way, yet request and task keep the 2 it was
    // sent with.
    setOwn(R"({"useMeritCard":5})");
    EXPECT_EQ(agree(22771)["Num"], 2);
    EXPECT_EQ(crossPatrolTaskMod().getCrossPatrolSubTaskAchieveData(6), 2);
    EXPECT_FALSE(own()["useMeritCard"]);
}

TEST_F(CrossPatrolCultivateModTest, EachPoolNeedsItsOwnTicketsAndGivesOnlyFeatures) {
    EXPECT_FALSE(lottery.getLotteryRed()) << "without pools";
    setTable("TcCrossPatrolLotteryPool", R"([{"PoolType":1,"Cost":[[37,35,3]]},{"PoolType":2,"Cost":[[37,36,2]]}])");
    give(eventItem, 35, 2);
    give(eventItem, 36, 1);
    // Three tickets are held, but pool 1 needs three of item 35 and pool 2 two of item 36.
    EXPECT_FALSE(lottery.getLotteryRed());
    give(eventItem, 36, 2);
    EXPECT_TRUE(crossPatrolMod().getCrossPatrolRedPointStatus("Lottery_red"));
    give(feature, 4, 3);
    lottery.getLotteryAward(10, 2, {});
    agree(22714,
        R"({"RemainItemList":[[37,36,0]],"AwardList":[{"ItemId":4,"Count":1},{"ItemType":203,"ItemId":4,"Count":2}]})");
    // Both awards count as features, whatever type they name or lack: 3 + 1 + 2.
    EXPECT_EQ(held(feature, 4), 6);
    EXPECT_EQ(held(eventItem, 36), 0);
}

TEST_F(CrossPatrolCultivateModTest, RecyclingTurnsFeaturesIntoTickets) {
    for (const int id : {1, 2, 3}) give(feature, id, 2);
    give(eventItem, 35, 1);
    // The pair is item 35, then item 36: 2 * 3 from feature 2 and 2 * 2 from feature 1. Item 39
    // from feature 3 is not counted.
    EXPECT_EQ(lottery.getKeyCount(Value::list({1, 2, 3})), (std::pair<std::int64_t, std::int64_t>{6, 4}));
    lottery.recycleCrossPatrolItem({{"2", 2}}, {});
    // Neither entry names a type: what remains is read as a feature, what is awarded as an event
    // item.
    agree(22716, R"({"RemainItemList":[{"ItemId":2,"Count":0}],"AwardList":[{"ItemId":35,"Count":6}]})");
    EXPECT_EQ(held(feature, 2), 0);
    EXPECT_EQ(held(eventItem, 35), 7);
}
