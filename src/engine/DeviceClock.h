// The device's own clock, which the player may set. The game's time is `getNowTime` of `dataMod`.
#pragma once
#include "engine/registry.h"

#include <cstdint>
#include <ctime>
#include <functional>

struct DeviceClock {
    std::function<std::int64_t()> seconds = [] { return std::int64_t(std::time(nullptr)); };    // tests set their own
};

inline std::int64_t deviceSeconds() { return process<DeviceClock>().seconds(); }
