/*
 * Groups shop rows by the score that unlocks them and counts the lines they fill.
 */
#include "modules/timed/shopTiers.h"

#include "value/lists.h"

#include <map>

Value shopTiersOf(const Value& rows) {
    // The map keeps its keys ascending, which gives the tiers their order.
    std::map<std::int64_t, Value> byScore;
    for (Value row : rows.items()) byScore.try_emplace(row["Score"].integer(), Value::table()).first->second.push(row);
    const Value tiers = Value::table();
    for (const auto& [score, tier] : byScore) {
        sortBy(tier, [](const Value& row) { return row["ShopId"].integer(); });
        tiers.push(tier);
    }
    return tiers;
}

int shopLinesOf(const Value& tiers) {
    int lines = 0;
    // Rounds up: a tier of 5 goods takes (5 + 3) / 4 = 2 lines.
    for (Value tier : tiers.items()) lines += (tier.size() + goodsInLine - 1) / goodsInLine;
    return lines;
}
