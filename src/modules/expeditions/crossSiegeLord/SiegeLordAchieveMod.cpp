/*
 * Works out which achievements of the conquest are reached or claimed, and requests their lists
 * and rewards. The role record of crossSiegeLordMod is the shared state: replies write progress
 * and claims there, and the states are computed from it on demand. Own and allied achievements
 * note one claimed step for each task type, while the special one has a single row of goals and a
 * list of claimed steps. Only the one-key red dots are a stored result, which
 * setOneKeyAchievementTaskRed has to renew.
 */
#include "modules/expeditions/crossSiegeLord/SiegeLordAchieveMod.h"

#include "enum/CLASS_TASK_TYPE_CFG.h"
#include "modules/expeditions/crossSiegeLord/tables.h"
#include "modules/timed/tableRows.h"
#include "ui/GameUi.h"

#include <algorithm>

namespace {
constexpr int own = CLASS_TASK_TYPE_CFG::SIGLE_SIEGE_LORD, allied = CLASS_TASK_TYPE_CFG::ALLIES_SIEGE_LORD,
              special = CLASS_TASK_TYPE_CFG::SPECIAL_SIEGE_LORD;

// With which the names of a class's fields begin.
std::string prefixOf(int taskClass) {
    return taskClass == own ? "Person" : taskClass == allied ? "Allies" : "PersonSpecial";
}
// Gives "PersonAchieveStat" for the own class; the same name is used in the role record and in the
// one-key reply.
std::string claimsOf(int taskClass) { return prefixOf(taskClass) + "AchieveStat"; }
}

Value SiegeLordAchieveMod::getSiegeLordAchievementTaskCfg(int taskClass) {
    return filtered(siegeLord::getCrossSiegeLordTbData("TbCrossSiegelordAchieve"), {{"AchieveType", taskClass}});
}

Value SiegeLordAchieveMod::getSiegeLordAchievementTaskTypeCfg(const Value& taskType, const Value& classId) {
    return configRow("TcTaskType", {{"ClassId", classId}, {"TaskType", taskType}});
}

// The special claims are left out because they are a list of steps, not steps by task type; the
// special methods read them themselves.
Achievements SiegeLordAchieveMod::ofClass(int taskClass) const {
    return {getSiegeLordAchievementTaskCfg(taskClass), role()[prefixOf(taskClass) + "AchieveList"],
        taskClass == special ? Value() : role()[claimsOf(taskClass)]};
}

StepState SiegeLordAchieveMod::getSiegeLordAchievementBtnStatus(const Value& row) const {
    return ofClass(row["AchieveType"].within(0, std::max({own, allied, special}))).stateOf(row);
}

// Only the first row of the special class is used.
Value SiegeLordAchieveMod::specialRow() { return getSiegeLordAchievementTaskCfg(special)[1]; }
std::int64_t SiegeLordAchieveMod::specialProgress() const {
    return ofClass(special).reachedOf(specialRow()["TaskType"]);
}

std::pair<Value, int> SiegeLordAchieveMod::getSpecialAchievementIndexCfg(std::int64_t progress) {
    const Value row = specialRow(), goals = row["CountData"];
    if (goals.size() == 0) return {Value::table(), 0};
    // Goals must ascend, as the count stops at the first one not reached. With goals 10, 20, 30
    // and progress 25, two are reached and the third is returned as next; from 30 on, all three
    // are reached and the third is still returned.
    int reached = 0;
    while (reached < goals.size() && goals[reached + 1].integer() <= progress) reached++;
    const int next = std::min(reached + 1, goals.size());
    return {Value{{"awardList", row["AwardList"][next]}, {"count", goals[next]}}, reached};
}

Value SiegeLordAchieveMod::sortSiegeLordSpecialAchievementTask(Value steps) {
    // The values of StepState decide which group comes first; within a group the steps keep their
    // numeric order.
    sortBy(steps, [](const Value& step) { return std::pair(step["status"].integer(), step["index"].integer()); });
    return steps;
}

std::pair<Value, Value> SiegeLordAchieveMod::sortSiegeLordSpecialAchievementTask2() const {
    constexpr int firstOffset = 60, rowHeight = 114;
    const int count = specialRow()["CountData"].size(),
              reached = getSpecialAchievementIndexCfg(specialProgress()).second;
    const Value claimed = role()[claimsOf(special)], steps = Value::table(), offsets = Value::table();
    for (int step = 1; step <= count; step++) {
        // With 2 steps reached and step 1 claimed, step 1 is done, 2 is claimable and 3 is ahead.
        const StepState state = step > reached              ? StepState::ahead
                                : containsId(claimed, step) ? StepState::done
                                                            : StepState::claimable;
        steps.push({{"index", step}, {"status", state}});
        // Offsets belong to places in the sorted list, not to step numbers: 60, 174, 288 and so
        // on. They are therefore not sorted along with the steps.
        offsets.push(firstOffset + (step - 1) * rowHeight);
    }
    return {sortSiegeLordSpecialAchievementTask(steps), offsets};
}

// Compares counts, so it relies on each claimed step being in the list once. The button goes when
// every goal is claimed.
bool SiegeLordAchieveMod::IsExistSpecailBtn() const {
    return role()[claimsOf(special)].size() < specialRow()["CountData"].size();
}
bool SiegeLordAchieveMod::canClaim() const { return ofClass(own).canClaim() || ofClass(allied).canClaim(); }

bool SiegeLordAchieveMod::canClaimSpecial() const {
    // One step claimed and two reached means that a reward waits.
    return role()[claimsOf(special)].size() < getSpecialAchievementIndexCfg(specialProgress()).second;
}

void SiegeLordAchieveMod::setOneKeyAchievementTaskRed() {
    *reds = {ofClass(own).canClaim(), ofClass(allied).canClaim()};
}

void SiegeLordAchieveMod::requestAchieve(Callback<> done) {
    send(20254, {}, [done](const Value& reply) {
        // Claims come inside `AchieveRole`, the progress lists at the top of the reply. Both are
        // stored before `done`, so the caller can work out states at once.
        role().merge(picked(reply["AchieveRole"], {"AlliesAchieveStat", "PersonAchieveStat"}));
        role().merge(picked(reply, {"PersonAchieveList", "AlliesAchieveList"}));
        crossSiegeLordMod().takeReply(reply);
        done();
    });
}

void SiegeLordAchieveMod::requestSpecialAchieve(Callback<> done) {
    // In a truce nothing is sent and `done` is not called.
    if (isTruce()) return;
    send(20256, {}, [done](const Value& reply) {
        role().merge(picked(reply["AchieveRole"], {"PersonSpecialAchieveStat"}));
        role().merge(picked(reply, {"PersonSpecialAchieveList"}));
        crossSiegeLordMod().takeReply(reply);
        done();
    });
}

void SiegeLordAchieveMod::takeClaim(int taskClass, const Value& taskType, std::int64_t step, const Value& reply) {
    // Noted before takeReply, so that claims in the reply's own role block have the last word.
    const Value claims = role().make(claimsOf(taskClass));
    // Special steps 1 and 2 end as a list of both; for another class, step 2 of a task type
    // replaces its step 1.
    if (taskClass == special) claims.push(step);
    else claims.set(taskType.text(), step);
    crossSiegeLordMod().takeReply(reply);
    receive(reply["AwardList"]);
}

void SiegeLordAchieveMod::requestReceiveAchieveRewared(
    int taskClass, const Value& taskType, std::int64_t step, Callback<> done) {
    send(20255, {{"AchieveType", taskClass}, {"TaskType", taskType}, {"Index", step}}, [=, this](const Value& reply) {
        takeClaim(taskClass, taskType, step, reply);
        done();
    });
}

void SiegeLordAchieveMod::requestSpecialAchieveRewared(const Value& taskType, std::int64_t step, Callback<> done) {
    if (isTruce()) return;
    send(20259, {{"TaskType", taskType}, {"Index", step}}, [=, this](const Value& reply) {
        takeClaim(special, taskType, step, reply);
        // Sent after the claim is noted, so that the last step's claim already gives false here.
        tell("cross_siege_lord_special_achievemt_btn", IsExistSpecailBtn());
        done();
    });
}

void SiegeLordAchieveMod::getOneKeyAchieveRewared(int taskClass, Callback<> done) {
    send(20265, {{"AchieveType", taskClass}}, [=, this](const Value& reply) {
        // The reply brings the claims of the whole class, which replace the old ones instead of
        // adding a single step.
        if (const Value claims = reply[claimsOf(taskClass)]) role().set(claimsOf(taskClass), claims);
        crossSiegeLordMod().takeReply(reply);
        save(reply["AwardList"]);
        // The award window opens only if there is something to show; `save` gets the list either
        // way.
        if (reply["AwardList"].size() > 0) gameUi().getOneKeyGetAchievementAward(reply["AwardList"]);
        done();
    });
}
