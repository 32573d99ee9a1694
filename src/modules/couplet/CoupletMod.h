// The couplet quiz.
#pragma once
#include "modules/Module.h"
#include "modules/data/DataMod.h"
#include "modules/unbuilt.h"
#include "value/lists.h"

#include <utility>

// Declares the state, the rounds and the requests of the quiz, and looks up couplets in the
// configuration table TcCouplet. The requests take callbacks rather than return a result, so a
// screen continues in the callback it passes.
class CoupletMod : public Module {
public:
    Value getActivityCfg() const { return unbuilt(); }
    Value getRoleRecord() const { return unbuilt(); }
    Value getRoleRank() const { return unbuilt(); }
    Value getRank() const { return unbuilt(); }
    Value getUseTime() const { return unbuilt(); }
    Value getFirstRole() const { return unbuilt(); }    // who finished the round first
    void setFirstRole(Key /*name*/, const Value& /*value*/) { unbuilt(); }
    bool getFlag() const { return unbuilt(); }
    void setFlag() { unbuilt(); }

    // The round that runs, or else the next one
    Value getCurRoundInfo() const { return unbuilt(); }
    int getRoundId() const { return unbuilt(); }    // 1 to 4
    int getShowRoundId() const { return unbuilt(); }
    Value getCoupletQuestionList() const { return unbuilt(); }
    Value getCoupletAnswerRandom() const { return unbuilt(); }
    Value getOpenTime() const { return unbuilt(); }
    Value getCloseTime() const { return unbuilt(); }
    Value getRoundFinishTime() const { return unbuilt(); }
    // Matches on the row's CoupletId field, reading the table from dataMod at each call.
    Value getTcCouplet(const Value& coupletId) const {
        return findRecord(dataMod().getTcData("TcCouplet"), {{"CoupletId", coupletId}});
    }
    std::pair<Value, Value> getCoupletAward() const { return unbuilt(); }    // for each question, for the ranks

    // Requests
    void enterActivity(Callback<> done = {}) {
        done();
        unbuilt();
    }
    // The callback runs inside this call, before it returns, so whatever it uses must be ready
    // beforehand. The same holds for done in the other requests here.
    void coupletAnswer(const Value& /*character*/, Callback<> done) {
        done();
        unbuilt();
    }
    void resetAnswer(Callback<> done) {
        done();
        unbuilt();
    }
    void affirmSubmit(Callback<> done, Callback<> /*right*/, Callback<> /*wrong*/) {
        done();
        unbuilt();
    }
    void getCoupletRank(Callback<> done) {
        done();
        unbuilt();
    }
};

inline CoupletMod& coupletMod() { return module<CoupletMod>(); }
