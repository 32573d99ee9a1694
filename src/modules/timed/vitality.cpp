/*
 * Brings a counter up to date by the configured rule for its type.
 */
#include "modules/timed/vitality.h"

#include "modules/timed/regeneration.h"

void refillVitality(const Value& counter, const Value& vitType) {
    constexpr int byTime = 1;
    if (!counter.isTable()) return;
    const Value rule = getCommonVit(vitType, byTime);
    // `InitVit` stands in where the counter has no `MaxRounds`.
    regenerate(counter,
        {counter["MaxRounds"].integer(rule["InitVit"].integer()), rule["VitCd"].integer(), rule["VitAdd"].integer()});
}
