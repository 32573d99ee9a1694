/*
 * Answers questions about the achievements from two lists filled at login, the player's records
 * and the configured rows, by filtering them on `AchievementType`. A claim goes to the server, and
 * its reply swaps the claimed record for the next step's and dispatches `task_update`. Until then
 * the queries still see the old step.
 */
#include "modules/rewards/achieve/AchieveMod.h"

#include "enum/TASK_STATUS.h"
#include "modules/rewards/task/claimed.h"
#include "modules/session/data/DataMod.h"
#include "value/lists.h"

#include <algorithm>

void AchieveMod::init() { takeTasks(dataMod().getRoleData("TbAchievement"), dataMod().getTcData("TcAchievement")); }

std::vector<int> AchieveMod::getAchieveTypeTable(int group) {
    if (group == 1) return {1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 13, 14, 15, 16};
    if (group == 2) return {17, 18, 19, 20};
    return {};
}

std::vector<int> AchieveMod::getAchieveTypeListWithStatus(int group) const {
    std::vector<int> types = getAchieveTypeTable(group);
    // Equal statuses keep the order of their type numbers. A type without a record counts as -1.
    std::ranges::stable_sort(
        types, std::greater(), [this](int type) { return getAchieveInfoWithType(type)["Status"].integer(-1); });
    return types;
}

bool AchieveMod::checkCanGetAchieveAward(int group) const {
    return std::ranges::any_of(getAchieveTypeTable(group), [this](int type) {
        // Positions count from 1, so 0 means that no record matches.
        return positionOf(tbTaskList, {{"AchievementType", type}, {"Status", TASK_STATUS::COMPLETE}}) > 0;
    });
}

Value AchieveMod::getAchieveCfgListWithType(int type) const {
    const Value rows = filtered(tcTaskCfg, {{"AchievementType", type}});
    sortBy(rows, [](const Value& row) { return row["SequenceId"].integer(); });
    return rows;
}

Value AchieveMod::getAchieveInfoWithType(int type) const {
    Value present;
    // Should a type have several records, the highest `TaskId` wins: of 101 and 102 it takes 102.
    for (Value record : filtered(tbTaskList, {{"AchievementType", type}}).items())
        if (!present || record["TaskId"].integer() > present["TaskId"].integer()) present = record;
    return present;
}

std::int64_t AchieveMod::getAchieveFinalTargetNum(int type) const {
    const Value rows = getAchieveCfgListWithType(type);
    // Rows count from 1, so the length is the position of the last step.
    return getTaskTargetNum(rows[rows.length()]["Id"]);
}

void AchieveMod::getAchieveAward(const Value& taskId, Point button, Callback<> done) {
    send(11904, {{"AchievementId", taskId}}, [=, this](const Value& reply) {
        receiveBeside(button, reply["AwardList"]);
        // The event follows both changes, so that its listeners find the new step.
        removeTaskWithTaskId(taskId);
        addNewTask(reply["NextTaskData"]);
        eventManager().dispatchEvent("task_update");
        done();
    });
}
