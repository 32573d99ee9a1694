// The jade-fish promotion.
#pragma once
#include "modules/Module.h"
#include "modules/unbuilt.h"

// Receives the promotion's login data, with an optional key, through the shared instance
// jadeFishMod().
class JadeFishMod : public Module {
public:
    void updateJadeFishLoginData(const Value& /*data*/, Key /*key*/ = "") { unbuilt(); }
};

inline JadeFishMod& jadeFishMod() { return module<JadeFishMod>(); }
