/*
 * Trades hunt score for goods at a price that climbs with every piece bought before; the count and
 * the price are checked before any score is taken.
 */
#include "practice/PracticeRule.h"
#include "value/lists.h"

#include <cmath>

namespace {
const PracticeRule exchangeHuntScore(14108, [](Court& court, const Value& fields) -> Value {
    constexpr int mostAtOnce = 999;
    const Value row = findRecord(court.tables()["TcHuntShop"], {{"Id", fields["ItemCfgId"]}});
    const std::int64_t count = fields["ItemCount"].integer();
    if (!row || count < 1 || count > mostAtOnce) return Court::refusal("The shop does not sell this.");

    const Value hunt = court.state("RoleHunt"), bought = hunt.make("ItemExchangeTimeByScore");
    const std::int64_t before = bought[row["Id"]].integer();
    double price = 0;
    // Each piece is priced and rounded down by itself. At a base of 10 and a rate of 0.5, two more
    // after the first cost 15 + 22 = 37.
    for (std::int64_t piece = before; piece < before + count; piece++)
        price += std::floor(row["NeedHuntScore"].number() * std::pow(1 + row["IncreasingRate"].number(), piece));
    if (price > hunt["CanUseScore"].number()) return Court::refusal("Insufficient points");

    hunt.add("CanUseScore", -std::int64_t(price));
    bought.add(row["Id"], count);
    const Value goods = Value::list({row["ItemType"], row["ItemId"], count});
    return {{"RoleHunt", hunt.copy()}, {"Award", court.give(Value::list({goods}))}};
});
}
