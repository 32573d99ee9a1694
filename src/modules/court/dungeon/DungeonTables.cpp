/*
 * Reads the campaign tables by scene, level, point or enemy, and fills in for some ids that the
 * tables do not have. It keeps no state, so each call looks the rows up again. Point ids are split
 * by PointId, and the scene and level found that way lead to the level rows and their awards.
 */
#include "modules/court/dungeon/DungeonTables.h"

#include "configs/CfgManager.h"
#include "modules/court/dungeon/PointId.h"
#include "modules/session/data/DataMod.h"
#include "value/lists.h"

#include <algorithm>

namespace {
// The position in this list is the soldier's number less 1, so the order must stay in step with
// SOLDIERS_WORDS.
constexpr struct {
    int icon, number;
} soldierKinds[] = {{2, 14}, {3, 13}, {5, 15}, {1, 16}, {4, 18}, {6, 17}, {8, 22}, {7, 24}};

// The words come in pairs. Soldier 3 takes words 5 and 6 and the third kind, icon 5 and number 15.
// `which` must be from 1 to 8, which getNpcCfg sees to.
Value soldier(std::int64_t which) {
    const Value words = cfgManager().contents("DUNGEON")["SOLDIERS_WORDS"];
    const auto [icon, number] = soldierKinds[which - 1];
    const Value name = words[2 * which - 1];
    const Value npc = Value::list({name, icon, number, words[2 * which]});
    npc.merge({{"Name", name}, {"IconId", icon}});
    return npc;
}

std::string sceneLabel(std::int64_t scene) {
    const Value scenes = dataMod().getTcData("TcDungeonScene");
    // Past the end the last row gives both number and name: with 200 scenes, scene 201 is labelled
    // "200." and that row's name, while PointName.sceneNumber stays 201.
    const Value row = scenes[std::min<std::int64_t>(scene, scenes.size())];
    return row["Id"].text() + "." + row["Name"].text();
}
}

Value DungeonTables::getCurDungeonSceneCfg(const Value& scene) const {
    return dataMod().getTcData("TcDungeonScene")[scene];
}

Value DungeonTables::getDungeonLevelCfg(const Value& scene) const {
    return filtered(dataMod().getTcData("TcDungeonLevel"), {{"SceneId", scene}});
}

Value DungeonTables::getLevelCfg(const Value& scene, const Value& level) const {
    return findRecord(dataMod().getTcData("TcDungeonLevel"), {{"SceneId", scene}, {"LevelId", level}});
}

DungeonPoint DungeonTables::getPointCfg(const Value& pointId) const {
    const Value row = dataMod().getTcData("TcDungeonPoint")[pointId];
    // The row is read by position, so these four must follow the column order of TcDungeonPoint.
    return {row[1], row[2], row[3], row[4].integer()};
}

// Only scene and level are used, so each point of a level leads to the same award.
Value DungeonTables::getFinalPointAward(const Value& pointId) const {
    const auto [scene, level, point] = PointId::of(pointId);
    return tableOr(getLevelCfg(scene, level)["Awards"]);
}

DungeonTables::PointName DungeonTables::getSceneNameAndLevelId(const Value& pointId) const {
    const PointId point = PointId::of(pointId);
    const std::int64_t scene = std::max<std::int64_t>(point.scene, 1);
    const bool isBegun = pointId.integer() != 0;
    return {sceneLabel(scene), isBegun ? point.level : dataMod().getTcData("TcDungeonLevel")[1]["LevelId"].integer(),
        scene};
}

// For 30205 the next scene is 4. If a scene has no level rows, the level falls back to 1.
DungeonTables::PointName DungeonTables::getNestSceneName(const Value& pointId) const {
    const std::int64_t next = std::max<std::int64_t>(PointId::of(pointId).scene, 1) + 1;
    return {sceneLabel(next), getDungeonLevelCfg(next)[1]["LevelId"].integer(1), next};
}

Value DungeonTables::getBossCfg(const Value& bossId) const {
    return findRecord(dataMod().getTcData("TcDungeonBoss"), {{"Id", bossId}});
}

Value DungeonTables::getNpcCfg(const Value& npcId, const Value& bossId) const {
    const std::int64_t which = npcId.integer();
    // Soldier numbers are tried first, so a boss is found only if its IconId lies outside 1 to 8.
    if (which >= 1 && which <= std::ssize(soldierKinds)) return soldier(which);
    const Value boss = findRecord(dataMod().getTcData("TcDungeonBoss"), {{"Id", bossId}, {"IconId", npcId}});
    return boss ? boss : soldier(1);
}

Value DungeonTables::getBuffCfg(const Value& buffId) const { return cfgManager()["dungeonBuffs"][buffId]; }
