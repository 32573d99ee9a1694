/*
 * Joins the patrol event's achievement table with what the player's record says is reached and
 * claimed, for two classes of tasks: the player's and the alliance's. targetsOf gives the
 * thresholds and standingIn the progress; ofClass puts both together, and from this come the red
 * marks and the answer whether something can be claimed. The requests at the end load the
 * achievements, claim one step or claim a whole class.
 */
#include "modules/expeditions/crossPatrol/CrossPatrolAchieveMod.h"

#include "enum/CLASS_TASK_TYPE_CFG.h"
#include "tools/numbers.h"
#include "ui/GameUi.h"

namespace {
constexpr int ofPlayer = CLASS_TASK_TYPE_CFG::CROSS_PATROL_PERSONAL_CLASSID;
constexpr int ofAlliance = CLASS_TASK_TYPE_CFG::CROSS_PATROL_ALLIANCE_CLASSID;
}

Value CrossPatrolAchieveMod::getAchievementTaskCfg(const Value& taskClass) {
    return filtered(crossPatrol::getCrossPatrolTbData("TbCrossPatrolAchievementCfg"), {{"TaskClass", taskClass}});
}

// If several rows fit, the last one counts. Without a row both lists are empty tables, so callers
// can go through them unchecked.
CrossPatrolAchieveMod::Steps CrossPatrolAchieveMod::getAchievementGearList(
    const Value& taskClass, const Value& taskType) {
    const Value rows = filtered(getAchievementTaskCfg(taskClass), {{"TaskType", taskType}}), last = rows[rows.size()];
    return {tableOr(last["CountData"]), tableOr(last["AwardList"])};
}

// The thresholds of the player's feat are configured as ratios.
Value CrossPatrolAchieveMod::targetsOf(const Value& taskClass, const Value& taskType) const {
    constexpr int reachFeat = 3;
    const Value thresholds = getAchievementGearList(taskClass, taskType).thresholds;
    // Only type 3 of the player's class is converted; the same type in the alliance's class keeps
    // its configured numbers. With a base of 2000 a ratio of 0.5 becomes a target of 1000.
    if (taskClass != ofPlayer || taskType != reachFeat) return thresholds;
    const Value feats = Value::table();
    for (const Value& ratio : thresholds.items()) feats.push(getNumFormPrecision(ratio.number() * featBase(), 3));
    return feats;
}

// Leaves the rows empty, which is enough for asking what is reached or claimed; ofClass fills them
// in. Another class gives an empty standing.
Achievements CrossPatrolAchieveMod::standingIn(const Value& taskClass) {
    if (taskClass == ofPlayer) return {{}, role()["PersonalAchieveList"], role()["PersonalAchieveStatus"]};
    if (taskClass == ofAlliance) return {{}, role()["AlliesAchieveList"], role()["AlliesAchieveStatus"]};
    return {};
}

Achievements CrossPatrolAchieveMod::ofClass(int taskClass) const {
    Achievements achievements = standingIn(taskClass);
    // Copied because `CountData` is overwritten below. In the shared table a ratio of 0.5 would
    // turn into 1000 and be multiplied by the base again on the next call.
    achievements.rows = getAchievementTaskCfg(taskClass).copy();
    for (const Value& row : achievements.rows.items()) row.set("CountData", targetsOf(taskClass, row["TaskType"]));
    return achievements;
}

std::int64_t CrossPatrolAchieveMod::getSubAchievementStatus(const Value& taskType, const Value& taskClass) const {
    return standingIn(taskClass).claimedOf(taskType);
}

std::int64_t CrossPatrolAchieveMod::getSubAchievementAchieveNum(const Value& taskType, const Value& taskClass) const {
    return standingIn(taskClass).reachedOf(taskType);
}

// Targets are worked out from the table again, not read from the row, so a raw row and one from
// ofClass give the same state.
StepState CrossPatrolAchieveMod::getAchievementBtnStatus(const Value& row) const {
    const Value taskClass = row["TaskClass"], taskType = row["TaskType"];
    return stepState(targetsOf(taskClass, taskType), getSubAchievementStatus(taskType, taskClass),
        getSubAchievementAchieveNum(taskType, taskClass));
}

bool CrossPatrolAchieveMod::canClaim() const { return ofClass(ofPlayer).canClaim() || ofClass(ofAlliance).canClaim(); }

// Keeps the two classes apart in `reds`, while the event's `TaskRed` is set if either has
// something to claim.
void CrossPatrolAchieveMod::setOneKeyAchievementTaskRed() {
    *reds = {ofClass(ofPlayer).canClaim(), ofClass(ofAlliance).canClaim()};
    crossPatrolMod().setRedFlag("TaskRed", reds->own || reds->allied);
}

void CrossPatrolAchieveMod::requestPatolAchieve(Callback<> done) {
    sendAndTake(22731, {}, [done](Value) { done(); });
}

void CrossPatrolAchieveMod::requestPatolAchieveRewared(
    int achieveType, const Value& taskType, std::int64_t index, Callback<> done) {
    const Value fields = {{"AchieveType", achieveType}, {"TaskType", taskType}, {"Index", index}};
    sendAndTake(22732, fields, [this, done](const Value& reply) {
        receive(reply["AwardList"]);
        done();
    });
}

// Unlike a single claim, the awards go through save instead of receive, and the popup is opened
// here, though not for an empty list. `done` is called in either case, without waiting for the
// popup.
void CrossPatrolAchieveMod::getOneKeyPatolAchieveRewared(int achieveType, Callback<> done) {
    sendAndTake(22733, {{"AchieveType", achieveType}}, [this, done](const Value& reply) {
        const Value awards = reply["AwardList"];
        save(awards);
        if (awards.size() > 0) gameUi().getOneKeyGetAchievementAward(awards);
        done();
    });
}
