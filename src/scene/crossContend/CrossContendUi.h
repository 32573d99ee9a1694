// The boxes of the academy contest.
#pragma once
#include "engine/registry.h"
#include "value/unbuilt.h"
#include "value/value.h"

class CrossContendUi {
public:
    void createCrossContendLeaderboard(int /*ranking*/, const Value& /*reply*/) { unbuilt(); }
};

inline CrossContendUi& crossContendUi() { return module<CrossContendUi>(); }
