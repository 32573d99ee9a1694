// The state of an award as most of the server's records tell it.
#pragma once
#include "modules/timed/Achievements.h"

namespace page {
// 1 claimable, 2 claimed, anything else not reached.
inline StepState claimState(const Value& status) {
    return status == 1 ? StepState::claimable : status == 2 ? StepState::done : StepState::ahead;
}

inline StepState claimState(bool isClaimed, bool isReached) {
    return isClaimed ? StepState::done : isReached ? StepState::claimable : StepState::ahead;
}
}
