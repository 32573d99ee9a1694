// The boxes of the match-three game.
// Sources: crossMatchThreeScene.cpp
#pragma once
#include "engine/registry.h"
#include "value/value.h"

class CrossMatchThreeUi {
public:
    void createLeaderBoard(const Value& board);    // {key, rankList}
};

inline CrossMatchThreeUi& crossMatchThreeUi() { return module<CrossMatchThreeUi>(); }
