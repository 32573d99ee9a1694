// The boxes of the feast game across servers.
#pragma once
#include "engine/registry.h"
#include "value/unbuilt.h"

class CrossManHanFeastUi {
public:
    void createLeaderBoard(int /*ranking*/) { unbuilt(); }
};

inline CrossManHanFeastUi& crossManHanFeastUi() { return module<CrossManHanFeastUi>(); }
