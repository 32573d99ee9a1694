// The trade sea.
#pragma once
#include "modules/Module.h"
#include "value/unbuilt.h"

class CrossSeaTradeMod : public Module {
public:
    Value getActivityData() const { return unbuilt(); }
    void setLocalData(Key /*key*/, const Value& /*value*/) { unbuilt(); }
    void syncSeaTradeData(const Value& /*block*/) { unbuilt(); }
    void setRedPointStvaluesetatus(const Value& /*badges*/, const Value& /*value*/ = {}) { unbuilt(); }
    void updateSpecValueTo(const Value& /*values*/) { unbuilt(); }

    // Rankings and their awards
    void getCrossSeaTradeGroupRankAward(Reply done) { done(unbuilt()); }
};

inline CrossSeaTradeMod& crossSeaTradeMod() { return module<CrossSeaTradeMod>(); }
