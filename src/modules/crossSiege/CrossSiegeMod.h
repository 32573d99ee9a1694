// The sieges of server cities.
#pragma once
#include "modules/Module.h"
#include "modules/unbuilt.h"

class CrossSiegeMod : public Module {
public:
    Value getCrossSiegeStatus() const { return 0; }    // unbuilt(): a CROSS_SIEGE_STATUS
    void enterCrossSiegeScene(bool /*dropPushLabel*/, Callback<> /*failed*/, Callback<> /*entered*/) { unbuilt(); }
    bool checkShowActivityRedDot() const { return unbuilt(); }
    Value getSelfElephantCount() const { return 0; }    // unbuilt()
    void syncCrossSiegeData(const Value& /*block*/) { unbuilt(); }
};

inline CrossSiegeMod& crossSiegeMod() { return module<CrossSiegeMod>(); }
