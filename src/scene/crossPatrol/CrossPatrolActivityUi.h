// The boxes of the patrol that others open.
// Sources: awardTabs.cpp, shopTab.cpp
#pragma once
#include "engine/registry.h"
#include "value/value.h"

class CrossPatrolActivityUi {
public:
    void createLeaderBoard(const Value& board);              // {key, rankList}
    void createCrossPatrolLimitCash(const Value& giftId);    // without an id: all gifts that are on sale
};

inline CrossPatrolActivityUi& crossPatrolActivityUi() { return module<CrossPatrolActivityUi>(); }
