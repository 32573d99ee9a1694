// The academy contest.
#pragma once
#include "modules/Module.h"
#include "value/unbuilt.h"

class CrossContendMod : public Module {
public:
    Value getCrossContendRankMeetMinisterList() const { return unbuilt(); }    // ministers of a rank that may take part
    void enterMainScene(Callback<> /*entered*/ = {}) { unbuilt(); }
    void syncCrossContendData(const Value& /*block*/) { unbuilt(); }
    void updateCrossContendActivity(const Value& /*changes*/, Key /*key*/ = "") { unbuilt(); }

    // Rankings and their awards
    Value getCrossContendRankListRankData(int /*ranking*/) const { return unbuilt(); }
    void getCrossContendRankList(int /*ranking*/, Reply done) { done(unbuilt()); }
    void getCrossContendRankAward(int /*ranking*/, Reply done) { done(unbuilt()); }
};

inline CrossContendMod& crossContendMod() { return module<CrossContendMod>(); }
