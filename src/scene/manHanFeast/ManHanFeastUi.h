// The boxes of the feast game.
#pragma once
#include "engine/registry.h"
#include "value/unbuilt.h"

class ManHanFeastUi {
public:
    void createLeaderBoard(int /*ranking*/) { unbuilt(); }
};

inline ManHanFeastUi& manHanFeastUi() { return module<ManHanFeastUi>(); }
