// What the screens read of a battle: health, buffs and talents.
#include "modules/expeditions/crossFight/CrossFightBattleMod.h"
#include "modules/ministers/minister/MinisterTalentMod.h"
#include "tools/quotient.h"
#include "value/lists.h"

namespace {
constexpr int countedBuff = 1;

Value buffRows() { return CrossFightMod::getCrossFightTcCfg("TcCrossBuff"); }

Value buffRowsOfTier(const Value& tier) {
    const Value rows = Value::table();
    for (const Value& row : buffRows().items())
        if (isSameId(row["Ext"]["MatchType"], tier)) rows.push(row);
    return rows;
}

// Without ids everything is kept. The loop runs over the original, so clearing entries of the copy
// cannot disturb it.
Value onlyOf(const Value& byMinister, const Value& ids) {
    const Value kept = tableOr(byMinister.copy());
    if (!ids) return kept;
    for (const auto& [id, multiplier] : byMinister.fields())
        if (!containsId(ids, id)) kept.set(id, {});
    return kept;
}
}

// Kind 2 is the outcome of the whole battle, kind 1 that of one team, read from the same second
// element that the count of wins uses.
Value CrossFightBattleMod::getCrossFightBattleResult(int kind, int team, const Value& reply) {
    return kind == 2 ? reply["BattleStatus"] : kind == 1 ? reply["TeamBattleResult"][team][2] : Value();
}

// An NPC's entry has its id and the health that is left in other places than a minister's.
Value CrossFightBattleMod::getCrossFightBattleBloorData(bool atStart, Member member, bool withId) const {
    const Value entry = fight()[member.isDefender ? "BattleDefTeam" : "BattleAtkTeam"][member.team][member.slot];
    const bool isNpc = member.isDefender && activity()["IsNpc"] == 1 && (atStart || !fight()["ActtackStatus"]);
    const double full = entry[2].number(), left = atStart ? full : entry[isNpc ? 4 : 10].number();
    // A missing entry counts as 1 here, so the share is not a division by zero.
    const double whole = entry[2].number(1);
    const Value id = atStart && !withId ? Value() : Value(entry[isNpc ? 3 : 9].integer());
    return Value::list({full, quotient(left, whole), id, left});
}

Value CrossFightBattleMod::getCrossFightBuff() const {
    const Value buffs = Value::table();
    for (const int side : {1, 2})
        for (const auto& [id, count] : fight()[side == 1 ? "RoleBuffDict" : "EnemyRoleBuffDict"].fields())
            buffs.push({{"showType", side}, {"itemId", id.integer()}, {"count", count}});
    return buffs;
}

// Without a buffId the type is ignored and the first row of the player's tier is returned.
Value CrossFightBattleMod::getBuffCfg(const Value& buffType, const Value& buffId) const {
    if (!buffId) return buffRowsOfTier(role()["MatchType"])[1];
    return findRecord(buffRows(), {{"BuffType", buffType.integer()}, {"BuffId", buffId.integer()}});
}

// Two values, by buff type. Type 1 adds up count times AddValue: 2 buffs of 5 and 1 of 10 give 20.
// Another type held takes the CostScore of the tier's last row, whatever its count, and stays 0 if
// the tier has no rows.
Value CrossFightBattleMod::getCrossFightBuffNum() const {
    const Value values = Value::list({0, 0}), ofTier = buffRowsOfTier(role()["MatchType"]);
    for (const auto& [type, held] : role()["PvPRoleBuff"].fields()) {
        if (type == countedBuff)
            for (const auto& [id, count] : held.fields())
                values.add(countedBuff, count.number() * getBuffCfg(type, id)["AddValue"].number());
        else if (const Value cost = ofTier[ofTier.size()]["Ext"]["CostScore"]) values.set(type, cost);
    }
    return values;
}

// Both talent tables are narrowed to the same ministers, so a talent of one outside the given set
// adds nothing.
StarBonus CrossFightBattleMod::getCrossFightMinisterAddNum(const Value& ministerId, const Value& among) const {
    return StarBonus::of(ministerId, onlyOf(role()["SelfTalentBuff"], among), onlyOf(role()["TeamTalentBuff"], among));
}
