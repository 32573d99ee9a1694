/*
 * Reads the energy record in the role data and moves it forward in time. The methods change the
 * record that `getVigorData` hands out, so `ruleOf` is worked out afresh from its current
 * `MaxRounds`.
 */
#include "modules/family/harem/FavourEnergy.h"
#include "modules/session/data/DataMod.h"
#include "modules/timed/regeneration.h"
#include "tools/time.h"
#include "value/lists.h"

#include <algorithm>

namespace {
Regeneration ruleOf(const Value& energy) {
    return {.full = energy["MaxRounds"].integer(),
        .period = dataMod().getEnvCfg("EmperorEnergyCooldown").integer(),
        .gain = 1,
        .strict = true};
}
}

Value FavourEnergy::getVigorData() const {
    const Value energy = tableOr(dataMod().getRoleData("Emperor")["Energy"]), next = energy["ChargeAt"];
    // A date in text form is replaced by seconds in the record itself, so later calls find a
    // number. A date that gives 0 or less is dropped.
    if (next.kind() == Value::Kind::text) {
        const std::int64_t seconds = dateToSec(next);
        energy.set("ChargeAt", seconds > 0 ? Value(seconds) : Value());
    }
    return energy;
}

void FavourEnergy::setVigorData(const Value& energy) const {
    const Value role = dataMod().getTbData()["RoleData"];
    if (energy && role) role.make("Emperor").set("Energy", energy);
}

Value FavourEnergy::getInitVigorData() const {
    const Value energy = getVigorData();
    regenerate(energy, ruleOf(energy));
    const Value next = energy["ChargeAt"];
    energy.set("InitTime", next ? next : dataMod().getNowTime());
    return energy;
}

void FavourEnergy::updateVigorData() const {
    const Value energy = getVigorData();
    const Regeneration rule = ruleOf(energy);
    if (!energy["ChargeAt"] || rule.period <= 0 || rule.full <= 0) return;
    // Counts from the old `ChargeAt`, not from now, so a late call does not shift the rhythm. At 4
    // of 5 rounds, `Remaining` becomes 5 and `ChargeAt` is then removed.
    energy.add("ChargeAt", rule.period);
    energy.set("Remaining", std::min(energy["Remaining"].integer() + 1, rule.full));
    if (energy["Remaining"] == rule.full) energy.set("ChargeAt", {});
}
