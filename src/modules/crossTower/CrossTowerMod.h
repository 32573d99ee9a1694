// The tower climb.
#pragma once
#include "modules/Module.h"
#include "modules/unbuilt.h"

// Gives callers the way into the tower and a method for its data, both passing to `unbuilt()`.
class CrossTowerMod : public Module {
public:
    void enterCrossTowerScene(Callback<> /*entered*/ = {}) { unbuilt(); }
    void syncCrossTowerData(const Value& /*block*/) { unbuilt(); }
};

inline CrossTowerMod& crossTowerMod() { return module<CrossTowerMod>(); }
