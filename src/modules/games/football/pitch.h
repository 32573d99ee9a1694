// The football pitch in paces: 100 long and 60 wide. Red defends the goal at x = 0, blue that at x = 100.
#pragma once
#include <algorithm>
#include <cmath>

namespace football {
struct Spot {
    double x = 0, y = 0;

    Spot operator+(Spot other) const { return {x + other.x, y + other.y}; }
    Spot operator-(Spot other) const { return {x - other.x, y - other.y}; }
    Spot operator*(double factor) const { return {x * factor, y * factor}; }
};

inline double distance(Spot a, Spot b) { return std::hypot(a.x - b.x, a.y - b.y); }
inline Spot between(Spot from, Spot to, double part) { return from + (to - from) * part; }
// From 0 to 1, and slow at both ends.
inline double eased(double part) {
    const double inside = std::clamp(part, 0., 1.);
    return inside * inside * (3 - 2 * inside);
}

namespace pitch {
inline constexpr double length = 100, width = 60, post = 8.5;    // half of a goal's width
inline constexpr Spot middle{length / 2, width / 2};

enum Side { red, blue };
inline Side otherThan(Side side) { return side == red ? blue : red; }
inline double goalOf(Side side) { return side == red ? 0 : length; }    // the one that it defends
inline double forward(Side side) { return side == red ? 1 : -1; }
}
}
