/*
 * Finds out which medals are earned and what their buffs add up to. Nothing earned is stored: each
 * call compares the medal table with the dungeon progress, so the result changes as soon as the
 * progress does. Only the screens' notes on medals are saved, in the local archive.
 */
#include "modules/court/medal/MedalMod.h"

#include "modules/court/dungeon/DungeonMod.h"
#include "modules/court/dungeon/PointId.h"
#include "modules/session/archive/ArchiveMod.h"
#include "modules/session/data/DataMod.h"
#include "value/lists.h"

namespace {
// This creates missing tables on the way, so it serves for writing; `getMedalStatus` reads by
// plain lookup instead.
Value statuses() { return archiveMod().getLocalData().make("medalLocalCfg").make("medalStatus"); }

PointId lastPassed() { return PointId::of(dungeonMod().getCurDungeonProgress()); }

Value noBuffs(const char* field) {
    constexpr int first = 7, last = 10;    // the buffs of the four attributes
    // Every attribute gets its row at 0, so the result has four rows even without a medal, and
    // `addBuff` has a row to add to.
    const Value sums = Value::table();
    for (int type = first; type <= last; ++type) sums.push({{"BuffType", type}, {field, 0}});
    return sums;
}

void addBuff(const Value& sums, const Value& buff, const char* field) {
    const Value sum = findRecord(sums, {{"BuffType", buff["BuffType"]}});
    // Buffs of other types have no row here and are passed over. One buff may carry both a flat
    // value and a percentage, and each is added to its own sums.
    if (sum && buff[field]) sum.add(field, buff[field]);
}
}

void MedalMod::saveMedalStatus(const Value& medal, const Value& status) {
    statuses().set(medal, status);
    archiveMod().save();
}

void MedalMod::initMedalStatus(const Value& medal) { statuses().set(medal, false); }

Value MedalMod::getMedalStatus(const Value& medal) const {
    return archiveMod().getLocalData()["medalLocalCfg"]["medalStatus"][medal];
}

Value MedalMod::getMedalCfg(const Value& medalId) const {
    const Value medals = dataMod().getTcData("TcMedalList"), row = findRecord(medals, {{"Id", medalId}});
    return row ? row : medals;
}

Value MedalMod::getCurSceneMedalCfg(const Value& scene) const {
    return filtered(getMedalCfg(), {{"SceneId", scene ? scene : dungeonMod().getCurDungeonSceneId()}});
}

// Medals at levels 5, 12 and 20 give 5, 7 and 8. This needs the scene's rows in rising order of
// level.
std::vector<std::int64_t> MedalMod::getLevelCountBySceneId(const Value& scene) const {
    std::vector<std::int64_t> counts;
    std::int64_t before = 0;
    for (const Value& medal : getCurSceneMedalCfg(scene).items()) {
        const std::int64_t level = medal["LevelId"].integer();
        counts.push_back(level - before);
        before = level;
    }
    return counts;
}

std::array<Value, 3> MedalMod::countMedalNum() const {
    const std::array earned{Value::table(), Value::table(), Value::table()};
    const PointId passed = lastPassed();
    for (const Value& medal : getMedalCfg().items()) {
        // The medal of the very level that was passed last counts as earned.
        if (PointId{medal["SceneId"].integer(), medal["LevelId"].integer()} > passed) continue;
        const std::int64_t type = medal["MedalType"].integer();
        // Types 1 and 2 go to places 0 and 1, and type 3 or an unknown one to place 2.
        earned[type == 1 || type == 2 ? type - 1 : 2].push(medal);
    }
    return earned;
}

// Two earned medals that give 10 and 15 to attribute 7 make one flat row of 25.
std::pair<Value, Value> MedalMod::getMulMedalAdd() const {
    const Value flat = noBuffs("AddValue"), percent = noBuffs("AddPercent");
    for (const Value& medals : countMedalNum())
        for (const Value& medal : medals.items())
            for (const Value& buff : medal["RoleBuff"].items()) {
                addBuff(flat, buff, "AddValue");
                addBuff(percent, buff, "AddPercent");
            }
    return {flat, percent};
}

Value MedalMod::curFightUnlockMedal() const {
    const PointId passed = lastPassed();
    // Both scene and level must match, so a level without a medal gives nothing, not the medal
    // before it.
    return findRecord(getMedalCfg(), {{"SceneId", passed.scene}, {"LevelId", passed.level}});
}
