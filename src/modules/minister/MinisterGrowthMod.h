// Developing ministers: gifts, training, conferring.
#pragma once
#include "modules/Module.h"
#include "modules/unbuilt.h"

class MinisterGrowthMod : public Module {
public:
    // `notHeld` runs when the event that asked is over.
    struct Use {
        Value ministerId, itemId;
        int count = 1;
        bool showGain = false;
        int scene = 0, paragonCheck = 1, monthlyPrivilege = 0;
    };
    void ministerLargess(const Use& /*treasure*/, Reply done, Callback<> /*notHeld*/ = {}) { done(unbuilt()); }
    void ministerTrainByAptitude(const Use& /*fruit*/, Reply done, Callback<> /*notHeld*/ = {}) { done(unbuilt()); }

    // Any minister can be conferred, of the grade if one is given
    bool adjustAllMinistersConfer(const Value& /*grade*/ = {}) const { return unbuilt(); }
};

inline MinisterGrowthMod& ministerGrowthMod() { return module<MinisterGrowthMod>(); }
