// The rehearsal of the ministers.
#pragma once
#include "modules/Module.h"
#include "modules/timed/phases.h"
#include "value/unbuilt.h"

class MinisterRehearseMod : public Module {
public:
    void getMinisterRehearseSceneData(Callback<> /*done*/) { unbuilt(); }
    void syncCrossRehearseData(const Value& /*block*/) { unbuilt(); }

    // What the hub asks
    bool checkMinisterRehearseExist() const { return unbuilt(); }
    Phase getMinisterRehearseBtnStage() const { return unbuilt(); }
    bool checkMinisterRehearseInAward() const { return unbuilt(); }
    bool updateMinisterRehearseRedStatus() const { return unbuilt(); }
    Value getAllRank() const { return unbuilt(); }

    // Rankings and their awards
    Value getMinisterRehearseActiveRank() const { return unbuilt(); }
    void getMinisterRehearseRankAward(int /*ranking*/, Reply done) { done(unbuilt()); }
};

inline MinisterRehearseMod& ministerRehearseMod() { return module<MinisterRehearseMod>(); }
