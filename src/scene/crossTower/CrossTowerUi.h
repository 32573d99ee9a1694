// The boxes of the tower climb.
#pragma once
#include "engine/registry.h"
#include "value/unbuilt.h"

class CrossTowerUi {
public:
    void createRankListBox(int /*ranking*/) { unbuilt(); }    // of the lists that came last
};

inline CrossTowerUi& crossTowerUi() { return module<CrossTowerUi>(); }
