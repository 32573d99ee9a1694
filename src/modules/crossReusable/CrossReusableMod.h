// The returning boss activity across servers.
#pragma once
#include "modules/Module.h"
#include "modules/unbuilt.h"

class CrossReusableMod : public Module {
public:
    void setReusableActivity(const Value& /*changes*/) { unbuilt(); }
};

inline CrossReusableMod& crossReusableMod() { return module<CrossReusableMod>(); }
