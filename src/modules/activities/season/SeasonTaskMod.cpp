/*
 * Fetches challenge tasks by class, keeps them in the shared season record and derives sorted
 * lists and red flags from them. `namesOf` ties a class to the field that stores its tasks and to
 * its flag, so writers and readers meet under the same name.
 */
#include "modules/activities/season/SeasonTaskMod.h"

#include "enum/CLASS_TASK_TYPE_CFG.h"
#include "modules/activities/season/SeasonMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/session/data/DataMod.h"
#include "tools/lists.h"

namespace {
struct Names {
    const char *store, *red;
};
constexpr Names seasonTasks{"SeasonTaskList", "ChallengeSeaRed"}, eventTasks{"ActivityTaskList", "ChallengeActRed"};

const Names& namesOf(int taskClass) {
    return taskClass == CLASS_TASK_TYPE_CFG::DAN_SEASON_CLASSID ? seasonTasks : eventTasks;
}

// The enum's own order 0, 1, 2 would put tasks under way first, so claimable becomes 1, under way
// 2 and claimed 3. A status other than these three also sorts as 1.
int sortIdOf(const Value& status) {
    return status == SeasonSubject::claimed ? 3 : status == SeasonSubject::underWay ? 2 : 1;
}
}

void SeasonTaskMod::getSeasonTaskData(int taskClass, Reply done) {
    sendUnlessOver(19730, {{"ChallengeClass", taskClass}}, [taskClass, done](const Value& reply) {
        // A reply without tasks leaves the stored ones in place instead of emptying them.
        if (const Value tasks = reply["ChallengeTaskDict"]) activity().set(namesOf(taskClass).store, tasks);
        done(reply);
    });
}

void SeasonTaskMod::getSeasonTaskAward(const Value& challengeId, const Value& tab, Reply done) {
    sendUnlessOver(19731, {{"ChallengeId", challengeId}}, [tab, done](const Value& reply) {
        itemMod().receive(reply["AwardList"]);
        done(reply);
        eventManager().dispatchEvent("update_season_topAward_tab_panel_red", tab);
    });
}

Value SeasonTaskMod::getSeasonChallengeTaskList(int taskClass) const {
    return tableOr(activity()[namesOf(taskClass).store]);
}

Value SeasonTaskMod::getSeasonChallengeTaskListCfg(int taskClass) const {
    return flattened(getSeasonChallengeTaskList(taskClass));
}

Value SeasonTaskMod::getSortSeasonChallengeTaskList(int taskClass) const {
    const Value tasks = getSeasonChallengeTaskListCfg(taskClass);
    // The rank is written into the task records because the sort key below reads it from there.
    // Ties go by type, then challenge, then progress.
    for (const Value& task : tasks.items()) task.set("SortId", sortIdOf(task["AwardStatus"]));
    sortBy(tasks, [](const Value& task) {
        return std::tuple(task["SortId"].integer(), task["TaskType"].integer(), task["ChallengeId"].integer(),
            task["ProgressValue"].integer());
    });
    return tasks;
}

Value SeasonTaskMod::getSeasonChallengeTaskTypeCfg(int taskClass, const Value& taskType) const {
    return findRecord(dataMod().getTcData("TcTaskType"), {{"ClassId", taskClass}, {"TaskType", taskType.integer()}});
}

bool SeasonTaskMod::getSeasonChallengeActivityRed(int kind) const {
    const int taskClass =
        kind == 1 ? CLASS_TASK_TYPE_CFG::DAN_SEASON_CLASSID : CLASS_TASK_TYPE_CFG::ACTIVITY_SEASON_CLASSID;
    const char* red = namesOf(taskClass).red;
    // Tasks with statuses 0 and 1 set the flag, 0 and 2 clear it. Without the size test an empty
    // list would clear it too.
    if (const Value tasks = getSeasonChallengeTaskListCfg(taskClass); tasks.size() > 0)
        seasonMod().setSeasonRedData(red, bool(findRecord(tasks, {{"AwardStatus", claimable}})));
    return bool(seasonMod().getSeasonRedData(red));
}

// Reads the two flags as last stored and does not renew them, so `getSeasonChallengeActivityRed`
// has to run for both classes first if their tasks changed.
void SeasonTaskMod::setSeasonChallengeActivityRed() const {
    seasonMod().setSeasonRedData(
        "ChallengeRed", seasonMod().getSeasonRedData(eventTasks.red) || seasonMod().getSeasonRedData(seasonTasks.red));
}
