// When the sides come to a shot in a match, and which of the shots go in.
#pragma once
#include "modules/games/football/pitch.h"
#include "value/value.h"

#include <vector>

namespace football {
struct Chance {
    pitch::Side side;
    std::int64_t frame;    // at which the ball reaches the goal
    bool isGoal;
};

inline constexpr int fewestChances = 12;
// The frames of one side (1 red, 2 blue), spread evenly. The sides take turns, so that no two goals share a moment.
Value chanceFrames(int side, int count, std::int64_t duration);
// All of a match, in their order, by its replay.
std::vector<Chance> chancesOf(const Value& replay);
}
