// The showdown of minister talents.
#pragma once
#include "modules/Module.h"
#include "modules/unbuilt.h"

// Gives callers the interface to the talent showdown; each method passes straight to `unbuilt()`
// and nothing is stored.
class CrossTalentPowerMod : public Module {
public:
    Value getTalentPowerActivityId() const { return unbuilt(); }
    Value getLocalData(Key /*key*/) const { return unbuilt(); }
    void cleanMinister() { unbuilt(); }
};

inline CrossTalentPowerMod& crossTalentPowerMod() { return module<CrossTalentPowerMod>(); }
