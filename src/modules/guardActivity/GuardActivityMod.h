// The twisted-egg draw.
#pragma once
#include "modules/Module.h"
#include "modules/unbuilt.h"

class GuardActivityMod : public Module {
public:
    // No state is kept here: the answer comes straight from `unbuilt()`.
    bool showAdvertiseBox() const { return unbuilt(); }
};

inline GuardActivityMod& guardActivityMod() { return module<GuardActivityMod>(); }
