// The boxes of the sieges of server cities.
// Sources: rankingTab.cpp
#pragma once
#include "engine/registry.h"
#include "value/value.h"

class CrossSiegeUi {
public:
    void createCrossSiegeFightRank(int ranking, const Value& reply);    // 1 server, 2 role
};

inline CrossSiegeUi& crossSiegeUi() { return module<CrossSiegeUi>(); }
