// The sieges of server cities.
#pragma once
#include "modules/Module.h"
#include "modules/unbuilt.h"

class CrossSiegeMod : public Module {
public:
    bool checkShowActivityRedDot() const { return unbuilt(); }
    Value getSelfElephantCount() const { return 0; }    // unbuilt()
    void syncCrossSiegeData(const Value& /*block*/) { unbuilt(); }
};

inline CrossSiegeMod& crossSiegeMod() { return module<CrossSiegeMod>(); }
