// The match-three game across servers.
#pragma once
#include "modules/Module.h"
#include "modules/unbuilt.h"

class CrossMatchThreeMod : public Module {
public:
    void setActivityData(const Value& /*changes*/, bool /*reset*/ = false) { unbuilt(); }
};

inline CrossMatchThreeMod& crossMatchThreeMod() { return module<CrossMatchThreeMod>(); }
