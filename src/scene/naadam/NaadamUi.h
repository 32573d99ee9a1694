// The boxes of the naadam festival.
#pragma once
#include "engine/registry.h"
#include "value/unbuilt.h"
#include "value/value.h"

class NaadamUi {
public:
    void createCrossNaadamLeaderboard(int /*ranking*/, const Value& /*reply*/) { unbuilt(); }
    void createCrossNaadamBossLeaderboard(const Value& /*reply*/) { unbuilt(); }
};

inline NaadamUi& naadamUi() { return module<NaadamUi>(); }
