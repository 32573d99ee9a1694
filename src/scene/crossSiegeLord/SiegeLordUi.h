// The boxes of the conquest map.
#pragma once
#include "engine/registry.h"
#include "value/unbuilt.h"
#include "value/value.h"

class SiegeLordUi {
public:
    void createLeaderBoard(const Value& /*board*/) { unbuilt(); }    // {key, rankList}
};

inline SiegeLordUi& siegeLordUi() { return module<SiegeLordUi>(); }
