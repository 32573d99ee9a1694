/*
 * Plays the council's requests against prepared replies: seats are bought and filled, affairs pay
 * out, and the badge follows both the screen and the server. The constructor logs in and enters
 * the council, so a test begins with three occupied seats. Awards of affairs end up in the
 * minister's own record, which the tests read back through the minister module.
 */
#include "modules/court/grandCouncil/GrandCouncilMod.h"
#include "ClientTest.h"
#include "enum/ITEMTYPE.h"
#include "modules/ministers/minister/MinisterMod.h"
#include "modules/player/role/RoleMod.h"

namespace {
class GrandCouncilModTest : public ClientTest {
protected:
    GrandCouncilModTest() {
        login(Value::parse(R"({"TbMinister":[{"Id":5,"GrowPoint":[1,1,1,1],"SkillPoint":10},
            {"Id":6,"GrowPoint":[0,0,0,0],"SkillPoint":0}],"TbPalaceLimit":{"GrandCouncilLimit":3},
            "GrandCouncilRedDot":true})"));
        council.enterMilitaryPlace();
        answer(14701, Value::parse(R"({"Stat":0,"GrandCouncilLimit":3,"GrandCouncilData":[
            {"SeatId":1,"MinisterId":4},{"SeatId":2,"MinisterId":5},{"SeatId":3,"MinisterId":6}]})"));
    }
    static std::string points(int ministerId) {
        const Value minister = ministerMod().getMinisterInfo(ministerId);
        return minister["GrowPoint"].json() + " " + minister["SkillPoint"].text();
    }
    static Value growth(int id, int count) { return Value::list({ITEMTYPE::GROWTH, id, count}); }
    static Value silver(int count) { return Value::list({1, 1, count}); }
    GrandCouncilMod& council = grandCouncilMod();
};
}

TEST_F(GrandCouncilModTest, AffairsTeachTheMinister) {
    // Growth names its attribute from 0, so growth(2, 30) lifts the third value from 1 to 31. The
    // 5 of silver raises SkillPoint from 10 to 15.
    council.getAffairsAward(2, 5);
    answer(14704, {{"Stat", 0}, {"AwardList", Value::list({growth(2, 30), silver(5)})}});
    EXPECT_EQ(points(5), "[1,1,31,1] 15");
    EXPECT_EQ(council.getSeatData().size(), 3) << "the reply did not tell";

    council.aKeygetAffairsAward();
    // Here an entry pairs a seat with its awards. Seats 2 and 3 pay ministers 5 and 6 and are then
    // vacated; seat 9 does not exist, and its award must reach nobody.
    answer(14705, {{"Stat", 0}, {"AwardList", Value::list({Value::list({2, Value::list({silver(1)})}),
                                                  Value::list({3, Value::list({growth(0, 7)})}),
                                                  Value::list({9, Value::list({silver(1)})})})}});
    EXPECT_EQ(points(5), "[1,1,31,1] 16");
    EXPECT_EQ(points(6), "[7,0,0,0] 0");
    EXPECT_TRUE(same(council.getSeatData(), R"([{"SeatId":1,"MinisterId":4}])"));
}

TEST_F(GrandCouncilModTest, SeatsAreBoughtAndTaken) {
    council.expandSeat();
    // The seat asked for is the limit plus one, 3 + 1 = 4. The new limit has to reach both the
    // council's data and the role data.
    EXPECT_EQ(answer(14702, {{"Stat", 0}, {"GrandCouncilLimit", 4}, {"GameGold", 70}})["SeatId"], 4);
    EXPECT_EQ(council.getGrandCouncilData()["GrandCouncilLimit"], 4);
    EXPECT_EQ(dataMod().getRoleData("TbPalaceLimit")["GrandCouncilLimit"], 4);
    EXPECT_EQ(roleMod().getResource("Golds"), 70);

    council.HandleAffairs(Value::list({5, 6}), 2);
    const Value reply = Value::parse(R"({"Stat":0,"GrandCouncilData":[{"SeatId":1,"MinisterId":5}]})");
    EXPECT_EQ(answer(14703, reply)["MinisterIdDict"], R"({"1":5,"2":6})");
    // The server did not send HandleNum. The module writes it into the reply, and the test sees it
    // because copies of a Value share one table.
    EXPECT_EQ(reply["HandleNum"], 2);
    EXPECT_EQ(council.getSeatData(1)["MinisterId"], 5);
    EXPECT_FALSE(council.getSeatData(2));
}

TEST_F(GrandCouncilModTest, TheNewerOfScreenAndServerLightsTheBadge) {
    EXPECT_TRUE(council.getRedStatus());
    // Statuses reported by the screen overrule the flag from login and are written back to the
    // role data. A later server value wins in turn, and an empty one puts the badge out.
    council.setSeatStatus(1, 2);
    council.setSeatStatus(2, 3);
    EXPECT_FALSE(council.getRedStatus());
    EXPECT_EQ(dataMod().getRoleData("GrandCouncilRedDot"), false);
    council.updateRedData(true);
    EXPECT_TRUE(council.getRedStatus());
    council.updateRedData({});
    EXPECT_FALSE(council.getRedStatus());
    council.setSeatStatus(3, 4);
    EXPECT_TRUE(council.getRedStatus());
}
