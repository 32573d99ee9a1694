/*
 * Checks how one stored number, the campaign progress, yields the point to fight, its scene and
 * level, the unlocks and the enemies left. The fixture swaps in a small campaign and logs in with
 * a chosen progress, and the tests then question the module through a const reference. Ids are
 * read by place: 10201 is scene 1, level 2, point 1.
 */
#include "modules/court/dungeon/DungeonMod.h"
#include "ClientTest.h"
#include "configs/CfgManager.h"
#include "modules/ministers/minister/MinisterCfgMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/player/unlock/UnlockMod.h"
#include "runtime/Switches.h"

namespace {
// Two scenes of two levels. Their points follow each other, and so do three of later versions.
class DungeonModTest : public ClientTest {
protected:
    // In a point row the second value is the following point and the fourth its enemy soldiers.
    // The 0 after 20201 ends the campaign. PointNum has to agree with the ids, as 3 does with
    // 10101 to 10103.
    DungeonModTest() {
        setTable("TcDungeonScene", R"([{"Id":1,"Name":"Border"},{"Id":2,"Name":"Marches"}])");
        setTable("TcDungeonLevel", R"([{"Id":1,"SceneId":1,"LevelId":1,"PointNum":3,"UnitSoldier":5},
            {"Id":2,"SceneId":1,"LevelId":2,"PointNum":1,"UnitSoldier":0,"Awards":[[3,9,1]]},
            {"Id":3,"SceneId":2,"LevelId":1,"PointNum":1},{"Id":4,"SceneId":2,"LevelId":2,"PointNum":1}])");
        setTable("TcDungeonPoint", R"({"10101":[1,10102,[],100],"10102":[1,10103,[],200],"10103":[1,10201,[],400],
            "10201":[1,20101,[],5],"20101":[1,20201,[],5],"20201":[1,0,[],5],
            "1650601":[1,1660101],"1660101":[1,1660102],"1800601":[1,1810101]})");
    }
    // Progress is the last point won, not the one being fought, and 0 means none. EnemyArmyNum is
    // what is left of the army at the point to fight.
    void stand(std::int64_t progress, std::int64_t enemies = 0) {
        login({{"TbRoleDungeon", {{"Progress", progress}, {"EnemyArmyNum", enemies}}}});
    }
    const DungeonMod& campaign = dungeonMod();
};
}

TEST_F(DungeonModTest, TheCampaignGoesOnPointByPointToItsEnd) {
    struct Case {
        int progress, point, scene, level;
        bool isFinished;
    };
    // Scene and level come from the point to fight, so 1660101 gives scene 166 without a scene
    // row. At the end 20201 stays the current point, but the level reads 3, one past the last of
    // scene 2.
    for (const auto& [progress, point, scene, level, isFinished] : {Case{0, 10101, 1, 1, false},
             Case{10103, 10201, 1, 2, false}, Case{10201, 20101, 2, 1, false}, Case{20201, 20201, 2, 3, true},
             Case{1650601, 1660101, 166, 1, false}, Case{1800601, 1810101, 181, 1, false}}) {
        stand(progress);
        EXPECT_EQ(campaign.getCurDungeonPointId(), std::pair(std::int64_t(point), isFinished)) << progress;
        EXPECT_EQ(campaign.getCurDungeonSceneId(), scene) << progress;
        EXPECT_EQ(campaign.getCurDungeonLevelId(), level) << progress;
    }
    cfgManager()["versionUnlock"].merge(Value::parse(R"({"900013":false,"900014":false})"));
    for (const int last : {1650601, 1800601}) {
        stand(last);
        EXPECT_EQ(campaign.getCurDungeonPointId(), std::pair(std::int64_t(last), true)) << "of an earlier version";
    }
}

TEST_F(DungeonModTest, ProgressOpensMinistersAndSystems) {
    setTable("TcMinister", R"([{"Id":1},{"Id":2,"UnlockCond":{"DungeonProgress":10103}},
        {"Id":3,"UnlockCond":{"DungeonProgress":20201}}])");
    cfgManager()["envset"].set("SCENE_UNLOCK_CONDITION", Value::parse(R"({"9":[3,10201]})"));
    // Ministers and systems read different points. At 10102 the point to fight is already 10103,
    // yet minister 2 stays locked until 10103 is won. Scene 9 needs 10201 and opens at progress
    // 10103, with 10201 still to be fought.
    stand(10102);
    EXPECT_FALSE(ministerCfgMod().ministerLockCondition(2));
    EXPECT_FALSE(unlockMod().getSceneUnlockState("9").first);
    EXPECT_EQ(campaign.getNextUnlockMinisterInfo()->row["Id"], 2);
    stand(10103);
    EXPECT_TRUE(ministerCfgMod().ministerLockCondition(2));
    EXPECT_TRUE(unlockMod().getSceneUnlockState("9").first) << "the point to fight counts";
    EXPECT_EQ(campaign.getUnlockMinisterCfg()["Id"], 2);
    stand(10201);
    EXPECT_EQ(campaign.getNextUnlockMinisterInfo()->scene, 2);
    EXPECT_EQ(campaign.getNextUnlockMinisterInfo()->row["Id"], 3);
}

TEST_F(DungeonModTest, PointsHavePlacesInScenesAndLevels) {
    stand(10201);
    EXPECT_EQ(campaign.getSceneNameAndLevelId(0).scene, "1.Border");
    const auto beyond = campaign.getSceneNameAndLevelId(50301);
    EXPECT_EQ(beyond.scene, "2.Marches");
    EXPECT_EQ(beyond.sceneNumber, 5);
    EXPECT_EQ(beyond.level, 3);
    EXPECT_EQ(campaign.getNestSceneName(10101).scene, "2.Marches");
    EXPECT_EQ(campaign.getPointIdNum(10201), std::pair(2, 3));
    EXPECT_EQ(campaign.getPointIdNum(50301).first, 0);
    EXPECT_TRUE(same(campaign.getFinalPointAward(10201), "[[3,9,1]]"));
    EXPECT_TRUE(campaign.getIsBossLevel(campaign.getLevelCfg(1, 2)));
}

TEST_F(DungeonModTest, EnemiesAreCountedToTheEndOfTheLevel) {
    const Value level = campaign.getLevelCfg(1, 1), sameOfNext = campaign.getLevelCfg(2, 1);
    stand(0);
    EXPECT_TRUE(campaign.judgeFistStatus());
    EXPECT_EQ(campaign.getCurLevelEnemySoliders(level), "700");
    // The point to fight is 10102 with 50 of its 200 soldiers left, so the level still holds 50 +
    // 400 = 450. The 0 for scene 2 shows that a level is matched by scene as well as by LevelId.
    stand(10101, 50);
    EXPECT_FALSE(campaign.judgeFistStatus());
    EXPECT_EQ(campaign.getArmyNum(), 50);
    EXPECT_EQ(campaign.getCurLevelEnemySoliders(level), "450") << "a part of this point's army has fallen";
    EXPECT_EQ(campaign.getLevelRemainPointNum(level), 2);
    EXPECT_EQ(campaign.getLevelRemainPointNum(sameOfNext), 0);
}

TEST_F(DungeonModTest, FiguresStandForSoldiers) {
    login();
    // Any soldiers at all give at least 5 figures. Above that the numbers fit one per full 100000
    // plus 4: 200000 gives 2 + 4 = 6 and 2500000 gives 25 + 4 = 29.
    for (const auto& [soldiers, figures] :
        {std::pair{0, 0}, {1, 5}, {100000, 5}, {100001, 5}, {199999, 5}, {200000, 6}, {2500000, 29}, {2500001, 30}}) {
        roleMod().updateResource("Soldiers", soldiers);
        EXPECT_EQ(campaign.calSelfSoliderNum(), figures) << soldiers;
    }
}

TEST_F(DungeonModTest, AreasRestAfterAFight) {
    const auto cooldown = [this](const char* buffs) {
        login({{"TbRoleDungeon", {{"UnlockBuffList", Value::parse(buffs)}}}});
        return campaign.getFightCd();
    };
    EXPECT_EQ(cooldown("[7]"), 5);
    EXPECT_EQ(cooldown("[9001]"), 3);
    EXPECT_EQ(cooldown("[9001,9001]"), 2);

    dungeonMod().noteFight(3, false);
    setNow("2026-05-01 12:00:07");
    dungeonMod().noteFight(1, true);
    // Rests are in milliseconds, and area n sits at index n - 1. Area 3 was fought seven seconds
    // earlier, so 5000 - 7000 = -2000. Area 2 was not fought and reads -1.
    const auto areas = campaign.getAreaCds();
    ASSERT_EQ(areas.size(), 3u);
    EXPECT_EQ(areas[0].rest, 5000);
    EXPECT_TRUE(areas[0].isWon);
    EXPECT_EQ(areas[1].rest, -1);
    EXPECT_EQ(areas[2].rest, -2000);
    role = 8;
    login();
    EXPECT_TRUE(campaign.getAreaCds().empty()) << "another player";
}

TEST_F(DungeonModTest, AnUnknownOpponentIsTheFirstSoldier) {
    setTable("TcDungeonBoss", R"([{"Id":4,"IconId":9,"Name":"Khan"}])");
    EXPECT_EQ(campaign.getNpcCfg(9, 4)["Name"], "Khan");
    EXPECT_EQ(campaign.getNpcCfg(9, 5)["IconId"], 2);
    EXPECT_EQ(campaign.getNpcCfg(4, 4)["Name"], "Recruit");
}

TEST_F(DungeonModTest, TheStoryIsReadAgainAsFarAsItWasTold) {
    // The loaded stories are cleared first because merge() adds to them. Point 20201 is missing
    // from the result, since at progress 20101 it is still to be fought.
    cfgManager()["polts"].clear();
    cfgManager()["polts"].merge(Value::parse(R"({"20101":[],"10201":[],"10101":[],"20201":[]})"));
    stand(20101);
    const Value scenes = campaign.getPoltsSceneLevelList();
    EXPECT_EQ(scenes[1]["levelList"].size(), 2);
    EXPECT_TRUE(same(scenes[2], R"({"sceneId":2,"levelList":[{"levelId":1,"pointId":"20101"}]})"));
    switches().i18n.set("SHOW_POLT_REVIEW_BTN", true);
    EXPECT_EQ(campaign.getPolts(), cfgManager()["polts_en"]);
}
