/*
 * Takes every draw from one shared engine, so the order of calls decides the results after
 * seedRandom().
 */
#include "tools/random.h"

#include "engine/registry.h"
#include "value/value.h"

#include <algorithm>
#include <numeric>
#include <random>

namespace {
struct Dice {
    std::mt19937 engine{std::random_device{}()};
};
std::mt19937& dice() { return process<Dice>().engine; }
}

void seedRandom(unsigned seed) { dice().seed(seed); }

std::int64_t randomNumber(double low, double high) {
    const auto first = saturated(low), last = saturated(high);
    // The distribution needs its ends in order; from 5 to 3 the result is 5.
    return std::uniform_int_distribution(first, std::max(first, last))(dice());
}

std::vector<int> getRandomNum(int count) {
    std::vector<int> numbers(std::size_t(std::max(count, 0)));
    std::iota(numbers.begin(), numbers.end(), 1);
    std::ranges::shuffle(numbers, dice());
    return numbers;
}

double getNumberInNormalDistribution(double mean, double deviation, double low, double high) {
    // A draw outside is moved to the nearer end, not repeated, so the ends come up more often. low
    // must not exceed high.
    return std::clamp(std::normal_distribution(mean, deviation)(dice()), low, high);
}
