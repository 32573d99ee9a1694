#include "ClientTest.h"
#include "modules/expeditions/crossCeladon/CeladonAffairMod.h"
#include "modules/expeditions/crossCeladon/CrossCeladonMod.h"
#include "modules/expeditions/crossFight/CrossFightAchievementMod.h"
#include "modules/expeditions/crossFight/CrossFightBattleMod.h"
#include "modules/expeditions/crossPatrol/CrossPatrolLineUpMod.h"
#include "modules/expeditions/crossPatrol/CrossPatrolRateMod.h"
#include "modules/expeditions/crossTower/CrossTowerMod.h"
#include "modules/expeditions/crossTower/TowerAffairMod.h"
#include "modules/expeditions/island/IslandGridMod.h"

using LateRepliesTest = ClientTest;

TEST_F(LateRepliesTest, WhatWasAskedForInTheLastEventStaysOutOfTheNext) {
    struct Case {
        int action;
        const char* block;
        std::function<void()> ask;
        std::function<void(Value)> sync;
        std::function<Value()> record;
    };
    const auto syncPatrol = [](const Value& next) { crossPatrolMod().syncPatrolData(next); };
    const auto patroller = [] { return crossPatrolMod().getRoleData(); };
    const Case cases[] = {
        {20813, "CrossTowerActivity", [] { towerAffairMod().openCrossTowerChest("x"); },
            [](const Value& next) { crossTowerMod().syncCrossTowerData(next); }, [] { return crossTowerMod().role(); }},
        {20508, "CrossCeladonActivity", [] { celadonAffairMod().markPveNpc("x"); },
            [](const Value& next) { crossCeladonMod().syncCrossCeladonData(next); },
            [] { return crossCeladonMod().role(); }},
        {20607, "CrossFightActivity", [] { crossFightBattleMod().gotoTeamBattleScene({}); },
            [](const Value& next) { crossFightMod().syncCrossFightData(next, true); },
            [] { return crossFightMod().getRoleData(); }},
        {20623, "CrossFightActivity", [] { crossFightAchievementMod().requestAchieve({}); },
            [](const Value& next) { crossFightMod().syncCrossFightData(next, true); },
            [] { return crossFightMod().getRoleData(); }},
        {19307, "CrossIslandActivity", [] { islandGridMod().searchTenTimeIslandGird({}, {}); },
            [](const Value& next) { islandMod().syncIslandData(next); },
            [] { return islandMod().getIslandRoleData(); }},
        {22705, "CrossPatrolActivity", [] { crossPatrolLineUpMod().getCrossPatrolPvpData({}); }, syncPatrol, patroller},
        {22717, "CrossPatrolActivity", [] { crossPatrolRateMod().requestGetAppraiseAward(1, {}); }, syncPatrol,
            patroller}};
    for (const auto& [action, block, ask, sync, record] : cases) {
        login({{block, {{"ActivityId", 31}, {"FightId", 5}}}});
        for (const bool isLate : {false, true}) {
            ask();
            if (isLate) sync({{"ActivityId", 32}, {"FightId", 6}});
            agree(action, R"({"Rank":9,"FightRole":{"Rank":9}})");
            EXPECT_EQ(record()["Rank"], isLate ? Value() : Value(9)) << action;
        }
    }
}
