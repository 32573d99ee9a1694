// Food on the fire. Times are ms of the game's own clock.
#pragma once
#include "value/value.h"

#include <array>
#include <vector>

namespace barbecue {
using Ms = std::int64_t;

// What a side has become, by the time that it has had on the fire.
enum class Doneness { raw, golden, dark, burnt };
inline constexpr Ms goldenFrom = 5000, darkFrom = 7500, burntFrom = 10000;
Doneness donenessAfter(Ms onFire);

enum Side { front = 1, verso };
constexpr Side otherSide(Side side) { return side == front ? verso : front; }

struct Dish {
    int food = 0;
    Side down = front;               // the side on the fire,
    Ms since = 0;                    // since when,
    std::array<Ms, 2> before{};      // and what each side had had until then
    std::vector<int> spices = {};    // ascending

    Ms timeOf(Side side, Ms now) const;
    Doneness donenessOf(Side side, Ms now) const { return donenessAfter(timeOf(side, now)); }
    bool isBurnt(Ms now) const;
    bool isDone(Ms now) const;    // on both sides, and neither is burnt
    void turn(Ms now);

    static Dish of(const Value& record);
    Value record(int stove) const;
    bool operator==(const Dish&) const = default;
};

std::vector<int> numbersOf(const Value& list);
Value listOf(const std::vector<int>& numbers);
}
