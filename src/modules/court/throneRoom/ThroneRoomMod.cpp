/*
 * Keeps the tax, memorial and training counters and decides whether a tax can be collected. The
 * table `stores` ties a kind to its resource, its capacity field and its store; memorials have no
 * row in it, so lookups by kind give them "", 0 or `noTimes`. The request module writes the
 * counters from replies, and `changeTaxation` moves them on as time passes.
 */
#include "modules/court/throneRoom/ThroneRoomMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/timed/regeneration.h"
#include "tools/time.h"

#include <algorithm>

namespace {
struct Store {
    TaxKind kind;
    const char *resource, *capacity, *name;
};
constexpr Store stores[] = {{TaxKind::silvers, "Silvers", "TreasuryCapacity", "Treasury"},
    {TaxKind::grains, "Grains", "GranaryCapacity", "Granary"},
    {TaxKind::soldiers, "Soldiers", "BarrackCapacity", "Barrack"}};

// Writes only over a field that already holds something, so a store or counter that was never told
// gains no stray fields.
void setHeld(const Value& record, const std::string& field, const Value& value) {
    if (!record[field].isNone()) record.set(field, value);
}
}

const char* resourceOf(TaxKind kind) {
    const auto store = std::ranges::find(stores, kind, &Store::kind);
    return store == std::end(stores) ? "" : store->resource;
}

void ThroneRoomMod::updateExchequer(const std::string& store, const std::string& field, const Value& value) {
    setHeld(getExchequer()[store], field, value);
}

// Goes from the field to its store, from there to the store's level, and to the row of that level.
// An unknown field or level gives 0.
std::int64_t ThroneRoomMod::getCapacity(const std::string& field) const {
    const auto store = std::ranges::find_if(stores, [&](const Store& one) { return field == one.capacity; });
    if (store == std::end(stores)) return 0;
    return getCapacity(field, getExchequer()[store->name]["Level"]).value_or(0);
}

std::int64_t ThroneRoomMod::getCapacity(TaxKind kind) const {
    const auto store = std::ranges::find(stores, kind, &Store::kind);
    return store == std::end(stores) ? 0 : getCapacity(store->capacity);
}

// No value for a level without a row, which lets a caller tell a missing level from a capacity of
// 0.
std::optional<std::int64_t> ThroneRoomMod::getCapacity(const std::string& field, const Value& level) const {
    const Value row = dataMod().getTcData("TcExchequer")[level.integer()];
    return row ? std::optional(row[field].integer()) : std::nullopt;
}

void ThroneRoomMod::setTaxation(const Value& counters) {
    if (counters.isTable()) kept->taxation = counters;
}

void ThroneRoomMod::setSingleTaxation(const std::string& resource, const std::string& field, const Value& value) {
    // Changes the kept counter in place; a resource without a counter is passed over.
    if (const Value counter = getTaxation()[resource]; counter.isTable()) counter.set(field, value);
}

void ThroneRoomMod::setComment(const Value& counter) {
    if (counter.isTable()) kept->memorial = counter;
}

void ThroneRoomMod::updateComment(const std::string& field, const Value& value) { setHeld(getComment(), field, value); }

void ThroneRoomMod::replaceAllianceTrain(const Value& record) {
    if (record.isTable()) kept->training = record;
}

void ThroneRoomMod::setAllianceTrain(const std::string& field, const Value& value) {
    setHeld(getAllianceTrain(), field, value);
}

void ThroneRoomMod::changeTaxation(TaxKind kind) {
    constexpr std::int64_t usualPeriod = 300;
    const Value counter = kind == TaxKind::memorial ? getComment() : getTaxation()[resourceOf(kind)];
    const std::int64_t remaining = counter["Remaining"].integer(), next = dateToSec(counter["ChargeAt"]);
    const Regeneration rule{.full = counter["MaxRounds"].integer(),
        .period = dataMod().getEnvCfg("TaxationCooldown").integer(usualPeriod),
        .gain = 1};
    if (counter["ChargeAt"] && gainsDue(remaining, next, rule) > 0) {
        // With 3 of 5 rounds, the next at 1000 and a period of 300, this gives 4 rounds and the
        // next at 1300. Counting from the old time and not from now loses no waiting time. The
        // call after it reaches 5 and clears `ChargeAt`, as a full counter has none.
        counter.set("Remaining", remaining + 1);
        counter.set("ChargeAt", remaining + 1 < rule.full ? Value(secToDate(next + rule.period)) : Value());
    }
    // Sent even if no round was due.
    eventManager().dispatchEvent("throneroom_reset_collect", {{"collectType", kind}});
}

void ThroneRoomMod::updateLevyFlagWithData() {
    bool isAnyFull = false;
    for (const Value& counter : getTaxation().items())
        isAnyFull |= counter["Remaining"].integer() >= counter["MaxRounds"].integer();
    updateLevyFlag(isAnyFull);
}

ThroneRoomMod::Levy ThroneRoomMod::canCollect(
    TaxKind kind, bool allRounds, std::optional<std::int64_t> shownGrains) const {
    const auto store = std::ranges::find(stores, kind, &Store::kind);
    if (store == std::end(stores)) return Levy::noTimes;
    // Tested before the rounds, so a full store is reported as `full` even when no round is left.
    if (roleMod().getResource(store->resource) >= getCapacity(store->capacity)) return Levy::full;
    if (allRounds) {
        // The preview alone decides here, without a look at the counter or the grain. Only a told
        // number of 0 or less refuses; a resource without a preview passes.
        const Value rounds = login.collectData[store->resource]["TaxationTimes"];
        return rounds && rounds.integer() <= 0 ? Levy::noTimes : Levy::canCollect;
    }
    if (getTaxation()[store->resource]["Remaining"].integer() <= 0) return Levy::noTimes;
    const bool needsGrains = kind == TaxKind::soldiers;
    // Soldiers alone need grain. A shown amount takes the place of the role's own, so 0 on the
    // screen refuses whatever the role holds.
    if (needsGrains && shownGrains.value_or(roleMod().getResource("Grains")) <= 0) return Levy::noGrains;
    return Levy::canCollect;
}

bool ThroneRoomMod::canCollectOnce() const {
    return std::ranges::any_of(
        stores, [this](const Store& store) { return canCollect(store.kind) == Levy::canCollect; });
}
