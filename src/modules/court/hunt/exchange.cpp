/*
 * Works out what exchanges cost when each is dearer than the one before: index n costs the base
 * price times (1 + rate) to the power n. The number of exchanges already made is the index of the
 * next one.
 */
#include "modules/court/hunt/HuntMod.h"

#include <algorithm>
#include <cmath>

namespace {
constexpr std::int64_t mostAtOnce = 100'000;    // bounds what is worked out piece by piece

double priceOf(const Value& shopRow, std::int64_t index) {
    return shopRow["NeedHuntScore"].number() * std::pow(1 + shopRow["IncreasingRate"].number(), index);
}
}

std::int64_t HuntMod::exchangeItemCount(const Value& exchangeId) const {
    return std::max<std::int64_t>(getRoleHuntInfo("ItemExchangeTimeByScore")[exchangeId.text()].integer(), 0);
}

std::int64_t HuntMod::getItemNeedScore(const Value& exchangeId) const { return getItemNeedAllScore(exchangeId, 0); }

std::int64_t HuntMod::getItemNeedAllScore(const Value& exchangeId, std::int64_t last) const {
    const Value row = getExchangeItemCfg(exchangeId);
    const std::int64_t next = exchangeItemCount(exchangeId);
    double sum = 0;
    // With base 100, rate 0.5 and two exchanges made, a `last` of 3 gives 225 + 337 = 562. A
    // `last` below the next index is raised to it, which is how `getItemNeedScore` gets the single
    // next price by passing 0.
    for (std::int64_t index = next; index <= std::clamp(last, next, next + mostAtOnce); ++index)
        sum += std::floor(priceOf(row, index));
    return saturated(sum);
}

// Here prices count before they are rounded down.
std::int64_t HuntMod::getItemcanChangeCount(std::int64_t score, const Value& exchangeId, std::int64_t most) const {
    const Value row = getExchangeItemCfg(exchangeId);
    // Taking the score as a limit too ends the loop early even if prices are near 0. A limit of 0
    // or less gives 0.
    const std::int64_t next = exchangeItemCount(exchangeId), limit = std::min({most, score, mostAtOnce});
    std::int64_t count = 0;
    for (double left = double(score); count < limit; ++count) {
        const double price = priceOf(row, next + count);
        if (price > left) break;
        left -= price;
    }
    return count;
}
