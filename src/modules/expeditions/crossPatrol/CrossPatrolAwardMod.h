// The patrol's pass, whose levels are reached by spending vitality, and its rankings with their awards.
#pragma once
#include "modules/expeditions/crossPatrol/Subject.h"
#include "modules/timed/passCard.h"

class CrossPatrolAwardMod : public crossPatrol::Subject {
public:
    // The pass
    bool getCrossPatrolIsOnRoster() const { return bool(role()["JoinStatus"]); }
    static Value getPassCardAward();    // the rows
    static PassUnlocks passUnlocks();
    Value getActiveFuncData(const Value& rows = {});
    void setCrossPatrolActiveRed();
    bool getCrossPatrolRechargeUnlockType();    // whether dispatches have the buyer's privilege
    // The awards are saved, and the caller shows them.
    void requestActiveAward(const Value& stageId, Reply done) { claimPass(22729, {{"StageId", stageId}}, done); }
    void onekeyRequestActiveAward(Reply done) { claimPass(22730, {}, done); }

    // Rankings
    enum Ranking { personal = 1, alliance, final };
    Value getRankAwardData(Ranking kind);
    void getCrossPatrolGetRankList(const Value& last, int ranking, Reply done);
    void getCrossPatrolAward(int ranking, Reply done);
    void getCrossPatrolFinalAward(Reply done);

private:
    void lockPassOffRoster();
    void claimPass(int action, Value fields, Reply done);
    void markClaimed(Key claim, Key redFlag);
};

inline CrossPatrolAwardMod& crossPatrolAwardMod() { return module<CrossPatrolAwardMod>(); }
