/*
 * Sends the requests about minister rankings and teams, and keeps what they bring in one record,
 * `login->ranks`. Entering a ranking merges its reply into that record before the team events go
 * out, and agreeing to an application does the same before its callback runs. The membership test
 * and the list in order of joining read from that record, so they show what the latest of these
 * replies left there. The requests to apply, cancel or refuse leave it as it is.
 */
#include "modules/expeditions/crossPatrol/CrossPatrolTeamMod.h"

#include "tools/time.h"

namespace {
// Each of these gets the same two counts when a ranking is entered, so a further view of the team
// needs only its event added here.
constexpr const char* teamEvents[] = {"cross_patrol_cultivate_teamInfo_show", "cross_patrol_cultivate_update_teamInfo",
    "cross_patrol_main_teamInfo_show", "cross_patrol_main_update_teamInfo", "cross_patrol_tower_teamInfo_show",
    "cross_patrol_tower_update_teamInfo", "cross_patrol_main_dialog_teamInfo_show",
    "cross_patrol_main_dialog_update_teamInfo"};

// Agreeing and refusing send the same fields and differ only in the action number.
Value decisionOn(int applyType, const CrossPatrolTeamMod::Player& applicant) {
    return {{"ApplyType", applyType}, {"ApplyRid", applicant.roleId}, {"ApplyServerId", applicant.serverId}};
}
}

bool CrossPatrolTeamMod::getIsTeam(const Value& roleId) const {
    // With no member list stored the loop has nothing to compare, and the answer is false.
    for (const Value& member : login->ranks["MemberInfoList"].items())
        if (isSameId(member["RoleGuid"], roleId)) return true;
    return false;
}

Value CrossPatrolTeamMod::sortMemberTeamFeat(const Value& members) {
    const Value list = tableOr(members);
    // The sort is ascending, so the feat is negated to put the highest first: 300 and 500 become
    // -300 and -500, and 500 leads.
    sortBy(list, [](const Value& member) { return -member["TeamFeat"].number(); });
    return list;
}

Value CrossPatrolTeamMod::sortMemberInfoList() const {
    const Value members = tableOr(login->ranks["MemberInfoList"]);
    sortBy(members, [](const Value& member) { return momentOf(member["JoinTime"]); });
    return members;
}

void CrossPatrolTeamMod::enterMinisterRankTab(const Value& ministerId, Reply done) {
    sendAndTake(22772, {{"MinisterId", ministerId}}, [this, done](const Value& reply) {
        // Merged before the events are told, so that a listener reading the ranks finds this reply
        // in them.
        setMinisterRankData(reply);
        save(reply["AwardList"]);
        for (const char* event : teamEvents)
            tell(event, {{"invitedCount", reply["InvitedNum"]}, {"applyedCount", reply["ApplyedNum"]}});
        done(reply);
    });
}

void CrossPatrolTeamMod::getMinisterRankInfo(const Value& ministerId, Reply done) {
    send(22773, {{"MinisterId", ministerId}}, [this, done](const Value& reply) {
        login->ranks.set("MinisterRankInfo", reply["MinisterRankInfo"]);    // the one before is another minister's
        done(reply);
    });
}

void CrossPatrolTeamMod::getTeamMemberList(int applyType, Reply done, Reply failed) {
    sendFailingFirst(22774, {{"ApplyType", applyType}}, done, failed);
}

void CrossPatrolTeamMod::applyTeam(int applyType, const Player& asked, Reply done, Reply failed) {
    sendFailingFirst(22775,
        {{"ApplyType", applyType}, {"ApplyedRid", asked.roleId}, {"ApplyedServerId", asked.serverId}}, done, failed);
}

void CrossPatrolTeamMod::cancelApplyTeam(const Player& asked, Reply done, Callback<> failed) {
    sendFailingFirst(22776, {{"ApplyedRid", asked.roleId}, {"ApplyedServerId", asked.serverId}}, done,
        [failed](Value) { failed(); });
}

void CrossPatrolTeamMod::agreeTeamApply(int applyType, const Player& applicant, Reply done, Reply failed) {
    const auto joined = [this, done](const Value& reply) {
        // The ranks are brought up to date before `done`, so the caller can read the team from
        // them at once.
        setMinisterRankData(reply);
        done(reply);
    };
    sendFailingFirst(22778, decisionOn(applyType, applicant), joined, failed);
}

void CrossPatrolTeamMod::refuseTeamApply(int applyType, const Player& applicant, Reply done, Callback<> failed) {
    sendFailingFirst(22779, decisionOn(applyType, applicant), done, [failed](Value) { failed(); });
}
