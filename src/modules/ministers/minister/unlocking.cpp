/*
 * Finds the ministers that the player doesn't have yet and compares the dungeon progress with what
 * their configuration rows demand for unlocking.
 */
#include "modules/court/dungeon/DungeonMod.h"
#include "modules/ministers/minister/MinisterCfgMod.h"
#include "modules/ministers/minister/MinisterMod.h"
#include "modules/session/data/DataMod.h"
#include "runtime/Switches.h"

namespace {
constexpr int ofSomeEditions = 99;    // a minister

Value neededProgress(const Value& ministerId) {
    return ministerCfgMod().getTcMinister(ministerId)["UnlockCond"]["DungeonProgress"];
}
}

bool MinisterCfgMod::getShowSpecialMinister(const Value& ministerId) const {
    return ministerId != ofSomeEditions || bool(switches().i18n["ACADEMY_NOT_UNLOCK_SHOW_99"]);
}

Value MinisterCfgMod::getUnlockMinisterList(bool onlyReady) const {
    Value rows = Value::table();
    for (Value row : dataMod().getTcData("TcMinister").items()) {
        const Value id = row["Id"];
        // Readiness is checked just when onlyReady asks for it; otherwise ministers still out of
        // reach are listed too.
        const bool isWanted = getShowSpecialMinister(id) && (!onlyReady || checkMinisterCanUnlock(id));
        if (isWanted && !ministerMod().getMinisterInfo(id)) rows.push(row);
    }
    return rows;
}

// Reaching the point exactly is enough. As ids are compared as numbers, the scene weighs first:
// 30001 is beyond 20009.
bool MinisterCfgMod::ministerLockCondition(const Value& ministerId) const {
    return dungeonMod().getCurDungeonProgress().integer() >= neededProgress(ministerId).integer();
}

// The current scene comes first, then the needed one: point 120034 gives scene 12.
std::pair<int, int> MinisterCfgMod::turnMinisterLockConditionData(const Value& ministerId) const {
    // A point's id is the scene followed by four digits.
    return {dungeonMod().getCurDungeonSceneId(), int(neededProgress(ministerId).integer() / 10000)};
}
