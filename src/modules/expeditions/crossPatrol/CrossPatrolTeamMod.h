// The patrol's rankings of single ministers, and the teams that players form by applying and inviting.
#pragma once
#include "modules/expeditions/crossPatrol/Subject.h"
#include "modules/timed/KeptForEvent.h"

// Holds the ranks and team data of the current event and offers the requests that fill them.
// Replies are merged into one table, which the getters and the sorted lists read, so those have
// nothing to show until a ranking was entered. The table is dropped at `init`.
class CrossPatrolTeamMod : public crossPatrol::Subject {
public:
    Value getMinisterRankData() const { return login->ranks; }    // {MemberInfoList, MinisterRankInfo, ...}
    // A merge, so fields that `changes` does not name keep their value.
    void setMinisterRankData(const Value& changes) { login->ranks.merge(changes); }

    bool getIsTeam(const Value& roleId) const;
    static Value sortMemberTeamFeat(const Value& members);    // the highest first
    Value sortMemberInfoList() const;                         // the player's team, in the order of joining

    void enterMinisterRankTab(const Value& ministerId, Reply done);
    void getMinisterRankInfo(const Value& ministerId, Reply done);

    // A player is addressed by both ids together; each request about another player sends the
    // pair.
    struct Player {
        Value roleId, serverId;
    };
    void getTeamMemberList(int applyType, Reply done, Reply failed = {});
    // Takes no failure callback, unlike `getTeamMemberList`, so a caller does not hear of a
    // refusal.
    void getTeamMemberListInfo(int applyType, Reply done) { send(22777, {{"ApplyType", applyType}}, done); }
    void applyTeam(int applyType, const Player& asked, Reply done, Reply failed = {});
    void cancelApplyTeam(const Player& asked, Reply done, Callback<> failed = {});
    void agreeTeamApply(int applyType, const Player& applicant, Reply done, Reply failed = {});
    void refuseTeamApply(int applyType, const Player& applicant, Reply done, Callback<> failed = {});

private:
    struct Login {
        // Begins as an empty table, so that merging and reading work before the first reply.
        Value ranks = Value::table();
    };
    void init() override { login.clear(); }

    KeptForEvent<Login> login{*this};
};

inline CrossPatrolTeamMod& crossPatrolTeamMod() { return module<CrossPatrolTeamMod>(); }
