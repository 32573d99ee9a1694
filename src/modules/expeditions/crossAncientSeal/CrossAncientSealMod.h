// The ruins across servers.
#pragma once
#include "modules/Module.h"
#include "value/unbuilt.h"

class CrossAncientSealMod : public Module {
public:
    void setCrossRuinsData(const Value& /*block*/, Key /*key*/ = "") { unbuilt(); }

    // What the hub asks
    bool checkActivityOpen() const { return unbuilt(); }
    bool checkActivityInProgress() const { return unbuilt(); }
    bool checkActivityInApply() const { return unbuilt(); }
    bool checkActivityInAward() const { return unbuilt(); }
    bool getEntranceRedStatus() const { return unbuilt(); }
    Value getCrossRuinsData() const { return unbuilt(); }

    // Rankings and their awards
    void getTheListOfSiteIndiana(int /*ranking*/, Reply done) { done(unbuilt()); }
    void getAncientActiveReward(int /*ranking*/, Reply done) { done(unbuilt()); }
    Value getRuinsActivityData() const { return unbuilt(); }
};

inline CrossAncientSealMod& crossAncientSealMod() { return module<CrossAncientSealMod>(); }
