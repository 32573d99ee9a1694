// The boxes of the celadon event.
#pragma once
#include "engine/registry.h"
#include "value/unbuilt.h"

class CrossCeladonUi {
public:
    void createCrossCeladonRankListBox(int /*ranking*/) { unbuilt(); }    // of the lists that came last
};

inline CrossCeladonUi& crossCeladonUi() { return module<CrossCeladonUi>(); }
