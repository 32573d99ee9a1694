/*
 * Works out who can fight for the spots from three sources: the player's own ministers, the
 * `MinisterList` and `GroupData` of the role record, and the choices and `DispatchedMinister` of
 * the pvp record. One status per minister combines them, and the group queries rest on that
 * status. The catalogue lists are sorted copies, and the requests at the end fetch the pvp data or
 * send the two choices.
 */
#include "modules/expeditions/crossPatrol/CrossPatrolLineUpMod.h"

#include "enum/CROSS_PATROL.h"
#include "modules/ministers/minister/MinisterCfgMod.h"
#include "modules/ministers/minister/MinisterMod.h"
#include "value/lists.h"

#include <algorithm>
#include <tuple>

using namespace CROSS_PATROL::PVP_SELECT_FUNC_MINISTER_STATUS;

namespace {
// Leaves out entries without an id and those that the catalogue does not show. The sort keys are
// negative to put the greatest first, by rarity, then stars, then id: rarity 3 with 10 stars
// stands before rarity 3 with 8, and both before rarity 2 with 20.
Value inCatalogueOrder(const Value& ministers, const char* id) {
    const Value listed = Value::table();
    for (const Value& minister : ministers.items()) {
        if (!minister[id] || !ministerCfgMod().getShowSpecialMinister(minister[id])) continue;
        // A copy, because the two added fields must not end up in the configuration row or the
        // event's record.
        const Value cfg = ministerCfgMod().getTcMinister(minister[id]), entry = minister.copy();
        double stars = 0;
        for (const Value& star : cfg["AptitudeStar"].items()) stars += star.number();
        entry.merge({{"Rarity", cfg["Rarity"]}, {"TotalStar", saturated(stars)}});
        listed.push(entry);
    }
    sortBy(listed, [id](const Value& entry) {
        return std::tuple(-entry["Rarity"].integer(), -entry["TotalStar"].integer(), -entry[id].integer());
    });
    return listed;
}
}

int CrossPatrolLineUpMod::getCrossPatrolPvpMainShow() const {
    using namespace CROSS_PATROL::PVP_SHOW_INDEX;
    // The later choice is asked first: once a minister is chosen, the group no longer decides the
    // step.
    if (getCrossPatrolChooseMinister()) return MAP_SCENE;
    return getCrossPatrolChooseGroup() ? SELECT_MINISTER_SCENE : SELECT_GROUP_SCENE;
}

bool CrossPatrolLineUpMod::getCrossPatrolHaveMinisterFlag(const Value& ministerId) const {
    return bool(ministerMod().getMinisterInfo(ministerId));
}

Value CrossPatrolLineUpMod::getCrossPatrolInSysTemMinisterData(const Value& ministerId) const {
    return findRecord(role()["MinisterList"], {{"MinisterId", ministerId}});
}

bool CrossPatrolLineUpMod::getCrossPatrolDispatchedMinisterFlag(const Value& ministerId) const {
    return containsId(pvp()["DispatchedMinister"], ministerId);
}

// The order of the tests matters: a minister counts as dispatched only if the player has him and
// the event has taken him. One who stands in `DispatchedMinister` but not in `MinisterList` is
// NOT_IN_SYSTEM.
int CrossPatrolLineUpMod::getCrossPatrolGetMinisterStatus(const Value& ministerId) const {
    if (!getCrossPatrolHaveMinisterFlag(ministerId)) return NOT_MINISTER;
    if (!getCrossPatrolInSysTemMinisterData(ministerId)) return NOT_IN_SYSTEM;
    return getCrossPatrolDispatchedMinisterFlag(ministerId) ? DISPATCH : NORMAL;
}

Value CrossPatrolLineUpMod::getCrossPatrolSubGroupData(const Value& groupId) const {
    // An unknown group gives an empty table, so that callers can loop over the result without a
    // test.
    return tableOr(role()["GroupData"][(groupId ? groupId : getCrossPatrolChooseGroup()).integer()]);
}

// One NORMAL minister is enough. An empty or unknown group gives false.
bool CrossPatrolLineUpMod::getCrossPatrolGroupChooseFlag(const Value& groupId) const {
    for (const Value& ministerId : getCrossPatrolSubGroupData(groupId).items())
        if (getCrossPatrolGetMinisterStatus(ministerId) == NORMAL) return true;
    return false;
}

Value CrossPatrolLineUpMod::getCrossPatrolSortGroupMinister(const Value& groupId) const {
    constexpr int absent = 3;    // from the event or from the court: they stand together
    const Value entries = Value::table();
    for (const Value& ministerId : getCrossPatrolSubGroupData(groupId).items())
        if (ministerCfgMod().getShowSpecialMinister(ministerId))
            entries.push({{"ministerId", ministerId},
                {"sortId", std::min(getCrossPatrolGetMinisterStatus(ministerId), absent)}});
    sortBy(entries,
        [](const Value& entry) { return std::pair(entry["sortId"].integer(), -entry["ministerId"].integer()); });
    return entries;
}

Value CrossPatrolLineUpMod::getSortMinisterList() const {
    return inCatalogueOrder(crossPatrol::getCrossPatrolCfg("TcMinister"), "Id");
}

Value CrossPatrolLineUpMod::getMyMinisterList() const { return inCatalogueOrder(role()["MinisterList"], "MinisterId"); }

void CrossPatrolLineUpMod::getCrossPatrolPvpData(Reply done) {
    sendAndTake(22705, {}, [done](const Value& reply) {
        // Kept under a key of its own, which a later reply with a new `PvpCoin` leaves alone, and
        // set before `done` so that the caller can read it.
        pvp().set("oldPvpCoin", pvp()["PvpCoin"]);
        done(reply);
    });
}

void CrossPatrolLineUpMod::getCrossPatrolPvpSelectGroupData(const Value& groupId, Reply done) {
    sendAndTake(22706, {{"GroupId", groupId}}, done);
}

void CrossPatrolLineUpMod::getCrossPatrolPvpSelectMinisterData(const Value& ministerId, Reply done) {
    sendAndTake(22707, {{"MinisterId", ministerId}}, done);
}
