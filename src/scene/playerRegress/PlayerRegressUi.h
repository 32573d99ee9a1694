// The screens for returning players.
#pragma once

namespace playerRegressUi {
void createPlayerRegressLimitIconEffect();    // tells that a task has unlocked a limited gift
}
