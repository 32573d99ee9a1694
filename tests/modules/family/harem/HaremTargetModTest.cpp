/*
 * Plays the consort targets against scripted server answers and checks progress, state and awards.
 * The fixture fills the tables before a test logs in; a test then sends a request through targets,
 * has agree answer it under the same action number and reads back what the module kept. Calling
 * setTable again replaces the whole table, which the last test uses to change who is left to claim
 * for.
 */
#include "modules/family/harem/HaremTargetMod.h"
#include "ClientTest.h"
#include "modules/family/harem/HaremMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"
#include "runtime/Switches.h"
#include "ui/Finger.h"

namespace {
class HaremTargetModTest : public ClientTest {
protected:
    HaremTargetModTest() {
        setTable("TcConcubine", R"([{"Id":1,"TargetAwards":[[3,1,1]]},
            {"Id":2,"TargetAwards":[[3,1,2]],"UnlockType":1,"FavorabilityMax":100},
            {"Id":3,"TargetAwards":[[3,1,3]],"UnlockType":2},{"Id":4,"TargetAwards":[[3,1,4]],"UnlockType":5},
            {"Id":5,"TargetAwards":[[3,1,5]],"UnlockType":4},{"Id":6,"UnlockType":1,"FavorabilityMax":9}])");
        setTable("TcSevenDaySign", R"([{"Id":1,"Award":[[3,1,1]]},{"Id":2,"Award":[[3,1,1],[400,3,1]]}])");
        setTable(
            "ConfigEnvSet", R"({"TargetConcubineIdIsNinetyNineNeedComprehensive":50,"TargetConcubineRoleLimit":3})");
    }
    HaremTargetMod& targets = haremTargetMod();
};
}

TEST_F(HaremTargetModTest, EachTargetHasItsOwnGoal) {
    login(Value::parse(R"({"TbConcubine":[{"CfgId":2}],"TbSevenDaySign":{"SignDay":1}})"));
    struct Case {
        int id;
        std::int64_t progress, needed;
        HaremTargetMod::State state;
    };
    // Consort 3 stands at 1 of 2 because SignDay is 1 and she comes with the award of day 2.
    // Consort 4 takes her 50 from ConfigEnvSet. Consort 6 has no TargetAwards, so despite her
    // FavorabilityMax she is reached at 0 of 0 and has no text.
    for (const auto& [id, progress, needed, state] :
        {Case{1, 0, 12, HaremTargetMod::ahead}, Case{2, 100, 100, HaremTargetMod::reached},
            Case{3, 1, 2, HaremTargetMod::ahead}, Case{4, 0, 50, HaremTargetMod::ahead},
            Case{5, 0, 0, HaremTargetMod::reached}, Case{6, 0, 0, HaremTargetMod::reached}}) {
        const auto goal = targets.getConcubineIdInfo(id);
        EXPECT_EQ(std::pair(goal.progress, goal.needed), std::pair(progress, needed)) << id;
        EXPECT_EQ(targets.getHaremTargetHaremState(id), state) << id;
        EXPECT_EQ(goal.text.empty(), id == 6) << id;
    }
    targets.reqHaremTargetEntrance();
    // Until the entrance is answered, a consort who has joined counts as full, 100 of 100;
    // afterwards the favorability in the answer counts.
    agree(21501, R"({"BeautyData":[{"CfgId":2,"Favorability":30}]})");
    EXPECT_EQ(targets.getConcubineIdInfo(2).progress, 30) << "even if she has joined";
    role = 8;
    login();
    EXPECT_EQ(targets.getHaremTargetFavor().size(), 0) << "another player's";
}

TEST_F(HaremTargetModTest, ExtraAwardsWaitForTheShowOfTheOthers) {
    login(Value::parse(R"({"TbConcubine":[{"CfgId":2}]})"));
    targets.reqHaremTargetGetAward(2);
    agree(21502, R"({"Goods":[[3,1,5]],"ExtraAwards":[[3,2,6]],
        "TbConcubine":[{"CfgId":2,"IsGetTargetAwards":1}]})");
    EXPECT_EQ(targets.getHaremTargetHaremState(2), HaremTargetMod::claimed);
    EXPECT_EQ(itemMod().getItemNum(3, 1), 5);
    EXPECT_EQ(itemMod().getItemNum(3, 2), 0);
    passTime(10000);
    EXPECT_EQ(itemMod().getItemNum(3, 2), 6);
    targets.reqHaremTargetGetAward(2);
    // With no Goods to show first, the extra award is booked at once: 6 + 1 = 7.
    agree(21502, R"({"ExtraAwards":[[3,2,1]]})");
    EXPECT_EQ(itemMod().getItemNum(3, 2), 7);
}

TEST_F(HaremTargetModTest, TargetsAreOpenUntilAllAreClaimed) {
    // RoleLv 3 just meets TargetConcubineRoleLimit, so at first only the switch keeps the targets
    // shut.
    login(Value::parse(R"({"TbRole":{"Rid":7,"RoleLv":3},"TbConcubine":[{"CfgId":2,"IsGetTargetAwards":1}]})"));
    EXPECT_FALSE(targets.getHaremTargetIsOpen());
    switches().i18n.set("IS_OPEN_HAREM_TARGET", true);
    EXPECT_TRUE(targets.getHaremTargetIsOpen());
    setTable("TcConcubine", R"([{"Id":2,"TargetAwards":[[3,1,2]]}])");
    EXPECT_FALSE(targets.getHaremTargetIsOpen());
    setTable("TcConcubine", R"([{"Id":2}])");
    EXPECT_TRUE(targets.getHaremTargetIsOpen()) << "nobody to claim for";
    roleMod().updateRoleInfo("RoleLv", 2);
    EXPECT_FALSE(targets.getHaremTargetIsOpen());
}
