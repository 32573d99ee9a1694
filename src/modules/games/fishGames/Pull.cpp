#include "modules/games/fishGames/Pull.h"

#include "value/value.h"

#include <algorithm>

namespace fishGames {
std::int64_t Pull::paidAt(double rope) const {
    const double pulled = std::max(ropeAtBite - rope, 0.0), whole = ropeAtBite - shortestRope;
    if (pulled >= whole) return power;    // the division could come out just below it
    return saturated(double(power) * pulled / whole);
}

double Pull::ropeAfter(std::int64_t paid) const {
    constexpr double hair = 1e-6;    // or rounding could take it for the unit before
    if (paid >= power) return shortestRope;
    return ropeAtBite - (ropeAtBite - shortestRope) * double(paid) / double(power) - hair;
}

double Pull::speed(double way, double weight) {
    constexpr double ofNothing = 0.54, byWeight = 0.35, longest = 3000;
    return std::max(ofNothing / (1 + byWeight * std::max(weight, 0.0)), way / longest);
}
}
