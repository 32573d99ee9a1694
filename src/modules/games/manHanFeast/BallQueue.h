// The line of balls of the feast game, as the server keeps it. It knows no screen and no request.
#pragma once
#include "value/value.h"

#include <array>
#include <optional>

namespace feast {
inline std::int64_t colourOf(const Value& ball) { return ball.integer() % 10; }
inline bool isSpecialFood(const Value& ball) { return ball.integer() > 10; }

enum class Mismatch { length = 1, colour };    // as the log tells them

struct BallQueue {
    Value balls;                // of the whole game
    std::int64_t startIndex;    // those up to this one, counted from 0, are on the field

    Value field() const;    // the newest first
    Value specialPlaces() const;
    // Whether a field on which the shot was played is this one, but for the balls that the shot released.
    std::optional<Mismatch> check(const Value& played, int released) const;
};

// How far the line moves back after a combo, by rows {ComboTimes, RetreatCount}.
std::int64_t retreatAfter(std::int64_t combo, const Value& rows);
int getSpecFoodNum(const Value& shownBalls);    // those with a `specFlag`

struct Spot {
    double x, y;
};
using Line = std::array<Spot, 2>;
std::optional<Spot> getTwoLineIntersection(const Line& a, const Line& b);    // none if `a` is level, or parallel to `b`
}
