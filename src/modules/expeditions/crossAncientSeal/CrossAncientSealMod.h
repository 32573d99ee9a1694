// The ruins across servers.
#pragma once
#include "modules/Module.h"
#include "value/unbuilt.h"

class CrossAncientSealMod : public Module {
public:
    void setCrossRuinsData(const Value& /*block*/, Key /*key*/ = "") { unbuilt(); }

    // Rankings and their awards
    void getTheListOfSiteIndiana(int /*ranking*/, Reply done) { done(unbuilt()); }
    void getAncientActiveReward(int /*ranking*/, Reply done) { done(unbuilt()); }
};

inline CrossAncientSealMod& crossAncientSealMod() { return module<CrossAncientSealMod>(); }
