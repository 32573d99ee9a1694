// The boxes of the fishing event.
// Sources: awardTabs.cpp
#pragma once

#include "engine/registry.h"
#include "value/value.h"

class FishGamesUi {
public:
    void createLeaderBoard(const Value& board);    // {key, rankList}
};

inline FishGamesUi& fishGamesUi() { return module<FishGamesUi>(); }
