// The boxes of the rehearsal of the ministers.
// Sources: awardTabs.cpp
#pragma once
#include "engine/registry.h"
#include "value/value.h"

class MinisterRehearseUi {
public:
    void createMinisterRehearseActivityContent(int ranking);    // fetches it, and shows it in a box
    void createRehearseBreakScoreGroup(const Value& reply);     // {attributeT, itemWardT} for a new best score

    // While a minister is on his ladder, that box waits.
    void beginStep() { isOnLadder = true; }
    void endStep();
    void leaveStep() { isOnLadder = false, earned = {}; }

private:
    bool isOnLadder = false;
    Value earned;
};

inline MinisterRehearseUi& ministerRehearseUi() { return module<MinisterRehearseUi>(); }
