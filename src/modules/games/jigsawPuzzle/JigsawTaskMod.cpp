/*
 * Keeps the task steps of the jigsaw and the player's progress, and works out which step of a type
 * to show. Entering brings both: the steps are grouped by type once, while the progress is
 * replaced by each reply that has it. Claiming a step adds the pieces it pays to the pictures in
 * JigsawPuzzleMod and puts the new record in place of the old one.
 */
#include "modules/games/jigsawPuzzle/JigsawTaskMod.h"

#include "modules/timed/tableRows.h"

namespace {
// A step follows the last one of its type if its id is greater; any other comes first.
Value stepsByType(const Value& rows) {
    const Value byType = Value::table();
    for (const Value& row : rows.items()) {
        if (!row["TaskType"]) continue;
        const Value steps = byType.make(row["TaskType"].text());
        // A new id is compared with the last one alone, so this is no full sort. Ids 2, 5 and 1
        // end as 1, 2, 5. In an empty list the last id reads as 0, so a positive id is appended.
        if (row["TaskId"].integer() > steps[steps.size()]["TaskId"].integer()) steps.push(row);
        else steps.insert(1, row);
    }
    return byType;
}
}

Value JigsawTaskMod::getRoleTaskData(const Value& taskType) const {
    const Value record = findRecord(login->progress, {{"TaskType", taskType}});
    // A type without a record gets progress 0 and no claimed steps, so callers need no special
    // case for it.
    return record ? record : Value{{"ProgressValue", 0}, {"AwardStatus", Value::table()}};
}

Value JigsawTaskMod::getTaskTypeCfg(const Value& taskType) {
    constexpr int jigsawTasks = 28;
    return tableOr(getFragmentAchievementTaskTypeCfg(taskType, jigsawTasks));
}

Value JigsawTaskMod::getFragmentAchievementTaskTypeCfg(const Value& taskType, const Value& classId) {
    return configRow("TcTaskType", {{"ClassId", classId}, {"TaskType", taskType}});
}

Value JigsawTaskMod::getFragmentTaskCfg(const Value& achieveType) {
    return filtered(JigsawPuzzleMod::getFragmentLordTbData("TbCrossSiegelordAchieve"), {{"AchieveType", achieveType}});
}

// Walks the steps in order and stops at the first that is not claimed. With goals 1, 3 and 5, the
// first claimed and a progress of 4, it shows the second as claimable, because 3 <= 4; with a
// progress of 2 it would be ahead. If all are claimed, the last step stays in shown and the state
// is done. An unknown type gives an empty value.
Value JigsawTaskMod::getViewNeedTaskData(const Value& taskType) const {
    const Value steps = login->steps[taskType], record = getRoleTaskData(taskType);
    if (!steps) return {};
    const std::int64_t reached = record["ProgressValue"].integer();
    Value shown;
    StepState state = StepState::done;
    for (const Value& step : steps.items()) {
        shown = step;
        if (containsId(record["AwardStatus"], step["TaskId"])) continue;
        state = step["ProgressValue"].integer() <= reached ? StepState::claimable : StepState::ahead;
        break;
    }
    const Value name = getTaskTypeCfg(taskType)["TaskDesc"];
    return {{"TaskType", taskType}, {"StatusId", state}, {"TaskData", shown},
        {"Title", name ? taskType.text() + "." + name.text() : ""}, {"NowProcess", reached},
        {"TotalProcess", shown["ProgressValue"]}};
}

bool JigsawTaskMod::getTaskIsNoAward() const {
    // A type gets its list together with its first step, so entry 1 exists and names the type.
    for (const Value& steps : login->steps.items())
        if (getViewNeedTaskData(steps[1]["TaskType"])["StatusId"] == StepState::claimable) return true;
    return false;
}

void JigsawTaskMod::reqEnterActiveTask(Callback<> done) {
    send(20705, {{"ActivityId", jigsawPuzzleMod().getActivityID()}}, [=, this](const Value& reply) {
        // The steps start as an empty value, which marks that none have come yet; later replies
        // leave them alone.
        if (!login->steps && reply["TaskCfgData"]) login->steps = stepsByType(reply["TaskCfgData"]);
        if (reply["RoleTaskData"].isTable()) login->progress = reply["RoleTaskData"];
        done();
    });
}

void JigsawTaskMod::reqPuzzleStageAward(const Value& taskType, const Value& taskId, Reply done) {
    const Value fields = {
        {"ActivityId", jigsawPuzzleMod().getActivityID()}, {"TaskType", taskType}, {"TaskId", taskId}};
    send(20706, fields, [=, this](const Value& reply) {
        jigsawPuzzleMod().buyPuzzleFragment(reply["AddFragment"]);
        const int position = positionOf(login->progress, {{"TaskType", taskType}});
        // Position 0 means that the type has no record in the progress; then nothing is replaced.
        if (position > 0 && reply["RoleTaskRecord"]) login->progress.set(position, reply["RoleTaskRecord"]);
        JigsawPuzzleMod::tellPicturesChanged();
        done(reply);
    });
}
