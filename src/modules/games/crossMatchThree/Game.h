// A match-three game, played move by move as the server plays it. A copy is the game as it stood.
//
// A move is counted first. Then, until no run is left: the groups go and leave their special pieces, bombs that were
// hit go off, the pieces fall, and the columns fill from left to right, each from its lowest gap upwards.
#pragma once
#include "modules/games/crossMatchThree/Rules.h"

namespace matchThree {
struct Outcome {
    std::int64_t score = 0;
    int combo = 0;                          // how often pieces went
    int removed = 0, made = 0, born = 0;    // pieces that went, special ones that they left, new ones that fell in
};

struct Game {
    Board board;
    RandomNum random;
    std::int64_t score = 0, step = 0, leftStep = 0;

    static Game of(const Value& values);    // {Chart, RandSeed, Score, Step, LeftStep}
    Value counts() const { return {{"Score", score}, {"Step", step}, {"LeftStep", leftStep}}; }

    // Swaps a piece with its neighbour. None, and nothing changes, if that does not stand or no move is left.
    std::optional<Outcome> swap(Coord from, Coord to, const Rules& rules);
    Outcome remove(const Coords& cells, const Rules& rules);    // as a cheat item does; it counts as no move
};
}
