// The boxes of the climb by teams.
#pragma once
#include "engine/registry.h"
#include "value/unbuilt.h"
#include "value/value.h"

class CrossChessUi {
public:
    void createCrossChessLeaderboard(int /*ranking*/, const Value& /*rows*/) { unbuilt(); }
};

inline CrossChessUi& crossChessUi() { return module<CrossChessUi>(); }
