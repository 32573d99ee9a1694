// The bliss activity.
#pragma once
#include "modules/Module.h"
#include "value/unbuilt.h"

class BlissActivityMod : public Module {
public:
    void updateActivityCfg(Key /*key*/, const Value& /*cfg*/) { unbuilt(); }
    void updateBlissResource(const Value& /*amount*/) { unbuilt(); }
};

inline BlissActivityMod& blissActivityMod() { return module<BlissActivityMod>(); }
