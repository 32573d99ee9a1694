// The ruins of the player's server.
#pragma once
#include "modules/Module.h"
#include "value/unbuilt.h"

class AncientSealMod : public Module {
public:
    Value getSetRuinsActivityData(const Value& /*activity*/ = {}) { return unbuilt(); }
    Value getRuinsRed() const { return unbuilt(); }
    void setRuinsRed(const Value& /*flags*/) { unbuilt(); }

    // Rankings and their awards
    Value getRankRewardInfo(int /*ranking*/) const { return unbuilt(); }
    Value getActivityDateInfo() const { return unbuilt(); }
    void getRuinRewardCfg(bool /*setRedFlags*/, Reply done) { done(unbuilt()); }
    void getAncientActiveReward(int /*ranking*/, Reply done) { done(unbuilt()); }
};

inline AncientSealMod& ancientSealMod() { return module<AncientSealMod>(); }
