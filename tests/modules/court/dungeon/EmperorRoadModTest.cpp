/*
 * Follows the awards of the campaign road from reached, to claimable, to claimed. Progress and the
 * award table fill the two lists after a login, later server replies replace them, and the badge
 * goes out once nothing is left to claim.
 */
#include "modules/court/dungeon/EmperorRoadMod.h"
#include "ClientTest.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/redDot/RedDotMod.h"

using EmperorRoadModTest = ClientTest;

TEST_F(EmperorRoadModTest, ProgressOpensAwardsToClaim) {
    // Awards are numbered by row from 1. At progress 10201 rows 1 and 3 can be claimed, row 2 with
    // Type 4 counts as claimed at once, and row 4 is out of reach.
    setTable("TcDungeonAward", R"([{"Progress":10101,"Type":1},{"Progress":10102,"Type":4},{"Progress":10201,"Type":1},
        {"Progress":10202,"Type":1}])");
    EmperorRoadMod& road = emperorRoadMod();
    for (const char* lists :
        {R"({"Progress":10201,"CanGetAwardList":[],"GetAwardList":[]})", R"({"Progress":10201})"}) {
        login({{"TbRoleDungeon", Value::parse(lists)}});
        // Asked twice, because a second count must not add the same awards again.
        for (int times = 0; times < 2; ++times) EXPECT_EQ(road.canGetEmperorRoadAwardsNum(), 2) << lists;
        EXPECT_TRUE(same(road.getEmperorRoadCanGetAwardList(), "[1,3]"));
        EXPECT_TRUE(same(road.getEmperorRoadGetAwardList(), "[2]"));
    }
    road.getEmperorRoadAwards(3);
    const Value sent =
        answer(11311, Value::parse(R"({"Stat":0,"CanGetAwardList":[1],"GetAwardList":[2,3],"Awards":[[3,9,5]]})"));
    EXPECT_EQ(sent["AwardCfgId"], 3);
    EXPECT_EQ(road.canGetEmperorRoadAwardsNum(), 1);
    EXPECT_EQ(itemMod().getItemNum(3, 9), 5);
    EXPECT_TRUE(redDotMod().getDotFlag("emperorRoad"));
    road.getEmperorRoadAllAwards();
    answer(11312, Value::parse(R"({"Stat":0,"CanGetAwardList":[],"GetAwardList":[2,3,1]})"));
    EXPECT_FALSE(redDotMod().getDotFlag("emperorRoad"));
}
