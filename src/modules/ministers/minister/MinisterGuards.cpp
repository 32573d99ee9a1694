/*
 * Looks up what the guard tables say and combines it with the levels in the ministers' records. A
 * guard has one row for each level, so most questions come down to finding a row by guard and
 * level, or to comparing several rows of one guard. The player's side is GuardList, a map from
 * guard id to level in each minister's record.
 */
#include "enum/SHOW_CLASS_TYPE.h"
#include "modules/ministers/minister/MinisterCfgMod.h"
#include "modules/ministers/minister/MinisterMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/session/data/DataMod.h"
#include "value/lists.h"

#include <algorithm>

namespace {
constexpr double ratioOfOne = 0.008;    // the table's value that counts as 1

// The rows keep the order of the table, and getMaxGuardStarShow relies on the highest level being
// last.
Value levelsOf(const Value& guardId) {
    return filtered(dataMod().getTcData("TcMinisterGuard"), {{"GuardId", guardId.integer()}});
}
}

Value MinisterGuards::getTcMinisterGuard(const Value& level, const Value& guardId) const {
    return findRecord(
        dataMod().getTcData("TcMinisterGuard"), {{"GuardId", guardId.integer()}, {"GuardLv", level.integer()}});
}

Value MinisterGuards::getGuardCfgById(const Value& guardItemId) const {
    return findRecord(dataMod().getTcData("TcItemGuard"), {{"ItemId", guardItemId}});
}

bool MinisterGuards::checkGuardCanSee(const Value& guardId) const {
    const Value seen = roleMod().getCanSeeByClassCfg(SHOW_CLASS_TYPE::GUARD);
    return containsId(seen["AllCanSee"], guardId) || containsId(seen["OnlyOwnerCanSee"], guardId);
}

std::int64_t MinisterGuards::getMaxGuardStarShow(const Value& guardId) const {
    const Value levels = levelsOf(guardId);
    // Lists count from 1, so the size is the index of the last row. A guard without rows is shown
    // with 1 star.
    return levels[levels.size()]["GuardStarShow"].integer(1);
}

// An ordinary guard has at most 2 stars at level 2; one with 3 or more there is special.
bool MinisterGuards::isSpecialGuard(const Value& guardId) const {
    return getTcMinisterGuard(2, guardId)["GuardStarShow"].integer() > 2;
}

std::int64_t MinisterGuards::getGuardAptitudeAdd(std::int64_t level, const Value& guardId) const {
    const Value below = getTcMinisterGuard(level - 1, guardId), row = getTcMinisterGuard(level, guardId);
    // AddAptitude is a running total, so a level's own share is the difference to the row below:
    // 50 at level 3 and 30 at level 2 give 20. Level 1 has no row below and counts in full. Past
    // the last level the row below stands in for the missing one, and the result is 0.
    return (row ? row : below)["AddAptitude"].integer() - below["AddAptitude"].integer();
}

Value MinisterGuards::getMinisterGuardRatio(int attributeType, const Value& level, const Value& guardId) const {
    const Value row = getTcMinisterGuard(level, guardId);
    if (!row) return {};
    // The first row with a positive ratio for the attribute marks the level that unlocks it. If
    // that is level 4, level 3 gives none, and level 4 with a ratio of 0.016 gives 2. An attribute
    // that never has a ratio also gives none.
    for (Value unlocking : levelsOf(guardId).items())
        if (unlocking["RatioList"][attributeType].number() > 0)
            return unlocking["GuardLv"].integer() <= level.integer()
                       ? Value(row["RatioList"][attributeType].number() / ratioOfOne)
                       : Value();
    return {};
}

Value MinisterGuards::getGuardLv(const Value& ministerId) const {
    return getGuardLv(ministerId, ministerMod().getMinisterInfo(ministerId)["AdornGuardId"]);
}

Value MinisterGuards::getGuardLv(const Value& ministerId, const Value& guardId) const {
    // A guard id of 0 means that no guard is chosen.
    if (guardId.integer() == 0 || !ministerCfgMod().getTcMinister(ministerId)) return {};
    return ministerMod().getMinisterInfo(ministerId)["GuardList"][guardId.text()];
}

std::int64_t MinisterGuards::getAllGuardLv(const Value& ministerId) const {
    std::int64_t stars = 0;
    for (auto [guard, level] : ministerMod().getMinisterInfo(ministerId)["GuardList"].fields())
        stars += getTcMinisterGuard(level, guard)["GuardStarShow"].integer();
    return stars;
}

std::int64_t MinisterGuards::getAllMinisterGuardMaxLv(const Value& guardId) const {
    std::int64_t highest = 0;
    for (Value minister : ministerMod().getRoster().items())
        highest = std::max(highest, getGuardLv(minister["Id"], guardId).integer());
    return highest;
}
