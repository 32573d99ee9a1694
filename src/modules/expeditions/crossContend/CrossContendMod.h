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

    // What the hub asks
    bool checkActivityExist() const { return unbuilt(); }
    bool checkActivityInProgress() const { return unbuilt(); }
    bool checkActivityInApply() const { return unbuilt(); }
    bool checkActivityInAward() const { return unbuilt(); }
    bool getSetDialogRedStatus() const { return unbuilt(); }
    Value getCrossContendActivity() const { return unbuilt(); }

    // Rankings and their awards
    Value getCrossContendRankListRankData(int /*ranking*/) const { return unbuilt(); }
    void getCrossContendRankList(int /*ranking*/, Reply done) { done(unbuilt()); }
    void getCrossContendRankAward(int /*ranking*/, Reply done) { done(unbuilt()); }
};

inline CrossContendMod& crossContendMod() { return module<CrossContendMod>(); }
