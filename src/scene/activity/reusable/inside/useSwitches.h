// How items are used: ten at a time, and one use after another without a touch.
#pragma once
#include "engine/Callback.h"
#include "engine/display/Group.h"

struct Edition;

namespace reusable {
DisplayPtr createTenTimesToggle(const Edition& edition);
DisplayPtr createAutoUseControl(const Edition& edition, Callback<> starting);    // which runs before the switch goes on
DisplayPtr createStopButton(const Edition& edition);    // that control's, once more, for what covers it
}
