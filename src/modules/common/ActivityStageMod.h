// The stages of timed activities.
#pragma once
#include "modules/Module.h"
#include "modules/unbuilt.h"

#include <optional>
#include <utility>

class ActivityStageMod : public Module {
public:
    // A COMMON_ACTIVITY_STAGE, and the seconds to the next
    std::pair<int, std::int64_t> judgeActivityStage(
        const Value& /*activity*/, std::optional<int> /*listMinutes*/ = {}) const {
        return unbuilt();
    }
    enum class Span { day, week, month, year };
    // Seconds from the moment, or now, to its end
    std::int64_t getLastTimeBySec(Span /*span*/, const Value& /*moment*/ = {}) const { return unbuilt(); }
    bool checkRankRedStatus(int /*stage*/, const Value& /*rank*/, const Value& /*ranges*/, const Value& /*claimed*/,
        std::optional<int> /*awardStage*/ = {}) const {
        return unbuilt();
    }
};

inline ActivityStageMod& activityStageMod() { return module<ActivityStageMod>(); }
