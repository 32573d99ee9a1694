// The feast game.
#pragma once
#include "modules/Module.h"
#include "value/unbuilt.h"

class ManHanFeastMod : public Module {
public:
    void updateManHanFeastActivity(const Value& /*changes*/) { unbuilt(); }

    // Rankings and their awards
    void getManHanFeastRankAward(int /*ranking*/, Reply done) { done(unbuilt()); }
};

inline ManHanFeastMod& manHanFeastMod() { return module<ManHanFeastMod>(); }
