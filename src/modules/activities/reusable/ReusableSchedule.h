// The calendar of the boss activity, with today's hours. All moments are server seconds.
#pragma once
#include <cstdint>

enum class ReusablePhase { unknown, waiting, open, closedForToday, over };

struct ReusableSchedule {
    std::int64_t start, end, opening, closing;

    ReusablePhase phaseAt(std::int64_t now) const {
        if (now < start) return ReusablePhase::waiting;
        if (now >= end) return ReusablePhase::over;
        if (now < opening) return ReusablePhase::waiting;
        return now < closing ? ReusablePhase::open : ReusablePhase::closedForToday;
    }
    // What is counted down while waiting.
    std::int64_t opensAfter(std::int64_t now) const { return (now < start ? start : opening) - now; }
};
