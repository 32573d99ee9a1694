// A whole game, as the server runs it: orders come and go by its clock, and moves are judged.
#pragma once
#include "classes/RandomNum.h"
#include "modules/social/barbecue/Kitchen.h"

namespace barbecue {
inline constexpr Ms gameTime = 120000, leadIn = 3000;    // before the fires are lit
inline constexpr Ms lineTime = 1000;                     // that a move may take to the server

class Game {
public:
    Game(std::uint32_t seed, const std::vector<std::string>& cooks);

    void advance(Ms to);
    // False if the rules forbid the move, or if its time is not the present one.
    bool judge(const std::string& who, const Move& move);
    // How long the sides of a dish had been on the fire, as a cook saw it, tells when he took it off.
    std::optional<Ms> momentOf(const std::string& who, int stove, Ms frontTime, Ms versoTime) const;

    Ms now() const { return clock; }
    bool isOver() const { return clock >= gameTime + lineTime; }
    const Kitchen& kitchen() const { return state; }

private:
    void takeOrder();
    int draw(int bound) { return int((random.lcRandom() >> 16) % std::uint32_t(bound)) + 1; }    // the low bits repeat

    Kitchen state;
    RandomNum random;
    Ms clock = -leadIn, nextOrder = 0;
    int lastOrder = 0;
};
}
