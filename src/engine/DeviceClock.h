// The device's own clocks. The game's time is `getNowTime` of `dataMod`.
#pragma once
#include "engine/registry.h"

#include <chrono>
#include <cstdint>
#include <ctime>
#include <functional>

struct DeviceClock {    // tests set their own
    // Of the day. The player may set this clock.
    std::function<std::int64_t()> seconds = [] { return std::int64_t(std::time(nullptr)); };
    // For measuring, in ms: nobody sets it back.
    std::function<double()> steady = [] {
        return std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now().time_since_epoch()).count();
    };
};

inline std::int64_t deviceSeconds() { return process<DeviceClock>().seconds(); }
