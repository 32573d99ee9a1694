// The device's clock for the rest of a test.
#pragma once
#include "engine/DeviceClock.h"

inline void moveDeviceClock(std::int64_t seconds) {
    process<DeviceClock>().seconds = [=, before = process<DeviceClock>().seconds] { return before() + seconds; };
}
