// The stages of timed activities, and the awards of their rankings.
#pragma once
#include "engine/registry.h"
#include "enum/COMMON_ACTIVITY_STAGE.h"
#include "modules/timed/phases.h"

class ActivityStageMod {
public:
    // A COMMON_ACTIVITY_STAGE, and the seconds to the next change. Activities that draw a roster do so some minutes
    // before they first open; the first call for a record decides how many.
    Phase judgeActivityStage(const Value& activity, std::optional<int> listMinutes = {}) const;

    // The winner is worshipped from the end until midnight. Gives the activity's id, true if it has none.
    Value judgeWorship(const Value& activity) const;

    // Whether the award of a rank can be claimed. Activities with stages of their own name their award stage.
    bool checkRankRedStatus(int stage, const Value& rank, const Value& ranges, const Value& claimed,
        int awardStage = COMMON_ACTIVITY_STAGE::AWARD) const;
};

inline ActivityStageMod& activityStageMod() { return module<ActivityStageMod>(); }
