// The tournament.
#pragma once
#include "modules/Module.h"
#include "modules/unbuilt.h"

// Gives callers the interface to the tournament; each method passes straight to `unbuilt()` and
// the class holds no state.
class CrossFightMod : public Module {
public:
    Value getActivityData() const { return unbuilt(); }
    Value getRoleData() const { return unbuilt(); }
    void syncCrossFightData(const Value& /*block*/, bool /*fromSync*/ = false) { unbuilt(); }
};

inline CrossFightMod& crossFightMod() { return module<CrossFightMod>(); }
