// Fishing.
#pragma once
#include "modules/Module.h"
#include "modules/timed/phases.h"
#include "value/unbuilt.h"

class FishGamesMod : public Module {
public:
    void enterCrossFishGamesScene(Callback<> /*entered*/ = {}) { unbuilt(); }
    void syncFishGamesData(const Value& /*block*/) { unbuilt(); }

    // What the hub asks
    bool checkActivityExist() const { return unbuilt(); }
    Phase getCrossFishGamesStage() const { return unbuilt(); }
    bool getFishRedPointStatus(Key /*key*/) const { return unbuilt(); }

    // Rankings and their awards
    Value getRoleData() const { return unbuilt(); }
    void requestRankListData(const Value& /*request*/, Reply done) { done(unbuilt()); }
    void getRankListAward(int /*ranking*/, Reply done) { done(unbuilt()); }
};

inline FishGamesMod& fishGamesMod() { return module<FishGamesMod>(); }
