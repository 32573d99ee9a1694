/*
 * Holds the state of the recruiting event and sends its requests. The activity block gives the id
 * and the dates, while `login.store` gathers what the replies bring. Each reply passes through
 * `updateData` before awards are handled and the caller is told, so callbacks find the new state.
 * `getRecruitFriendTaskCfg` works out the step to show from the stored rows, progress and claims.
 */
#include "modules/social/recruitFriend/RecruitFriendMod.h"

#include "modules/player/item/ItemMod.h"
#include "modules/session/data/DataMod.h"
#include "modules/timed/Achievements.h"
#include "tools/time.h"
#include "value/lists.h"

namespace {
// The very second of the date already counts as come.
bool hasCome(const Value& date) { return dataMod().getNowTime() >= dateToSec(date); }
}

void RecruitFriendMod::init() {
    login = {};
    updataRecruitFriendActivity(dataMod().getRoleData("RecruitFriendActivity"));
}

void RecruitFriendMod::updataRecruitFriendActivity(const Value& block) {
    // `forgetEvent` clears all of `login`, the activity included. The block is therefore stored
    // only after the id has been noted, or it could be lost with the old event's data.
    noteEvent(block["ActivityId"]);
    login.activity = tableOr(block);
}

bool RecruitFriendMod::getRecruitFriendIsAwardTime() const { return hasCome(login.activity["AwardTime"]); }
bool RecruitFriendMod::getRecruitFriendAwardFlag() const { return hasCome(login.activity["EndTime"]); }
Value RecruitFriendMod::getPlayerRegressLimitParam() { return dataMod().getEnvCfg("PlayerRegressLimitParam"); }
Value RecruitFriendMod::getRecruitFriendRoleLv() { return dataMod().getEnvCfg("RecruitFriendRoleLv"); }

void RecruitFriendMod::updateData(const Value& reply) {
    // Replies carry only some of the blocks. Those that are absent keep their earlier value, and
    // those present replace it whole.
    for (const char* block :
        {"RecruitInvitedCfg", "RecruitTaskCfgs", "RoleRecruitFriendRecord", "RecruitTaskStat", "IsRecruitFriend"})
        if (reply[block]) login.store.set(block, reply[block]);
    // This follows the loop so that the claims land in the new record if the same reply brought
    // one.
    if (const Value claimed = reply["TaskComplete"])
        login.store.make("RoleRecruitFriendRecord").set("CompleteTask", claimed);
}

Value RecruitFriendMod::getRecruitFriendTaskCfg(const Value& taskType) const {
    const Value rows = filtered(login.store["RecruitTaskCfgs"], {{"TaskType", taskType}});
    if (rows.size() == 0) return {};
    // The steps have to be in the order of their ids, since the last claimed one is given to
    // `shownStep` as a position among the rows.
    sortBy(rows, [](const Value& row) { return row["TaskId"].integer(); });
    const std::int64_t progress = login.store["RecruitTaskStat"][taskType].integer();
    const Value lastClaimed = login.store["RoleRecruitFriendRecord"]["CompleteTask"][taskType];
    const auto [row, state] = shownStep(rows, "Condition", positionOf(rows, {{"TaskId", lastClaimed}}), progress);
    // A copy, so that `status` and `completeNum` do not end up in the stored configuration rows.
    const Value step = row.copy();
    step.set("status", state == StepState::done ? done : state == StepState::claimable ? claimable : ahead);
    step.set("completeNum", progress);
    return step;
}

void RecruitFriendMod::enterRecruitFriend(Callback<> entered) {
    send(18901, {}, [this, entered](const Value& reply) {
        updateData(reply);
        entered();
    });
}

void RecruitFriendMod::getRecruitFriendAward(const Value& taskType, const Value& taskId, Callback<> claimed) {
    send(18902, {{"TaskType", taskType}, {"TaskId", taskId}}, [this, claimed](const Value& reply) {
        updateData(reply);
        itemMod().receive(reply["AwardList"]);
        claimed();
    });
}

void RecruitFriendMod::recruitFriendFillInInviteCode(const Value& code, Callback<Value> taken) {
    send(18903, {{"InviteCode", code}}, [=, this](const Value& reply) {
        updateData(reply);
        // Set after `updateData`, since a record in the reply would replace the one that holds the
        // code.
        login.store.make("RoleRecruitFriendRecord").set("ReturnCode", code);
        // The awards are saved here and also handed to the caller, who has to show them.
        itemMod().saveAwardList(reply["AwardList"]);
        taken(reply["AwardList"]);
    });
}
