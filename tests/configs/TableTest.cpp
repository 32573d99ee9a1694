/*
 * Checks how names and server settings written in a table turn into values, and where guards
 * stand. resolveNames() changes a table in place. The tests give it small tables or go through the
 * manager, whose constants depend on ConfigEnvSet, so that table has to be set before they are
 * first read.
 */
#include "configs/table.h"
#include "ClientTest.h"
#include "configs/CfgManager.h"
#include "configs/GuardPositions.h"

namespace {
using TableTest = ClientTest;
}

TEST_F(TableTest, NamesStandForWhatIsDecidedElsewhere) {
    setTable("ConfigEnvSet", R"({"Limit": 0})");
    // A setting of 0 counts as set and beats the default of 7. One with neither value nor default
    // takes the entry around it along, so "1" vanishes while "2" stays. A plain null is kept.
    const struct {
        const char *written, *read;
    } cases[] = {
        {R"(["ITEMTYPE.GAME_GOLD", "DUNGEON.ROLETYPE.ARCHER", "assets/a.png", "1.5", " "])",
            R"([203, 2, "assets/a.png", "1.5", " "])"},
        {R"({"SCENE.GARDEN": {"ITEMTYPE.SILVER": 1}})", R"({"14": {"200": 1}})"},
        {R"(["HALF_W", "HALF_W-120", "SCREEN_H+10", "HALF_H+5"])", "[568, 448, 650, 325]"},
        {R"([{"env": "Limit", "default": 7}, {"env": "Other", "default": 7}])", "[0, 7]"},
        {R"({"1": [4, {"env": "Other"}], "2": [4, 5]})", R"({"2": [4, 5]})"},
        {"[1, null, 3]", "[1, null, 3]"},
    };
    for (const auto& [written, read] : cases) {
        Value table = Value::parse(written);
        resolveNames(table);
        EXPECT_TRUE(same(table, read)) << written;
    }
}

TEST_F(TableTest, TwoLevelsAreTheServersWhenTheConstantsAreFirstRead) {
    setTable("ConfigEnvSet", R"({"DestinyOpenRoleLvLimit": 12, "FriendApplyTimeLimit": 9})");
    const Value envset = cfgManager()["envset"];
    setTable("ConfigEnvSet", "{}");
    // The settings are empty by now, yet 12 and 9 remain: the constants keep what they were first
    // read with.
    EXPECT_TRUE(same(cfgManager()["envset"]["SCENE_UNLOCK_CONDITION"]["17"], "[4, 12]"));
    EXPECT_TRUE(same(envset["OTHER_UNLOCK_CONDITION"]["4"], "[4, 9]"));
}

TEST_F(TableTest, WithoutTheServersLevelASceneStaysLocked) {
    setTable("ConfigEnvSet", "{}");
    EXPECT_TRUE(cfgManager()["envset"]["SCENE_UNLOCK_CONDITION"]["17"].isNone());
    // Unlike the scene, this entry has a default of 7 to fall back on.
    EXPECT_TRUE(same(cfgManager()["envset"]["OTHER_UNLOCK_CONDITION"]["4"], "[4, 7]"));
}

TEST_F(TableTest, AGuardStandsWhereTheMinisterOrTheCostumeHasIt) {
    setTable("TcCostume", R"([{"CostumeId": 7, "CfgId": 100}, {"CostumeId": 8, "CfgId": 999}])");
    // The test sets no positions itself, so these numbers must follow the position tables when
    // those change.
    EXPECT_EQ(guardPositions().ofMinister(100)[1][2]["x"], -100);
    EXPECT_EQ(guardPositions().withCostume("-2")[1][1]["x"], -35);
    // Costume 7 belongs to a minister who has positions, but those are not lent to the costume. 9
    // is not in the table at all.
    for (int costume : {7, 8, 9}) EXPECT_TRUE(guardPositions().ofCostume(costume).isNone()) << costume;
    EXPECT_TRUE(guardPositions().ofMinister(999).isNone());
}
