// The boxes of the rehearsal of the ministers.
#pragma once
#include "engine/registry.h"
#include "value/unbuilt.h"

class MinisterRehearseUi {
public:
    void createMinisterRehearseActivityContent(int /*ranking*/) { unbuilt(); }
};

inline MinisterRehearseUi& ministerRehearseUi() { return module<MinisterRehearseUi>(); }
