// What a pull costs. The rope shortens as a thing comes up, and its power is paid in proportion, one whole unit after the
// other. So what is let go of hangs exactly where the last unit paid has brought it.
#pragma once
#include <cstdint>

namespace fishGames {
struct Pull {
    static constexpr double shortestRope = 100;    // points

    double ropeAtBite;
    std::int64_t power;    // of the whole way

    std::int64_t paidAt(double rope) const;
    double ropeAfter(std::int64_t paid) const;
    static double speed(double way, double weight);    // points a ms: the heavier, the slower, but never for long
};
}
