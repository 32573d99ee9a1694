/*
 * Plays the draw activity through its stage awards, the choice of a bead and its poster. Draw
 * replies bring the totals that open stages and the remaining beads that decide the next choice.
 * Claims then go out by stage number, taken from the position in the whole configuration list.
 */
#include "modules/festivals/guardActivity/GuardActivityMod.h"

#include "ClientTest.h"
#include "modules/player/item/ItemMod.h"

using GuardActivityModTest = ClientTest;

TEST_F(GuardActivityModTest, StagesAreClaimedOneByOneAlsoWhereTwoNeedTheSame) {
    login();
    GuardActivityMod& draw = guardActivityMod();
    draw.enterActivity({});
    // Each pair is a kind and the total it needs. Stage 1 is already claimed, and stages 3 and 4
    // both need 30 of kind 1.
    agree(16201,
        R"({"ActivityCfg": {"ConfigData": [[1, 10], [2, 99], [1, 30], [1, 30]]}, "RoleRecord": {"AwardStatus": [2]}})");
    EXPECT_EQ(draw.getMax(1), 30);
    EXPECT_FALSE(draw.showRed());
    draw.twistedEgg(1, 10, {});
    agree(16202, R"({"StatData": {"1": 30}})");
    // In AwardStatus 2 means claimed and 1 claimable. After a total of 30, stage 3 goes first
    // although stage 4 needs the same, and the red mark stays until 4 is claimed too.
    const std::pair<int, const char*> claims[] = {
        {3, R"({"AwardStatus": [2, 0, 2, 1]})"}, {4, R"({"AwardStatus": [2, 0, 2, 2]})"}};
    for (const auto& [stage, reply] : claims) {
        EXPECT_TRUE(draw.showRed());
        draw.getAward(1, {});
        EXPECT_EQ(agree(16203, reply)["AwardIndex"], stage);
    }
    EXPECT_FALSE(draw.showRed());
    EXPECT_EQ(draw.getMax(1), 30);
}

TEST_F(GuardActivityModTest, AChosenBeadThatIsUsedUpGivesWayToTheNext) {
    login(Value::parse(
        R"({"TbItem": [{"ItemType": 23, "ItemId": 1, "Count": 1}, {"ItemType": 23, "ItemId": 2, "Count": 1}]})"));
    setTable("TcItemTwistedEgg", R"([{"ItemId": 1}, {"ItemId": 2}])");
    guardActivityMod().setChooseItem(2);
    // Bead 2 was chosen and its remainder of 0 hands the choice to bead 1. When that is gone as
    // well, the choice reads 0.
    for (const int bead : {2, 1}) {
        EXPECT_EQ(guardActivityMod().getChooseItem(), bead);
        guardActivityMod().twistedEgg(bead, 1, {});
        answer(16202,
            {{"Stat", 0}, {"RemainItem", Value::list({23, bead, 0})}, {"AwardList", Value::parse("[[3, 8, 1]]")}});
    }
    EXPECT_EQ(guardActivityMod().getChooseItem(), 0);
    EXPECT_EQ(itemMod().getItemNum(3, 8), 2);
}

TEST_F(GuardActivityModTest, ThePosterComesOnceAndFeaturesItsOutputs) {
    login({{"TwistedEggActivity", {{"ShowPoster", true}}}});
    EXPECT_TRUE(guardActivityMod().showAdvertiseBox());
    guardActivityMod().setAdvertiseFlag(true);
    EXPECT_FALSE(guardActivityMod().showAdvertiseBox());
    setTable("TcPoster", R"([{"PosterId": 1, "ShowProp": [9, 5, 9]}])");
    setTable("TcItemOutPutCfg", R"([{"OutPutId": 1, "RandomAwardList": [[3, 5, 1], [3, 6, 1], [3, 9, 1]]}])");
    // ShowProp picks from the award list: 5 once, 9 twice because it is named twice, and 6 not at
    // all.
    EXPECT_TRUE(same(guardActivityMod().getTcItemTwistedOutPutMain(2, 2), "[[3, 5, 1], [3, 9, 1], [3, 9, 1]]"));
}
