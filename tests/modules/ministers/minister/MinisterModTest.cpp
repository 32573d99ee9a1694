/*
 * Drives the minister module through a test login and checks what it keeps about the player's
 * ministers. A test fills the static tables it needs, logs in with role data written as JSON,
 * calls ministerMod() and compares the getters or the raw role data with the expected value.
 * Duplicates, empty values and ids that are not on the roster are fed in on purpose. Two tests log
 * in again, also as role 8, to tell what outlives a login from what belongs to one player.
 */
#include "modules/ministers/minister/MinisterMod.h"
#include "ClientTest.h"
#include "configs/CfgManager.h"
#include "modules/player/role/RoleMod.h"
#include "modules/session/archive/ArchiveMod.h"
#include "modules/session/data/DataMod.h"

namespace {
class MinisterModTest : public ClientTest {
protected:
    static std::string idsOf(const Value& list) {
        std::string ids;
        for (Value minister : list.items()) ids += minister["Id"].text() + " ";
        return ids;
    }
    void loginWith(const char* ministers) { login({{"TbMinister", Value::parse(ministers)}}); }
};
}

TEST_F(MinisterModTest, TheStrongestMinisterIsFirst) {
    loginWith(R"([{"Id":12,"FightPower":5},{"Id":3,"FightPower":9},{"Id":4,"FightPower":5}])");
    // Power 9 puts 3 first. Ministers 4 and 12 tie at 5, and the id decides: the lower first here,
    // the higher first in the next call.
    EXPECT_EQ(idsOf(ministerMod().getMinisterList()), "3 4 12 ");
    EXPECT_EQ(idsOf(ministerMod().getMinisterListLargerIdComesFirst()), "3 12 4 ");
    // The role data shows the order of the latest getter, because both sort the stored list
    // itself; swapping the two calls above would change this result.
    EXPECT_EQ(idsOf(dataMod().getRoleData("TbMinister")), "3 12 4 ") << "there is only one roster";
    // 4 climbs from 5 to 99 and overtakes 3 at 9. The unknown 77 must not enter the roster.
    ministerMod().updateMinisterPowerWithList(
        Value::parse(R"({"MinisterPower":[{"CfgId":4,"FightPower":99},{"CfgId":77,"FightPower":1}]})"));
    EXPECT_TRUE(same(ministerMod().getAllMinistersId(), "[4,3,12]"));
}

TEST_F(MinisterModTest, ANewMinisterJoinsOnce) {
    setTable("TcMinister", R"([{"Id":3,"Rarity":5},{"Id":4,"Rarity":6}])");
    setTable("TcMinisterGroup", R"([{"MinisterId":4,"GroupId":2}])");
    login();
    Heard heard{"minister_add_new"};
    const char* joining = R"({"Id":4,"Attribute":[{"Base":10,"Buff":2},{"Base":5}],
        "TbMinisterGroup":{"GroupId":2,"HasMinisters":[4],"StrengthenLv":{"4":7}}})";
    ministerMod().addNewMinister(Value::parse(joining));
    // Neither the repeated record nor the empty one may count: one event, and a power of 10 + 2 +
    // 5 = 17 where a second count would make 34.
    ministerMod().addNewMinister(Value::parse(joining));
    ministerMod().addNewMinister({});
    EXPECT_EQ(heard.take().size(), 1u);
    EXPECT_EQ(roleMod().getIndicators("Comprehensive"), 17);
    EXPECT_TRUE(same(dataMod().getRoleData("TbMinister"),
        R"([{"Id":4,"NewFlag":true,"Attribute":[{"Base":10,"Buff":2},{"Base":5}]}])"));
    EXPECT_TRUE(ministerMod().judgeIfHaveMinister(4, 2));
    EXPECT_EQ(ministerMod().getStrengthenWithMinisterId(4), 7);
    EXPECT_EQ(ministerMod().getGivenRarityMinistersNum(6), 1);
    ministerMod().addNewMinister(Value::parse(R"({"Id":3,"TbMinisterGroup":{"GroupId":5,"HasMinisters":[3]}})"));
    EXPECT_TRUE(ministerMod().judgeIfHaveMinister(3, 5)) << "the table does not know his group";
}

TEST_F(MinisterModTest, PointsChangeForMinistersOfThePlayerOnly) {
    loginWith(R"([{"Id":3,"Exploit":5,"GrowPoint":[1,2,3,4]},{"Id":4}])");
    // 3 starts with points, 4 with none, and 77 is not a minister of this player. A missing
    // Exploit counts as 0, so 4 ends with 2, while a missing GrowPoint list is not created.
    for (int id : {3, 4, 77}) {
        ministerMod().addMinisterExploit(id, 2);
        ministerMod().updateMinisterSkillPoint(id, 8);
        ministerMod().addMinisterGrowPoint(id, Value::list({1, 0, 0, 1}));
        ministerMod().lockMinisterDrillStatus(id);
    }
    EXPECT_TRUE(same(ministerMod().getMinisterInfo(3),
        R"({"Id":3,"Exploit":7,"SkillPoint":8,"GrowPoint":[2,2,3,5],"Status":1,"CurrentCostume":{}})"));
    EXPECT_TRUE(same(
        ministerMod().getMinisterInfo("4"), R"({"Id":4,"Exploit":2,"SkillPoint":8,"Status":1,"CurrentCostume":{}})"));
    EXPECT_TRUE(ministerMod().checkMinisterInFight(3));
    ministerMod().releaseMinisterDrillStatus(3);
    EXPECT_FALSE(ministerMod().checkMinisterInFight(3));
    EXPECT_FALSE(ministerMod().checkMinisterInFight(77));
}

TEST_F(MinisterModTest, AGroupIsMadeWithItsFirstStrengthening) {
    setTable("TcMinisterGroup", R"([{"MinisterId":4,"GroupId":2}])");
    login();
    EXPECT_EQ(ministerMod().getStrengthenWithMinisterId(4), 0);
    EXPECT_FALSE(ministerMod().judgeIfHaveMinister(4, 2));
    ministerMod().nAddStrengthenMinister(4, 2, 3);
    ministerMod().nAddStrengthenMinister(4, 2, 3);
    // Two additions of 3 make 6, in a group record that login() did not bring and that is keyed by
    // the id as text.
    EXPECT_TRUE(same(dataMod().getRoleData("TbMinisterGroupData"), R"({"2":{"GroupId":2,"StrengthenLv":{"4":6}}})"));
    EXPECT_EQ(ministerMod().getStrengthenWithMinisterId(5), 0);
}

TEST_F(MinisterModTest, AListIsShownAsThisPlayerLeftIt) {
    login();
    ministerMod().saveMinsiterListSortType({});
    EXPECT_FALSE(archiveMod().getLocalData()["ministerUiSaveCfg"]);
    ministerMod().saveMinsiterListSortType(3);
    // Modules are unloaded between the logins, so the 3 has to come back from what was saved.
    registry::unload();
    login();
    EXPECT_EQ(ministerMod().getMinisterListSortType(), 3);
    EXPECT_FALSE(ministerMod().getMinsiterListShowType());
    role = 8;
    login();
    EXPECT_FALSE(ministerMod().getMinisterListSortType());
}

TEST_F(MinisterModTest, FamousMinistersAreKnownUntilAnotherPlayerComes) {
    login(Value::parse(R"({"FamousMinisterActivity":[1,9]})"));
    ministerMod().setTbFamousMinisterActivity(Value::parse(R"([{"GroupId":1,"ActivityId":50},
        {"GroupId":1,"ActivityId":51,"ConfigData":[[30,{"Cost":5}],[31,{"Cost":6}]]}])"));
    // An empty update leaves the known activities in place, and so does the next login of the same
    // player.
    ministerMod().setTbFamousMinisterActivity({});
    login();
    // Both entries are in group 1: the plain field comes from the first, 50, while a lookup by
    // minister finds 51, whose ConfigData lists 30 and 31.
    EXPECT_EQ(ministerMod().getFamousMinisterActivityData("ActivityId", 1), 50);
    EXPECT_EQ(ministerMod().famousMinisterNeedConfig(31, 1)["Cost"], 6);
    EXPECT_TRUE(same(ministerMod().famousMinisterNeedConfig(32, 1), "{}"));
    EXPECT_EQ(ministerMod().getFamousActivityIdWithMinisterId(30), 51);
    role = 8;
    login();
    EXPECT_FALSE(ministerMod().getFamousActivityIdWithMinisterId(30));
}

TEST_F(MinisterModTest, FeaturesAskForTheBestOfTheRoster) {
    setTable("TcMinister", R"([{"Id":12,"Rarity":5},{"Id":15,"Rarity":5},{"Id":16,"Rarity":4},{"Id":100,"Rarity":9}])");
    setTable("TcMinisterGroup", R"([{"MinisterId":15,"GroupId":1}])");
    EXPECT_EQ(ministerMod().getTaskMinisterId(60), 1);
    EXPECT_EQ(ministerMod().getMaxAttributeMinisterId(), (std::pair<Value, std::int64_t>(0, 0)));
    loginWith(R"([{"Id":100,"Lv":90,"Rank":7,"FightPower":9,"Attribute":[{"Base":99}]},
        {"Id":15,"Lv":60,"Rank":2,"FightPower":8,"HasFirstAward":0,"Attribute":[{"Base":5}]},
        {"Id":12,"Lv":59,"DestinyLv":4,"FightPower":7,"HasFirstAward":0,"Attribute":[{"Base":5}]},
        {"Id":16,"Lv":3,"FightPower":6,"HasFirstAward":0}])");
    EXPECT_EQ(ministerMod().getMaxAttributeMinisterId(), (std::pair<Value, std::int64_t>(15, 5)))
        << "of equals the higher id, and never the prince";
    EXPECT_EQ(ministerMod().getNoGetAwardMinisterId(), 15);
    // The level must be below the argument: 12 at 59 qualifies for 60 and 15 at 60 does not.
    // Nobody is below 3, so the second call falls back to 1.
    EXPECT_EQ(ministerMod().getTaskMinisterId(60), 12);
    EXPECT_EQ(ministerMod().getTaskMinisterId(3), 1);
    // Here the bound is included and 100 counts too: levels 90 and 60 reach 60.
    EXPECT_EQ(ministerMod().getMinisterReachLevelNum(60), 2);
    EXPECT_TRUE(ministerMod().checkMinisterReachLevel(90));
    EXPECT_FALSE(ministerMod().checkMinisterReachLevel(91));
    EXPECT_EQ(ministerMod().getMinisterMaxRank(), 7);
    EXPECT_EQ(ministerMod().getMinisterMaxDestinyLv(), 4);
    EXPECT_EQ(ministerMod().getMinisterTotalFightPower(), 30);
    EXPECT_EQ(ministerMod().getEmperorMinisterNum(), 1);
}

TEST_F(MinisterModTest, AMansionIsAsHighAsAllItsHouses) {
    login(Value::parse(R"({"TbMinisterBuilding":[{"BuildingId":70,"MinisterCfgId":5}],
        "TbMinisterHouse":[{"BuildingId":70,"Lv":3},{"BuildingId":71,"Lv":9},{"BuildingId":70,"Lv":4}]})"));
    // Building 70 belongs to minister 5, and its houses give 3 + 4 = 7; the 9 of building 71 stays
    // out.
    EXPECT_EQ(ministerMod().getMinisterBuildingTotalLv(5), 7);
    EXPECT_EQ(ministerMod().getMinisterBuildingTotalLv(6), 0);
}

TEST_F(MinisterModTest, RankListsAskTheServer) {
    login();
    int answers = 0;
    const auto count = [&](const Value&) { ++answers; };
    ministerMod().askServerMinisterRankData(11700, {{"Page", 2}}, count);
    EXPECT_EQ(answer(11700, {{"Stat", 0}})["Page"], 2);
    ministerMod().askServerMinisterRankData(11700, {{"Page", 3}}, count);
    // A Stat other than 0 shows Info as a toast and does not reach the callback, so the count
    // stays at 1.
    answer(11700, {{"Stat", 4}, {"Info", "closed"}});
    EXPECT_EQ(answers, 1);
    EXPECT_EQ(toasts().back(), "closed");
}
