// The boxes of the feast game.
// Sources: feastPage.cpp
#pragma once
#include "engine/registry.h"

class ManHanFeastUi {
public:
    void createLeaderBoard(int ranking);
};

inline ManHanFeastUi& manHanFeastUi() { return module<ManHanFeastUi>(); }
