/*
 * Checks how fights are built from table rows, how an Assault writes its course into the battle
 * record, and how passed levels, awards and new consorts are marked for the player. The battle
 * tests set the activity data first, then call handleBuildData, and only then read a building or
 * start an Assault. The others log in, let HaremFightMod send a request and answer it with new
 * rows, from which the red marks and branch lists follow.
 */
#include "modules/family/haremFight/HaremFightMod.h"

#include "ClientTest.h"
#include "modules/family/harem/HaremMod.h"
#include "modules/family/haremFight/Assault.h"
#include "modules/family/haremFight/HaremBattleMod.h"
#include "modules/player/item/ItemMod.h"

using HaremFightModTest = ClientTest;

TEST_F(HaremFightModTest, ABuildingsFloorsAreMannedFromTheLevelsRows) {
    login();
    setTable("TcHaremFightNpc", R"([
        {"ConcubineId": 4, "LevelId": 1, "EnemyBuildingId": 2, "EnemyFloorId": 1, "Probability": 30, "EnemyNpc": [[9, 1]]},
        {"ConcubineId": 4, "LevelId": 1, "EnemyBuildingId": 2, "EnemyFloorId": 1, "Probability": 40, "EnemyNpc": [[11, 500], [12, 300]]},
        {"ConcubineId": 4, "LevelId": 1, "EnemyBuildingId": 3, "EnemyFloorId": 1, "Probability": 50, "EnemyNpc": [[13, 800]]},
        {"ConcubineId": 4, "LevelId": 2, "EnemyBuildingId": 9, "EnemyFloorId": 1, "Probability": 60, "EnemyNpc": [[14, 7]]}])");
    HaremBattleMod& battle = haremBattleMod();
    // No levelId is given, and the rows of level 1 are used: maxBuildingId is 3 and not the 9 of
    // level 2.
    battle.setActivityData({{"concubineId", 4}, {"concubineHp", 90}});
    battle.handleBuildData();
    battle.getBuildingFightData();
    battle.setActivityData({{"buildingId", 2}}, true);
    battle.getBuildingFightData();
    // Two rows share floor 1 of building 2. Both weights, 30 and 40, stay in the list, but only
    // the crew of the later row mans the floor. The health of 90 outlasts the replaced activity
    // data, while concubineId is gone from it.
    EXPECT_TRUE(same(battle.getActivityData(), R"({"buildingId": 2, "concubineHp": 90, "maxBuildingId": 3,
        "npcIdList": [[11, 12]], "npcHpList": [[500, 300]], "troopProbabilityT": [30, 40],
        "oldStopIndex": 1, "myFloorNum": 1, "stopIndex": 0, "myFloorRandom": 0})"));
    // Every crew of level 1 counts, also the overwritten one: 1 + 500 + 300 + 800 = 1601. The 7 of
    // level 2 stays out.
    EXPECT_EQ(battle.getLevelIdNpcHp(), 1601);
}

TEST_F(HaremFightModTest, TheRecordTellsHowFarSheHasCome) {
    login();
    setTable("TcHaremFightNpc", R"([
        {"ConcubineId": 4, "LevelId": 1, "EnemyBuildingId": 2, "EnemyFloorId": 5, "Probability": 30, "EnemyNpc": [[9, 10]]},
        {"ConcubineId": 4, "LevelId": 1, "EnemyBuildingId": 2, "EnemyFloorId": 7, "Probability": 70, "EnemyNpc": [[8, 20], [7, 20]]},
        {"ConcubineId": 4, "LevelId": 1, "EnemyBuildingId": 6, "EnemyFloorId": 1, "Probability": 0, "EnemyNpc": [[6, 6]]}])");
    haremBattleMod().setActivityData({{"concubineId", 4}}, true);
    haremBattleMod().handleBuildData();
    haremFight::Assault assault;
    EXPECT_EQ(assault.buildings(), 2);
    // That makes 52. Meeting everybody in the first building costs 10 + 40 and leaves 2, too
    // little for the 6 in the last; skipping floor 5 leaves 12, which is enough.
    EXPECT_EQ(assault.climb().health(), 46 + 10 / 2 + 1);
    assault.leapTo(0);
    // Floor 7 is the only one left and fills the bar, so any place on it would hit her next crew:
    // 42 - 40 = 2.
    assault.leapTo(0.5);
    // The record is shared with the module and not a snapshot, so the checks after
    // enterNextBuilding see the new building through the same value.
    const Value record = haremBattleMod().getActivityData();
    EXPECT_EQ(record["concubineHp"], 2);
    EXPECT_EQ(record["myFloorNum"], 7);
    EXPECT_EQ(record["oldStopIndex"], 1);
    EXPECT_EQ(record["stopIndex"], 2);
    // The number lies in floor 7's part of the building's whole 100, from 31 to 100, although
    // floor 5 has already left the bar.
    EXPECT_EQ(record["myFloorRandom"], 66);
    EXPECT_TRUE(assault.enterNextBuilding());
    EXPECT_EQ(assault.climb().health(), 2) << "she carries on with what is left";
    EXPECT_EQ(record["buildingId"], 6);
    EXPECT_EQ(record["stopIndex"], 0);
    EXPECT_FALSE(assault.enterNextBuilding());
}

TEST_F(HaremFightModTest, APassedLevelIsRedUntilItsAwardIsClaimed) {
    login();
    HaremFightMod& fights = haremFightMod();
    haremBattleMod().setActivityData({{"concubineId", 4}, {"levelId", 2}});
    fights.savePassResult();
    // The answer also carries a row of player 8; only rows with the player's own RoleGuid may
    // light a mark.
    const Value sent = agree(21801, R"({"TbHaremFightRole": [{"RoleGuid": 7, "ConcubineId": 4, "PassLevelList": [2]},
        {"RoleGuid": 8, "ConcubineId": 5, "PassLevelList": [1]}]})");
    EXPECT_TRUE(same(sent, R"({"ActionId": 21801, "ConcubineId": 4, "PassLeveId": 2})"));
    EXPECT_TRUE(fights.getAwardRedStatus(4));
    EXPECT_FALSE(fights.getAwardRedStatus(5)) << "another player's";
    fights.getPassAwardList(4, 2);
    agree(21802, R"({"Goods": [[3, 8, 1]],
        "TbHaremFightRole": [{"RoleGuid": 7, "ConcubineId": 4, "PassLevelList": [2], "HadGetAwardList": [2]}]})");
    EXPECT_FALSE(fights.getAwardRedStatus(4));
    EXPECT_EQ(itemMod().getItemNum(3, 8), 1);
}

TEST_F(HaremFightModTest, ANewConsortIsMarkedForThePlayerAloneAlsoAfterARestart) {
    // Each login gets a freshly parsed value, so that no login works on data an earlier one has
    // changed.
    const auto withHer = [] { return Value::parse(R"({"TbConcubine": [{"CfgId": 4}]})"); };
    login(withHer());
    haremMod().addNewConcubine({{"CfgId", 4}});
    setLanguage("en");    // the marks are read from the device again
    // Player 8 comes first to show that a login of someone else neither sees the mark nor wipes it
    // for player 7.
    for (const auto& [player, isNew] : {std::pair{8, false}, {7, true}}) {
        role = player;
        login(withHer());
        EXPECT_EQ(haremFightMod().getAllConcubineRedStatus(), isNew);
    }
}

TEST_F(HaremFightModTest, EachBranchIsAtItsLastCheckpointAlsoWhenTheCampaignIsWon) {
    login(Value::parse(R"({"TbRoleDungeon": {"Progress": 10208}, "TbBranchDungeonRole": {"PassLevelList": [30]}})"));
    setTable("TcDungeonLevel", R"([{"Id": 1, "SceneId": 1, "LevelId": 1}, {"Id": 40, "SceneId": 1, "LevelId": 2}])");
    setTable("TcBranchDungeonNpc", R"([{"Id": 10, "BranchId": 1}, {"Id": 30, "BranchId": 2}, {"Id": 35, "BranchId": 1},
        {"Id": 36, "BranchId": 4}, {"Id": 50, "BranchId": 3}])");
    HaremFightMod& fights = haremFightMod();
    // Branch 1 has the checkpoints 10 and 35 and is listed at the later one. Branch 2 stays listed
    // at 30 although 30 is passed.
    EXPECT_TRUE(same(fights.getPassListOfPlay(), R"([{"Id": 35, "BranchId": 1}, {"Id": 30, "BranchId": 2}])"));
    EXPECT_TRUE(fights.isExitUnPassBranch());

    Heard heard{"entrance_pass_35"};
    haremBattleMod().setActivityData({{"concubineId", 35}});
    fights.branchDungeonSavePassResult();
    agree(11313, R"({"TbBranchDungeonRole": {"PassLevelList": [30, 35], "HadWatchList": [30]}})");
    EXPECT_EQ(heard.take().size(), 1u);
    EXPECT_FALSE(fights.isExitUnPassBranch());
    // The request names what is passed but not yet watched. The first answer adds 35 to
    // HadWatchList, so the second request has nothing left to name.
    for (const char* ids : {"[35]", "[]"}) {
        fights.saveBranchWacthList();
        EXPECT_EQ(
            agree(11314, R"({"TbBranchDungeonRole": {"PassLevelList": [30, 35], "HadWatchList": [30, 35]}})")["Ids"],
            ids);
    }
}
