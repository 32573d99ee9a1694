// How items are used: ten at a time, and one use after another without a touch.
#pragma once
#include "engine/Callback.h"
#include "engine/display/Group.h"

struct Edition;

namespace reusable {
DisplayPtr createTenTimesToggle(const Edition& edition);
// The switch goes on once `starting` has begun, and not if that could not.
DisplayPtr createAutoUseControl(const Edition& edition, std::function<bool()> starting);
DisplayPtr createStopButton(const Edition& edition);    // that control's, once more, for what covers it
}
