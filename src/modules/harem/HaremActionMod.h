// What the player does with consorts.
#pragma once
#include "modules/Module.h"
#include "modules/unbuilt.h"

class HaremActionMod : public Module {
public:
    void largessConcubine(const Value& /*concubineId*/, const Value& /*itemId*/, int /*count*/, Reply done,
        int /*monthlyPrivilege*/ = 0) {
        done(unbuilt());
    }
    // The reply carries the type
    void randomBestowFavorOnConcubine(Reply done, int /*randomType*/ = 1) { done(unbuilt()); }
};

inline HaremActionMod& haremActionMod() { return module<HaremActionMod>(); }
