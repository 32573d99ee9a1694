// What the battles for the top ranks show when the server speaks up.
// Sources: CrossContendUi.cpp
#pragma once
#include "engine/registry.h"

class CrossContendTopRank {
public:
    void dailyCrossContendEnd();
};

inline CrossContendTopRank& crossContendTopRank() { return module<CrossContendTopRank>(); }
