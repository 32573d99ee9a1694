#include "modules/court/hunt/HuntMod.h"

#include <algorithm>
#include <cmath>

namespace {
double priceOf(const Value& shopRow, std::int64_t index) {
    return shopRow["NeedHuntScore"].number() * std::pow(1 + shopRow["IncreasingRate"].number(), index);
}
}

std::int64_t HuntMod::exchangeItemCount(const Value& exchangeId) const {
    return getRoleHuntInfo("ItemExchangeTimeByScore")[exchangeId.text()].integer();
}

std::int64_t HuntMod::getItemNeedScore(const Value& exchangeId) const { return getItemNeedAllScore(exchangeId, 0); }

std::int64_t HuntMod::getItemNeedAllScore(const Value& exchangeId, std::int64_t last) const {
    const Value row = getExchangeItemCfg(exchangeId);
    const std::int64_t next = exchangeItemCount(exchangeId);
    std::int64_t sum = 0;
    for (std::int64_t index = next; index <= std::max(next, last); ++index)
        sum += std::int64_t(std::floor(priceOf(row, index)));
    return sum;
}

// Here prices count before they are rounded down.
std::int64_t HuntMod::getItemcanChangeCount(std::int64_t score, const Value& exchangeId, std::int64_t most) const {
    const Value row = getExchangeItemCfg(exchangeId);
    const std::int64_t next = exchangeItemCount(exchangeId), limit = std::min(most, score);
    std::int64_t count = 0;
    for (double left = double(score); count < limit; ++count) {
        const double price = priceOf(row, next + count);
        if (price > left) break;
        left -= price;
    }
    return count;
}
