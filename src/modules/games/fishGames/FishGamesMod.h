// Fishing.
#pragma once
#include "modules/Module.h"
#include "value/unbuilt.h"

class FishGamesMod : public Module {
public:
    void enterCrossFishGamesScene(Callback<> /*entered*/ = {}) { unbuilt(); }
    void syncFishGamesData(const Value& /*block*/) { unbuilt(); }

    // Rankings and their awards
    Value getRoleData() const { return unbuilt(); }
    void requestRankListData(const Value& /*request*/, Reply done) { done(unbuilt()); }
    void getRankListAward(int /*ranking*/, Reply done) { done(unbuilt()); }
};

inline FishGamesMod& fishGamesMod() { return module<FishGamesMod>(); }
