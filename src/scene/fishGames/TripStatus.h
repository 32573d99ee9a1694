// How the trip stands, always in sight: the stage with its score and target, and the power that is left.
#pragma once
#include "engine/display/Group.h"

class ProgressBar;
class Text;

namespace fishingPage {
class TripStatus : public Group {
public:
    TripStatus();
    void refresh();
    void showPower(std::int64_t left);    // in each frame, as a pull uses it up

private:
    std::shared_ptr<Text> stage, score, power, calm;
    std::shared_ptr<ProgressBar> scoreBar, powerBar;
    std::int64_t powerShown = -1, fullPower = 1;
};

// What the stage asks for, and what its water holds: shown until the player begins.
GroupPtr stageCard();
}
