// The boxes of the rehearsal of the ministers.
// Sources: awardTabs.cpp
#pragma once
#include "engine/registry.h"
#include "value/value.h"

class MinisterRehearseUi {
public:
    void createMinisterRehearseActivityContent(int ranking);    // fetches it, and shows it in a box
    void createRehearseBreakScoreGroup(const Value& reply);     // {attributeT, itemWardT} for a new best score
};

inline MinisterRehearseUi& ministerRehearseUi() { return module<MinisterRehearseUi>(); }
