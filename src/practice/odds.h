// Draws that keep what their odds promise.
#pragma once
#include "classes/RandomNum.h"

#include <numeric>

namespace practiceOdds {
// The prize of this draw. Over as many draws as the weights add up to, each comes as often as it weighs.
inline Value drawn(const Value& pool, Key weight, std::int64_t draw) {
    constexpr std::int64_t stride = 37;    // a prime, so all numbers come up
    std::vector<std::int64_t> weights;
    for (const Value& prize : pool.items()) weights.push_back(prize[weight].integer());
    const std::int64_t sum = std::accumulate(weights.begin(), weights.end(), std::int64_t(0));
    return sum > 0 ? pool[weightedPlace(weights, draw * stride % sum + 1)] : Value();
}
}
