/*
 * Counts the player's task progress in the role's `PatrolTasks` and compares it with the target of
 * the task now shown. The shown task's id follows from the role's `TaskId`, and its type picks the
 * entry whose `AchieveData` is read. An action is reported after its reply was taken; it is
 * counted here if the reply brought no task records of its own, and the screens are told either
 * way. Claiming asks for the id after `TaskId` and stores the id that the reply brings.
 */
#include "modules/expeditions/crossPatrol/CrossPatrolTaskMod.h"

#include "enum/CLASS_TASK_TYPE_CFG.h"
#include "modules/expeditions/crossPatrol/CrossPatrolCultivateMod.h"
#include "modules/expeditions/crossPatrol/CrossPatrolQuestMod.h"
#include "tools/lists.h"
#include "value/lists.h"

#include <algorithm>

using namespace crossPatrol;

namespace {
// The values run on from 2, so `reachFeat` is 3 and `wearFeatures` is 8. They are matched against
// `TaskType` in the configuration and in the stored entries, so a new type must not shift the
// others.
enum TaskType { collectQuests = 2, reachFeat, useSpeedUps, spendCoins, useMeritCards, raiseStars, wearFeatures };

Value entriesOf(const Value& tasks, TaskType type) { return filtered(tasks, {{"TaskType", type}}); }

// An entry that is already there keeps its count; only a missing type is begun at 0.
void begin(const Value& tasks, TaskType type) {
    if (entriesOf(tasks, type).size() == 0) tasks.push({{"TaskType", type}, {"AchieveData", 0}});
}

// Relies on the filtered list holding the same entries as `tasks`, so that setting one changes the
// stored record.
void add(const Value& tasks, TaskType type, std::int64_t amount) {
    begin(tasks, type);
    for (const Value& entry : entriesOf(tasks, type).items())
        entry.set("AchieveData", entry["AchieveData"].integer() + amount);
}

// Keeps the best value instead of a sum: with 500 stored, 450 changes nothing and 620 replaces it.
// Unlike `add`, it begins no entry, so for a type without one it does nothing.
void raiseTo(const Value& tasks, TaskType type, std::int64_t reached) {
    for (const Value& entry : entriesOf(tasks, type).items())
        if (reached > entry["AchieveData"].integer()) entry.set("AchieveData", reached);
}

// Gives 0 when there are no ministers, which can never raise an entry.
std::int64_t highestFeat(const Value& ministers) {
    std::int64_t highest = 0;
    for (const Value& minister : ministers.items()) highest = std::max(highest, minister["Feat"].integer());
    return highest;
}
}

std::int64_t CrossPatrolTaskMod::getCrossPatrolMaxTaskId() {
    const Value tasks = getCrossPatrolCfg("TcCrossPatrolTask");
    // Lists count from 1, so the index `size()` is the last row. The rows must stand in the order
    // of their ids for this to be the highest.
    return tasks[tasks.size()]["TaskId"].integer();
}

Value CrossPatrolTaskMod::getCrossPatrolTaskCfg(const Value& taskId) {
    return findRecord(getCrossPatrolTbData("TbCrossPatrolTaskCfg"), {{"TaskId", taskId}});
}

Value CrossPatrolTaskMod::getCrossPatrolTaskTypeCfg(const Value& taskType, int classId) {
    return findRecord(getCrossPatrolCfg("TcTaskType"), {{"ClassId", classId}, {"TaskType", taskType}});
}

std::int64_t CrossPatrolTaskMod::getCrossPatrolNowShowTaskId() const {
    // With ten tasks, a `TaskId` of 4 shows task 5, and a `TaskId` of 10 shows task 10 again.
    return role()["TaskId"].integer() + (getCrossPatrolCompleteTaskFlag() ? 0 : 1);
}

Value CrossPatrolTaskMod::shownTask() const {
    return getCrossPatrolCfg("TcCrossPatrolTask", getCrossPatrolNowShowTaskId());
}

std::string CrossPatrolTaskMod::getCrossPatrolTaskName() const {
    const Value type =
        getCrossPatrolTaskTypeCfg(shownTask()["TaskType"], CLASS_TASK_TYPE_CFG::CROSS_PATROL_TASK_CLASSID);
    return std::to_string(getCrossPatrolNowShowTaskId()) + "." + type["TaskDesc"].text();
}

std::int64_t CrossPatrolTaskMod::getCrossPatrolSubTaskAchieveData(const Value& taskType) const {
    return findRecord(role()["PatrolTasks"], {{"TaskType", taskType}})["AchieveData"].integer();
}

CrossPatrolTaskMod::Progress CrossPatrolTaskMod::shownProgress() const {
    const Value task = shownTask();
    // A feat target is configured as a ratio of the event's base: 1.5 with a base of 1000 asks for
    // 1500. The other types take their value as it stands.
    const double unit = task["TaskType"] == reachFeat ? featBase() : 1;
    return {getCrossPatrolSubTaskAchieveData(task["TaskType"]), roundedUp(task["ProgressValue"].number() * unit)};
}

bool CrossPatrolTaskMod::getCrossPatrolTaskAwardFlag() const {
    const auto [reached, target] = shownProgress();
    // Without a row for the task, reached and target would both read as 0 and pass the comparison,
    // so the row itself is tested too.
    return shownTask() && reached >= target;
}

void CrossPatrolTaskMod::updateCrossPatrolUpdateTask(int action, const Value& reply, std::int64_t used) {
    // Task records in the reply already include this action; counting it again would add it twice.
    if (!carries(reply, "PatrolTasks")) count(action, reply, used);
    tell("update_cross_patrol_task_award_status");
}

// The feat is only ever counted into an entry that the server has begun.
void CrossPatrolTaskMod::count(int action, const Value& reply, std::int64_t used) {
    const Value tasks = joined({role()["PatrolTasks"]}), ministers = role()["CrossPatrolMinisters"];
    // The list is put on the role before counting, because the helpers change it in place and the
    // entries they begin must land in the list that the role holds.
    role().set("PatrolTasks", tasks);
    switch (action) {
    case 22726:
        // Spending is the drop from `oldCoin` to `Coin`: 900 to 650 adds 250. If the coins rose, 0
        // is added, so progress never falls.
        return add(
            tasks, spendCoins, std::max<std::int64_t>(role()["oldCoin"].integer() - role()["Coin"].integer(), 0));
    case 22762:
    // Both actions are counted by `RemoveQuests`; the caller that collects a single quest wraps it
    // into such a list first.
    case 22763: return add(tasks, collectQuests, reply["RemoveQuests"].size());
    case 22765: return add(tasks, useSpeedUps, used);
    case 22769: return add(tasks, raiseStars, 1);
    case 22770:
        raiseTo(tasks, reachFeat, highestFeat(ministers));
        // `raiseTo` skips a type without an entry, so this one is begun first. The number raised
        // to is that of ministers now wearing a feature, so taking one off does not lower the
        // progress.
        begin(tasks, wearFeatures);
        return raiseTo(tasks, wearFeatures,
            filter(ministers, [](const Value& minister) { return minister["FeatureId"].integer() != 0; }).size());
    case CrossPatrolCultivateMod::spendMeritCards:
        raiseTo(tasks, reachFeat, highestFeat(ministers));
        return add(tasks, useMeritCards, used);
    }
}

void CrossPatrolTaskMod::getCrossPatrolQuestTaskAward(Reply done) {
    // `TaskId` is the last claimed task, so the one asked for is the next.
    send(22767, {{"TaskId", role()["TaskId"].integer() + 1}}, [this, done](const Value& reply) {
        role().merge(picked(reply, {"TaskId", "QuestExp"}));
        crossPatrolMod().takeReply(reply);
        receive(reply["AwardList"]);
        tell("update_cross_patrol_one_key_get_award_btn_show");
        tell("update_cross_patrol_cultivate_top");
        tell("update_cross_patrol_cultivate_role_info");
        if (reply["Quests"])
            tell("cross_patrol_update_building_lv", crossPatrolQuestMod().getCrossPatrolUpdateLvQuestList());
        done(reply);
    });
}
