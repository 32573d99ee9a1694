// Moon dice.
#pragma once
#include "modules/Module.h"
#include "value/unbuilt.h"

class GamblingMod : public Module {
public:
    Value getActivityData() const { return unbuilt(); }
};

inline GamblingMod& gamblingMod() { return module<GamblingMod>(); }
