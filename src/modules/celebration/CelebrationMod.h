// The anniversary.
#pragma once
#include "modules/Module.h"
#include "modules/unbuilt.h"

// Declares the module that celebrationMod() hands out, with one method taking a configuration
// block.
class CelebrationMod : public Module {
public:
    void updateCelebrationActivityCfg(const Value& /*block*/) { unbuilt(); }
};

inline CelebrationMod& celebrationMod() { return module<CelebrationMod>(); }
