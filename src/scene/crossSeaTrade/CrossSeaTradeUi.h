// The boxes of the trade sea.
#pragma once
#include "engine/registry.h"
#include "value/unbuilt.h"
#include "value/value.h"

class CrossSeaTradeUi {
public:
    void createLeaderBoard(const Value& /*board*/) { unbuilt(); }    // {key, rankList}
};

inline CrossSeaTradeUi& crossSeaTradeUi() { return module<CrossSeaTradeUi>(); }
