/*
 * Keeps the enemy rows of the prepared level in troops and the state of the running fight in
 * record. The choice has to be in record first, because a consort's or a checkpoint's rows are
 * filtered by it. Sums, buildings and floors are then worked out from troops, and
 * getBuildingFightData finally copies one building's crews into record and resets the progress
 * through it.
 */
#include "modules/family/haremFight/HaremBattleMod.h"

#include "configs/CfgManager.h"
#include "modules/session/data/DataMod.h"
#include "value/lists.h"

namespace {
Value tutorialTroops() { return cfgManager()["newBieGuideHaremFightEnvset"]; }

Value speakerOf(const Value& troops, const Value& buildingId, const Value& floorId) {
    return findRecord(troops, {{"EnemyBuildingId", buildingId}, {"EnemyFloorId", floorId}})["SpeakLinesNpcId"];
}

std::int64_t healthOf(const Value& row) {
    std::int64_t sum = 0;
    // An enemy is a small list: its id at 1, its health at 2.
    for (const Value& enemy : row["EnemyNpc"].items()) sum += enemy[2].integer();
    return sum;
}

Value columnOf(const Value& enemies, int column) {
    const Value values = Value::table();
    for (const Value& enemy : enemies.items()) values.push(enemy[column]);
    return values;
}
}

void HaremBattleMod::setActivityData(const Value& changes, bool reset) {
    // This leaves lastHp alone, so a health seen before the reset can still be taken up by
    // getBuildingFightData.
    if (reset) record = Value::table();
    record.merge(changes);
}

void HaremBattleMod::updateSpecValueTo(const Value& changes) {
    // Other keys are dropped, so a progress report cannot change which level or building is
    // chosen.
    record.merge(picked(changes, {"concubineHp", "npcIdList", "npcHpList", "oldStopIndex", "troopProbabilityT",
                                     "myFloorNum", "stopIndex", "myFloorRandom", "maxBuildingId"}));
}

Value HaremBattleMod::consortTroops() const {
    return filtered(dataMod().getTcData("TcHaremFightNpc"),
        {{"ConcubineId", chosen("concubineId")}, {"LevelId", chosen("levelId")}});
}

Value HaremBattleMod::checkpointTroops() const {
    return filtered(dataMod().getTcData("TcBranchDungeonNpc"), {{"Id", chosen("concubineId")}});
}

void HaremBattleMod::handleBuildData() { troops = consortTroops(); }

void HaremBattleMod::handleBuildCfgData() {
    troops = checkpointTroops();
    // The last row decides the type for the whole level.
    record.set("levelType", troops[troops.size()]["BuildingType"].integer(1));
}

void HaremBattleMod::initNewBieGuideBuildData() { troops = tutorialTroops(); }

std::int64_t HaremBattleMod::getLevelIdNpcHp() const {
    std::int64_t sum = 0;
    for (const Value& row : troops.items()) sum += healthOf(row);
    return sum;
}

std::int64_t HaremBattleMod::topFloorsHp() const {
    std::int64_t sum = 0;
    for (const Value& id : buildingsOfLevel().items()) {
        const Value rows = floorsOfBuilding(id);
        sortBy(rows, [](const Value& row) { return row["EnemyFloorId"].integer(); });
        // After the ascending sort the last row is the highest floor. Floors with 10, 20 and 30
        // health add 30 here but 60 to getLevelIdNpcHp; healthFor(30, 60) makes 46 of that.
        sum += healthOf(rows[rows.size()]);
    }
    return sum;
}

Value HaremBattleMod::buildingsOfLevel() const {
    const Value ids = Value::table();
    for (const Value& row : troops.items())
        if (!containsId(ids, row["EnemyBuildingId"])) ids.push(row["EnemyBuildingId"].integer());
    sortBy(ids, [](const Value& id) { return id.integer(); });
    return ids;
}

Value HaremBattleMod::floorsOfBuilding(const Value& buildingId) const {
    return filtered(troops, {{"EnemyBuildingId", buildingId}});
}

Value HaremBattleMod::getBuildData() const {
    const Value ids = Value::table(), health = Value::table(), chances = Value::table();
    for (const Value& row : floorsOfBuilding(chosen("buildingId")).items()) {
        // Chances are listed by row, crews by floor id. If the table has floor 2 before floor 1,
        // the first chance belongs to floor 2.
        chances.push(row["Probability"]);
        ids.set(row["EnemyFloorId"].integer(), columnOf(row["EnemyNpc"], 1));
        health.set(row["EnemyFloorId"].integer(), columnOf(row["EnemyNpc"], 2));
    }
    return {{"npcIdList", ids}, {"npcHpList", health}, {"troopProbabilityT", chances}};
}

void HaremBattleMod::getBuildingFightData() {
    // Her health carries over from building to building; if the record has none, the last one
    // known is used.
    if (const Value health = record["concubineHp"]) lastHp = health;
    std::int64_t lastBuilding = 1;
    for (const Value& row : troops.items()) lastBuilding = std::max(lastBuilding, row["EnemyBuildingId"].integer());
    record.merge(getBuildData());
    record.merge({{"concubineHp", lastHp}, {"maxBuildingId", lastBuilding}, {"oldStopIndex", 1}, {"myFloorNum", 1},
        {"stopIndex", 0}, {"myFloorRandom", 0}});
}

Value HaremBattleMod::getSpeakLinesNpcId(const Value& buildingId, const Value& floorId) const {
    // Looks in the table by the current choice, not in troops, so it doesn't depend on which level
    // was prepared.
    return speakerOf(consortTroops(), buildingId, floorId);
}

Value HaremBattleMod::getDungeonSpeakLinesNpcId(const Value& buildingId, const Value& floorId) const {
    return speakerOf(checkpointTroops(), buildingId, floorId);
}

Value HaremBattleMod::getNewGuideSpeakLinesNpcId(const Value& buildingId, const Value& floorId) const {
    return speakerOf(tutorialTroops(), buildingId, floorId);
}
