// The boxes of the feast game across servers.
#pragma once
#include "engine/registry.h"

class CrossManHanFeastUi {
public:
    void createLeaderBoard(int ranking);
};

inline CrossManHanFeastUi& crossManHanFeastUi() { return module<CrossManHanFeastUi>(); }
