// The boxes of the island.
#pragma once
#include "engine/registry.h"
#include "value/unbuilt.h"
#include "value/value.h"

class IslandUi {
public:
    void createLeaderBoard(const Value& /*board*/) { unbuilt(); }    // {key, rankList}
};

inline IslandUi& islandUi() { return module<IslandUi>(); }
