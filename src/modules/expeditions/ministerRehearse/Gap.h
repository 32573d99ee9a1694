// What lies between the minister and the next platform, in rungs. A ladder grows as long as the player holds it.
#pragma once
#include "value/value.h"

#include <algorithm>
#include <cmath>

namespace ministerRehearse {
struct Gap {
    static constexpr double growth = 1400;    // ms, until the ladder is as long as it can be
    int near = 0, far = 0;                    // the edges of that platform

    Gap() = default;
    explicit Gap(const Value& nextStep)
        : near(nextStep["Distance"].within(0, most)), far(near + nextStep["Width"].within(0, most)) {}

    bool isBridgedBy(const Value& length) const { return near <= length.integer() && length.integer() <= far; }
    int longest() const { return std::max(far + 4, 12); }
    int lengthAfter(double ms) const { return std::clamp(int(std::lround(ms / growth * longest())), 1, longest()); }
    double timeFor(int length) const { return length * growth / longest(); }

private:
    static constexpr int most = 100'000;
};
}
