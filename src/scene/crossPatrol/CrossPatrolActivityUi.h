// The boxes of the patrol.
#pragma once
#include "engine/registry.h"
#include "value/unbuilt.h"
#include "value/value.h"

class CrossPatrolActivityUi {
public:
    void createLeaderBoard(const Value& /*board*/) { unbuilt(); }    // {key, rankList}
    void createCrossPatrolLimitCash(const Value& /*giftId*/) { unbuilt(); }
};

inline CrossPatrolActivityUi& crossPatrolActivityUi() { return module<CrossPatrolActivityUi>(); }
