// The feast game.
#pragma once
#include "modules/Module.h"
#include "modules/unbuilt.h"

// Receives changes of the feast activity, through the shared instance manHanFeastMod().
class ManHanFeastMod : public Module {
public:
    void updateManHanFeastActivity(const Value& /*changes*/) { unbuilt(); }
};

inline ManHanFeastMod& manHanFeastMod() { return module<ManHanFeastMod>(); }
