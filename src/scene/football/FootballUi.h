// The boxes of the football event.
#pragma once
#include "engine/registry.h"
#include "value/unbuilt.h"

class FootballUi {
public:
    void createFootBallTotalActivityContent(int /*ranking*/) { unbuilt(); }    // 1 champion, 2 devotion
};

inline FootballUi& footballUi() { return module<FootballUi>(); }
