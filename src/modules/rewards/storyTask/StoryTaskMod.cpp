/*
 * Walks the player through the story one task at a time and keeps the shape and stage chosen for
 * the guide. The task list and its progress live in the base class, which init fills; the first
 * entry of that list is the current task. A finished task leaves the list and the reply's next one
 * takes its place. The open stages are worked out from the current task's id on request, so
 * finishing a task can open one without further bookkeeping.
 */
#include "modules/rewards/storyTask/StoryTaskMod.h"

#include "modules/player/role/RoleMod.h"
#include "modules/rewards/task/claimed.h"
#include "modules/session/archive/ArchiveMod.h"
#include "modules/session/data/DataMod.h"
#include "modules/store/timeLimitCashAward/TimeLimitCashAwardMod.h"
#include "sdkManager/SdkManager.h"
#include "ui/RoleUi.h"
#include "value/lists.h"

namespace {
constexpr int defaultShape = 0;
constexpr int byStoryTask = 1;      // a condition of the time-limited cash gifts
constexpr int storyProgress = 5;    // a kind of report to the publisher

bool hasSeenHint() { return bool(archiveMod().getLocalData()["tStoryTaskTipsStatus"][runtime().rid.text()]); }
}

void StoryTaskMod::init() {
    const Value summary = dataMod().getRoleData("TbRoleCompleteTask");
    // The defaults go first, since updateAiShapeStage keeps the held value wherever the summary
    // has none.
    chosen = {defaultShape, 1};
    updateAiShapeStage(summary["CurShape"], summary["CurStage"]);
    takeTasks(dataMod().getRoleData("TbStoryTask"), dataMod().getTcData("TcStoryTask"));
}

void StoryTaskMod::finishStoryTask(Point button, Callback<> afterLevelUp, Reply done) {
    const Value taskId = getCurrentStoryTask()["TaskId"];
    if (!taskId) return;
    send(11901, {{"Id", taskId}}, [=, this](const Value& reply) {
        sdkManager().submitInfoToSp({{"type", storyProgress}, {"extra", taskId}});
        // The level is read before the awards are taken in, so that the box below gets the one
        // from before the claim.
        const std::int64_t level = roleMod().getRoleInfo("RoleLv").integer();
        receiveBeside(button, reply["AwardList"]);
        roleUi().createRoleLvUpBox(level, afterLevelUp);
        removeTaskWithTaskId(taskId);
        timeLimitCashAwardMod().tellIfCanUnlock(byStoryTask, taskId);
        // The old task must be gone by now: the new one is pushed to the end, and only the first
        // entry counts as current.
        addNewTask(reply["NextTaskData"]);
        reply.set("RoleLv", roleMod().getRoleInfo("RoleLv"));    // for the offers, which hear the reply next
        eventManager().dispatchEvent("task_update");
        done(reply);
    });
}

bool StoryTaskMod::getShowStoryTaskTipsFlag() const { return getCurrentStoryTask()["TaskId"] == 1 && !hasSeenHint(); }

void StoryTaskMod::saveStoryTaskTipsStatus() {
    if (hasSeenHint()) return;
    archiveMod().getLocalData().make("tStoryTaskTipsStatus").set(runtime().rid.text(), true);
    archiveMod().save();
}

void StoryTaskMod::updateAiShapeStage(const Value& shape, const Value& stage) {
    if (shape) chosen.shape = shape;
    if (stage) chosen.stage = stage;
}

Value StoryTaskMod::getlockStage(const Value& shapeId) const {
    const Value rows = getShapeStageList(shapeId), task = getCurrentStoryTask();
    if (shapeId == defaultShape) return rows[1]["StageId"];
    // Tasks count as finished in the order of their ids: with task 8 current, 7 is the last
    // finished. Without a current task the story is over, and no unlock id is too high.
    const std::int64_t finished = task ? task["TaskId"].integer() - 1 : largestInteger;
    return rows[lastReached(rows, "UnlockTaskId", finished)]["StageId"];
}

Value StoryTaskMod::getShapeStageList(const Value& shapeId) const {
    const Value rows = dataMod().getTcData("TcStoryAppearance");
    return shapeId == defaultShape ? Value::list({rows[1]}) : filtered(rows, {{"ShapeId", shapeId}});
}

Value StoryTaskMod::getShapeStageList(const Value& shapeId, const Value& stageId) const {
    return tableOr(findRecord(dataMod().getTcData("TcStoryAppearance"), {{"ShapeId", shapeId}, {"StageId", stageId}}));
}

void StoryTaskMod::chooseAiShape(const Value& shapeId, Reply done) {
    send(11907, {{"ShapeId", shapeId}}, [=, this](const Value& reply) {
        updateAiShapeStage(reply["CurShape"], reply["CurStage"]);
        done(reply);
    });
}

void StoryTaskMod::chooseAiStage(const Value& stageId, Reply done) {
    send(11908, {{"StageId", stageId}}, [=, this](const Value& reply) {
        updateAiShapeStage({}, reply["CurStage"]);
        done(reply);
    });
}
