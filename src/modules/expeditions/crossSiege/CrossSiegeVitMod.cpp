/*
 * Works out how much vitality each minister has, and handles buying more of it. Vitality returns
 * with time, so it is computed from `VitBaseTime` whenever it is asked for, not counted up in a
 * store. Replies from fights and purchases go through `takeVitality` into the deployed minister's
 * entry; today's list holds copies, which `updateTodayVitInfoWithMinisterId` replaces.
 */
#include "modules/expeditions/crossSiege/CrossSiegeVitMod.h"

#include "modules/expeditions/crossSiege/CrossSiegeDeployMod.h"
#include "modules/timed/lateReplies.h"
#include "modules/timed/tableRows.h"
#include "tools/time.h"

#include <algorithm>
#include <cmath>

namespace {
// The reply to a purchase names the money that is left differently from the resources, so
// `GameGold` becomes `Golds` and `Silver` becomes `Silvers`.
const ResourcesLeft ofRations(15736, [](const Value& reply) -> Value {
    return {{"Golds", reply["GameGold"]}, {"Silvers", reply["Silver"]}};
});

// Lets callers pass either an entry or a minister's id; an id is looked up among the deployed
// ministers.
Value entryOf(const Value& entryOrId) {
    return entryOrId.isTable() ? entryOrId : crossSiegeDeployMod().getSiegeMinisterInfo(entryOrId);
}
}

std::int64_t CrossSiegeVitMod::getMinisterPowerNumLimit() const {
    return dataMod().getEnvCfg("CrossSiegeMinisterMaxVit").integer(3);
}

std::int64_t CrossSiegeVitMod::getMinisterRemainCD() const {
    return dataMod().getEnvCfg("CrossSiegeMinisterCoolDown").integer(3600);
}

Value CrossSiegeVitMod::getCrossSiegeMinisterVitCfgList() const { return configTable("TcCrossSiegeMinisterVitCfg"); }

Value CrossSiegeVitMod::getMinisterVitCfgWithIndex(const Value& id) const {
    return findRecord(getCrossSiegeMinisterVitCfgList(), {{"Id", id}});
}

// `VitBaseTime` is the moment at which vitality counts as 0. With a limit of 3 and 3600 seconds a
// point, it is full 10800 seconds later.
std::int64_t CrossSiegeVitMod::fullAt(const Value& entry) const {
    return dateToSec(entry["VitBaseTime"]) +
           saturated(double(getMinisterPowerNumLimit()) * double(getMinisterRemainCD()));
}

// Counts back from the moment of being full. With limit 3 and 3600 seconds a point, 4000 seconds
// after the base time 6800 are left; that is 1.89 points, rounded up to 2 missing, so 1 is there.
std::int64_t CrossSiegeVitMod::getSiegeMinisterPowerNum(const Value& entryOrId) const {
    const Value entry = entryOf(entryOrId);
    if (!entry) return 0;
    const std::int64_t full = getMinisterPowerNumLimit(), each = getMinisterRemainCD();
    // A stored value at or above the limit is returned as it is, so a surplus is not cut down to
    // the limit.
    if (entry["Vit"].integer() >= full) return entry["Vit"].integer();
    const std::int64_t left = fullAt(entry) - dataMod().getNowTime();
    // The check of `each` also keeps the division below from dividing by zero.
    if (left <= 0 || each <= 0) return full;
    // A base time still ahead of now would give a negative number, hence the floor of 0.
    return std::max<std::int64_t>(full - saturated(std::ceil(double(left) / double(each))), 0);
}

// Returns a moment, not a number of seconds to wait. With 1 of 3 points two are missing, so it is
// one cooldown before the full time: 7200 seconds after the base time, when the second point
// comes. At full vitality it is the full time itself.
std::int64_t CrossSiegeVitMod::getSiegeMinisterNextVitSec(const Value& entryOrId) const {
    const std::int64_t missing = getMinisterPowerNumLimit() - getSiegeMinisterPowerNum(entryOrId);
    return fullAt(entryOf(entryOrId)) -
           saturated(double(std::max<std::int64_t>(missing - 1, 0)) * double(getMinisterRemainCD()));
}

// Changes the deployed minister's entry in place and returns it, or none if the minister is not
// deployed.
Value CrossSiegeVitMod::takeVitality(const Value& attacker) const {
    const Value entry = crossSiegeDeployMod().getSiegeMinisterInfo(attacker["MinisterId"]);
    if (entry) entry.merge(picked(attacker, {"VitBaseTime", "Vit"}));
    return entry;
}

bool CrossSiegeVitMod::canAnyoneFight() const {
    for (const Value& entry : getTodayVitList().items())
        if (getSiegeMinisterPowerNum(entry) > 0) return true;
    return false;
}

void CrossSiegeVitMod::updateTodayVitList(const Value& list) const {
    if (list) stores().today->vitality = tableOr(list);
}

// Position 0 means that the minister is not in today's list, and none is added. The copy keeps
// later changes to the deployed entry out of the list.
void CrossSiegeVitMod::updateTodayVitInfoWithMinisterId(const Value& ministerId, const Value& entry) const {
    if (const int position = positionOf(stores().today->vitality, {{"MinisterId", ministerId}}))
        stores().today->vitality.set(position, entry.copy());
}

// There is one record for each pair of minister and item. `BuyNum` is overwritten, not added up: a
// stored 1 followed by a sent 2 gives 2.
void CrossSiegeVitMod::addMinisterBuyVitRecord(const Value& record) const {
    if (!record.isTable()) return;
    const Value known =
        findRecord(stores().buyRecords, {{"MinisterId", record["MinisterId"]}, {"ItemId", record["ItemId"]}});
    if (known) known.merge(picked(record, {"BuyNum"}));
    else stores().buyRecords.push(record);
}

std::int64_t CrossSiegeVitMod::getCrossSiegeMinisterVitBuyNum(const Value& ministerId, const Value& itemId) const {
    // A pair that was never bought has no record and counts as 0.
    return findRecord(stores().buyRecords, {{"MinisterId", ministerId}, {"ItemId", itemId}})["BuyNum"].integer();
}

void CrossSiegeVitMod::buyMinisterVit(const Value& ministerId, const Value& itemId, const Value& costItem, Reply done) {
    send(15736, {{"MinisterId", ministerId}, {"ItemId", itemId}}, [this, costItem, done](const Value& reply) {
        addMinisterBuyVitRecord(reply["CrossSiegeBuyRecord"]);
        receive(reply["AwardList"]);
        takeVitality(reply["AtkMinister"]);
        // `costItem` is positional, with the type first and the id second; the reply gives only
        // the count that remains.
        takeLeft({{"ItemType", costItem[1]}, {"ItemId", costItem[2]}, {"Count", reply["RemainCount"]}});
        route();
        // Runs after the record, the awards and the vitality are stored, so the caller can read
        // the new values at once.
        done(reply);
        crossSiege::tell("cross_siege_buy_minister_vit", reply);
    });
}
