// The boxes of the climb by teams that others open.
// Sources: awardTabs.cpp
#pragma once
#include "engine/registry.h"
#include "value/value.h"

class CrossChessUi {
public:
    void createCrossChessLeaderboard(int ranking, const Value& standing);    // {Rank, Score, RankList}
};

inline CrossChessUi& crossChessUi() { return module<CrossChessUi>(); }
