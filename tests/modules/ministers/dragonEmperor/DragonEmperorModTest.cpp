/*
 * Checks what the login stores about the dragon emperors and what other modules make of it: stars,
 * power, pictures and red marks. The tests often log in twice, the second time without the data,
 * to show that nothing of the first player's state is left. Other cases write single fields of the
 * role data directly, or install small tables and check how rows are found, sorted and grouped.
 * Tables are set before the login or call that needs them.
 */
#include "modules/ministers/dragonEmperor/DragonEmperorMod.h"
#include "ClientTest.h"
#include "modules/ministers/equip/EquipWearMod.h"
#include "modules/ministers/minister/MinisterCfgMod.h"
#include "modules/session/updateTask/UpdateTaskMod.h"

using DragonEmperorModTest = ClientTest;

TEST_F(DragonEmperorModTest, TheLoginBringsTheDragonEmperors) {
    setTable("TcMinister", R"([{"Id":4,"AptitudeStar":[1,1,1,1]}])");
    setTable("TcMinisterAptitudeStar", R"([{"Star":1,"Ratio":1},{"Star":3,"Ratio":2}])");
    setTable("TcMinisterRank", "[]");
    // Goes through the equipment module, which reads the stars itself, so the test shows that the
    // added stars reach the power.
    const auto power = [] {
        const Value minister = Value::parse(R"({"Id":4,"Lv":10,"Aptitude":[{},{"Base":10},{},{}]})");
        return equipWearMod().getMinisterWearEquipPower({4, minister, {}, {}}).After.Power;
    };
    const DragonEmperorMod& line = dragonEmperorMod();
    login(Value::parse(R"({"DragonEmperorData":{"OpenStatus":1,"DragonEmperorList":[
        {"MinisterId":4,"SeatId":0,"AddAptitudeStar":[0,2,0,0]},{"MinisterId":5,"SeatId":3}]}})"));
    EXPECT_TRUE(line.checkDragonEmperorIsOpen());
    EXPECT_TRUE(same(ministerCfgMod().getMinisterShowStarCfg(4), "[1,3,1,1]"));
    // The second attribute has 1 star of its own and 2 added; 3 stars have the ratio 2, which
    // doubles 238 but not the 30. Without the added stars the ratio is 1 again, as the end of the
    // test shows.
    EXPECT_EQ(power(), 2 * 238 + 30);
    // Minister 4 is on SeatId 0 and is not found by this lookup; 5 on SeatId 3 is.
    EXPECT_FALSE(line.getDragonEmperorListData(4));
    EXPECT_TRUE(line.getDragonEmperorListData(5));
    login();
    EXPECT_FALSE(line.checkDragonEmperorOpenStatus());
    EXPECT_FALSE(line.getSingleDragonEmperorData(4));
    EXPECT_EQ(power(), 238 + 30);
}

TEST_F(DragonEmperorModTest, ADragonEmperorStandsBeforeHisOwnPicture) {
    // Background 20 has no limit, while 23 is tied to minister 42. His record names no background,
    // so the choice depends on whether the list of dragon emperors has him.
    setTable("TcItemMinisterBackground", R"([{"ItemId":20,"BackgroundType":1,"MinisterLimit":[]},
        {"ItemId":23,"BackgroundType":3,"MinisterLimit":[42]}])");
    login(Value::parse(R"({"TbMinister":[{"Id":42}],"DragonEmperorData":{"DragonEmperorList":[{"MinisterId":42}]}})"));
    EXPECT_EQ(ministerCfgMod().getMinisterBgId(42), 23);
    EXPECT_TRUE(ministerCfgMod().getMinisterBackgroundUnlockStatus(23));
    login(Value::parse(R"({"TbMinister":[{"Id":42}]})"));
    EXPECT_EQ(ministerCfgMod().getMinisterBgId(42), 20);
    EXPECT_FALSE(ministerCfgMod().getMinisterBackgroundUnlockStatus(23));
}

TEST_F(DragonEmperorModTest, TheServersMarkStaysUntilItIsWorkedOutAnew) {
    DragonEmperorMod& line = dragonEmperorMod();
    Heard heard{"ui_update_dragon_emperor_btn_point"};
    login(Value::parse(R"({"DragonEmperorRed":{"ShowRed":true}})"));
    EXPECT_EQ(heard.take().size(), 1u);
    EXPECT_TRUE(line.getDragonEmperorRedPoint());
    // Working the mark out anew drops what the server said. No other mark is set at this point, so
    // the result is false.
    line.renewDragonEmperorRedPoint();
    EXPECT_FALSE(line.getDragonEmperorRedPoint());
    // Marks can be nested by minister, and a single true among them is enough.
    line.updateDragonEmperorRedData(Value::parse(R"({"LegendTaskRed":{"4":false,"5":true}})"));
    EXPECT_TRUE(line.getDragonEmperorRedPoint());
    login();
    EXPECT_FALSE(line.getDragonEmperorRedPoint());
    // The synchronisation brings the same field as the login and must be handled in the same way,
    // after the login before it has cleared the mark.
    updateTaskMod().compulsorySyncGameData(10052);
    answer(10052, Value::parse(R"({"Stat":0,"DragonEmperorRed":{"ShowRed":true}})"));
    EXPECT_TRUE(line.getDragonEmperorRedPoint());
}

TEST_F(DragonEmperorModTest, EmptyRankingsCanBeWorshipped) {
    DragonEmperorMod& line = dragonEmperorMod();
    login();
    // Both rankings are there but name nobody, which allows the worship. One Rid in either is
    // enough to forbid it, until the flag WorshipAble is set and decides instead.
    line.updateDragonEmperorRoleData(Value::parse(R"({"1":{},"2":{}})"), "RankDataDict");
    EXPECT_TRUE(line.getDragonEmperorWorshipAble());
    line.updateDragonEmperorRoleData(Value::parse(R"({"1":{},"2":{"Rid":7}})"), "RankDataDict");
    EXPECT_FALSE(line.getDragonEmperorWorshipAble());
    line.updateDragonEmperorRoleData(true, "WorshipAble");
    EXPECT_TRUE(line.getDragonEmperorWorshipAble());
}

TEST_F(DragonEmperorModTest, AFlagCountsForItsDay) {
    const DragonEmperorMod& line = dragonEmperorMod();
    login();
    // True means that the flag has not been set today. The call without a name asks for a flag of
    // its own and is not touched by "tip".
    EXPECT_TRUE(line.checkTodayLocalData("tip"));
    line.setTodayLocalData(true, "tip");
    EXPECT_FALSE(line.checkTodayLocalData("tip"));
    EXPECT_TRUE(line.checkTodayLocalData());
    // Midnight already belongs to the new day, so the flag has run out at its first second.
    setNow("2026-05-02 00:00:00");
    EXPECT_TRUE(line.checkTodayLocalData("tip"));
}

TEST_F(DragonEmperorModTest, RowsAreFoundAndOrdered) {
    // Item 2 of type 50 stands in both rows of minister 5 and leads to him. Item 9 of type 3 is a
    // second need and must not be taken for the one that identifies a minister.
    setTable("TcDragonEmperorStrengthen", R"([{"MinisterId":4,"Lv":0,"NeedItem":[[50,1,10],[3,9,1]]},
        {"MinisterId":5,"Lv":0,"NeedItem":[[50,2,10]]},{"MinisterId":5,"Lv":1,"NeedItem":[[50,2,20]]}])");
    setTable("TcDragonEmperorLegendSection", R"([{"MinisterId":4,"SectionId":2},{"MinisterId":4,"SectionId":1}])");
    setTable("TcDragonEmperorSpecialRecruitAchieve", R"([{"MinisterId":42},{"MinisterId":42},{"MinisterId":43}])");
    setTable("TcDragonEmperorSkillLv", R"([{"MinisterId":4,"SkillId":8,"Lv":1},{"MinisterId":5,"SkillId":8},
        {"MinisterId":4,"SkillId":8,"Lv":2}])");
    DragonEmperorMod& line = dragonEmperorMod();
    login();
    EXPECT_EQ(line.getMinisterIdWithItem(50, 2), 5);
    EXPECT_FALSE(line.getMinisterIdWithItem(3, 9)) << "not what recruits";
    // The table has section 2 first, so finding it in second place, counted from 1, shows the
    // sorting. A section without a row gives an empty list.
    EXPECT_EQ(line.getTcDragonEmperorLegendSection(4)[2]["SectionId"], 2);
    EXPECT_TRUE(same(line.getTcDragonEmperorLegendSection(4, 3), "[]"));
    // 42 has two rows but is listed once, and 43 comes before him.
    EXPECT_TRUE(same(line.getSpecialRecruitMinisters(), "[43,42]"));
    // Asked twice because a grouping that is kept between calls could take in the same rows again
    // and give 4. The row of minister 5 has the same skill number and must stay out.
    for (int again = 0; again < 2; ++again) EXPECT_EQ(line.getSortDragonEmperorSkillCfg(4)[8].size(), 2);
}
