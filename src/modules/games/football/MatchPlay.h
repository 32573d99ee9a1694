// What there is to see of a football match at any of its frames. It depends on nothing but the frame: whoever comes late
// sees what all others see.
#pragma once
#include "modules/games/football/MatchScript.h"

namespace football {
struct PlayerNow {
    Spot at, speed;    // in paces a second
    Duty::Kind does = Duty::run;
    double part = 0;    // of what she does, from 0 to 1
};

struct BallNow {
    Spot at;
    double height = 0;
    bool isHeld = false;    // in a keeper's hands
};

class MatchPlay {
public:
    explicit MatchPlay(MatchScript written) : script(std::move(written)) {}

    BallNow ball(double frame) const;
    int holderAt(double frame) const;               // -1: the ball is on its way, or lies somewhere
    int shooterAt(std::int64_t goalFrame) const;    // -1: no shot reaches the goal then
    std::array<PlayerNow, playersOnPitch> players(double frame) const;

private:
    using Spots = std::array<Spot, playersOnPitch>;
    Spots spotsAt(double time) const;

    MatchScript script;
};
}
