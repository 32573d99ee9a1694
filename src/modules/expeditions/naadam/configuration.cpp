/*
 * Looks up the festival's NPCs and search pools in the configuration tables, and joins award
 * lists. The tables are fetched through dataMod at each call and nothing is stored here. Lookups
 * that filter take the last matching row, while those through findRecord take the row it finds.
 */
#include "modules/expeditions/naadam/NaadamMod.h"
#include "modules/session/data/DataMod.h"
#include "tools/lists.h"

namespace {
constexpr int firstOtherWarrior = 20;    // rows from here on are not met in the search
constexpr int bossPool = 4;

Value table(const char* name) { return dataMod().getTcData(name); }

// Lists count from 1, so the index equal to the size is the last row.
Value lastOf(const Value& rows) { return rows[rows.size()]; }
}

Value NaadamMod::getNpcCfg(int id, NpcKind kind, bool allWarriors) const {
    switch (kind) {
    // Without allWarriors, an id of 20 or more gives an empty value even if the table has a row
    // for it: 19 is looked up, 20 is not.
    case NpcKind::warrior:
        return allWarriors || id < firstOtherWarrior
                   ? lastOf(filtered(table("TcCrossNaadamWarriorNpc"), {{"NpcId", id}}))
                   : Value();
    case NpcKind::welfare: return lastOf(filtered(table("TcCrossNaadamWelfare"), {{"WelfareId", id}}));
    case NpcKind::boss: return lastOf(filtered(table("TcCrossNaadamBoss"), {{"BossId", id}}));
    }
    return {};
}

Value NaadamMod::getWarriorNpcCfg(int npcId) const {
    return findRecord(table("TcCrossNaadamWarriorNpc"), {{"NpcId", npcId}});
}

Value NaadamMod::getWelfareNpcCfg(int welfareId) const {
    return findRecord(table("TcCrossNaadamWelfare"), {{"WelfareId", welfareId}});
}

Value NaadamMod::getNaadamNpcCfg(int id) const { return findRecord(table("TcNaadamNpcCfg"), {{"Id", id}}); }

Value NaadamMod::getSearchPool(Value position) const {
    // The position is used directly as the table's key and is not matched against PoolId. Without
    // one, the pool in the role record is used.
    return table("TcCrossNaadamSearchPool")[position ? position : getRoleRecord()["SearchPoolId"]];
}

Value NaadamMod::getSearchPoolInfo(int poolId) const {
    // Pool 4 gives the whole boss table, not a single row. Pools below 4 give one row, and higher
    // numbers give an empty value.
    if (poolId == bossPool) return table("TcCrossNaadamBoss");
    return poolId < bossPool ? lastOf(filtered(table("TcCrossNaadamSearchPool"), {{"PoolId", poolId}})) : Value();
}

Value formatAwardList(const Value& lists) { return flattened(lists); }

Value mergeTwoList(const Value& first, const Value& second) {
    Value merged = joined({first});
    // Two awards are the same when their first two entries match, and the third is not added up:
    // {1, 5, 10} joined with {1, 5, 3} and {2, 7, 1} gives {1, 5, 10} and {2, 7, 1}.
    for (Value award : second.items())
        if (!findRecord(merged, {{1, award[1]}, {2, award[2]}})) merged.push(award);
    return merged;
}
