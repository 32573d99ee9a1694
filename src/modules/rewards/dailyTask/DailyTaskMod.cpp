/*
 * Keeps the day's tasks, the activeness total and the tiers that it opens. `takeDay` loads them
 * from a reply or, at the start, from the role's data, with the tiers and `summary` in place
 * before reached tiers are marked. Whatever later changes the total, the progress or the table of
 * tiers ends in `markReachedTiers` again. Both kinds of claim hand out the awards, take the new
 * progress, run `done` and then send `task_update`.
 */
#include "modules/rewards/dailyTask/DailyTaskMod.h"

#include "enum/TASK_STATUS.h"
#include "modules/player/role/RoleMod.h"
#include "modules/rewards/task/claimed.h"
#include "modules/session/data/DataMod.h"
#include "tools/firstOf.h"
#include "tools/time.h"
#include "ui/RoleUi.h"
#include "value/lists.h"

namespace {
constexpr int claimable = 1;    // of a tier

int placeOf(const Value& status) { return status == TASK_STATUS::COMPLETE ? 1 : status == TASK_STATUS::UNDO ? 2 : 3; }
}

void DailyTaskMod::takeDay(const Value& reply) {
    takeTasks(
        firstOf({reply["DailyTaskData"], dataMod().getRoleData("TbDailyTask")}), dataMod().getTcData("TcDailyTask"));
    initActivenessAward();
    summary = tableOr(firstOf({reply["RoleCompleteTask"], dataMod().getRoleData("TbRoleCompleteTask")}));
    for (const char* unused : {"StoryTaskIdList", "DailyTaskIdList", "RoleGuid"}) summary.set(unused, {});
    markReachedTiers();
}

void DailyTaskMod::initActivenessAward() {
    tiers = tableOr(dataMod().getTcData("TcActivenessAward"));
    // The tiers are back to the local table, so the next `getAwardCfgWithActiveness` has to ask
    // the server again.
    updateAwardFlag = false;
}

// The server marks only what it has paid. A tier becomes claimable by being asked for, which must not be left to whoever
// draws it: its red dot leads there.
void DailyTaskMod::markReachedTiers() {
    // Called for its side effect; the status it returns is not needed here.
    for (const Value& row : tiers.items()) getActiveAwardStatus(row["Activeness"]);
}

// The progress from the server may lack the claimable marks, so they are made anew after the
// merge.
void DailyTaskMod::takeProgress(const Value& reply) {
    summary.merge(picked(reply, {"ActivenessProgress"}));
    markReachedTiers();
}

void DailyTaskMod::addActiveness(const Value& amount) {
    summary.add("Activeness", amount);
    markReachedTiers();
}

void DailyTaskMod::checkUpdateDailyTask(Callback<> done) {
    if (checkTimeYesterday(summary["ResetDailyTaskTime"])) updateDailyTaskData(done);
    else done();
}

void DailyTaskMod::updateDailyTaskData(Callback<> done) {
    send(11903, {}, [=, this](const Value& reply) {
        takeDay(reply);
        done();
    });
}

Value DailyTaskMod::getTaskList() const {
    // This sorts the kept list itself, by place and then by id. Task 3 done, 7 undone and 9
    // complete come out as 9, 7, 3.
    sortBy(tbTaskList, [](const Value& task) { return std::pair(placeOf(task["Status"]), task["TaskId"].integer()); });
    return tbTaskList;
}

bool DailyTaskMod::checkCanGetDailyTaskAward() const {
    return positionOf(tbTaskList, {{"Status", TASK_STATUS::COMPLETE}}) > 0 ||
           containsId(getActiveAwardStatus(), claimable);
}

void DailyTaskMod::getDailyTaskAward(const Value& taskId, Point button, Callback<> done) {
    const Value task = getTaskInfo(taskId);
    // An unknown task sends nothing, and `done` does not run.
    if (!task) return;
    send(11902, {{"Id", taskId}}, [=, this](const Value& reply) {
        // The level has to be read before the awards are received, since they can raise it. The
        // box gets the old level.
        const std::int64_t level = roleMod().getRoleInfo("RoleLv").integer();
        receiveBeside(button, reply["AwardList"], true);
        if (roleMod().getRoleInfo("RoleLv").integer() > level)
            roleUi().createRoleLvUpBox(level, [] { eventManager().dispatchEvent("ui_close_daily_task_dialog"); });
        task.set("Status", TASK_STATUS::DONE);
        takeProgress(reply);
        reply.set("RoleLv", roleMod().getRoleInfo("RoleLv"));    // for the offers, which hear the reply next
        done();
        eventManager().dispatchEvent("task_update");
    });
}

// Marks the tier on demand and returns its status. At 60 activeness, tier 40 without a status
// becomes 1 and tier 80 stays without one. A status already there is kept, so a claimed 2 does not
// fall back to 1.
Value DailyTaskMod::getActiveAwardStatus(const Value& tier) {
    if (tier && !getActiveAwardStatus()[tier] && tier.integer() <= getActiveness())
        summary.make("ActivenessProgress").set(tier, claimable);
    return getActiveAwardStatus()[tier];
}

Value DailyTaskMod::getActivenessAwardCfgList() const {
    sortBy(tiers, [](const Value& row) { return row["Activeness"].integer(); });
    return tiers;
}

// Answers at once when the server's table is here, otherwise after a request. If no row has the
// tier, `found` is not called.
void DailyTaskMod::getAwardCfgWithActiveness(const Value& tier, Reply found) {
    const auto find = [=, this](const Value&) {
        if (const Value row = findRecord(tiers, {{"Activeness", tier}})) found(row);
    };
    if (updateAwardFlag) find({});
    else updateTcActivenessAward(find);
}

void DailyTaskMod::updateTcActivenessAward(Reply done) {
    send(11906, {}, [=, this](const Value& reply) {
        // Set even if the reply has no table: the local one then stands for the server's, and it
        // is not requested again until the next `takeDay`.
        updateAwardFlag = true;
        if (const Value served = reply["TcActivenessAward"]; served.isTable()) tiers = served;
        // The new table may have tiers at other thresholds, some of them already reached.
        markReachedTiers();
        done(reply);
    });
}

void DailyTaskMod::getDailyTaskActiveAward(const Value& tier, Point button, Callback<> done) {
    send(11905, {{"Activeness", tier}}, [=, this](const Value& reply) {
        receiveBeside(button, reply["Awards"]);
        takeProgress(reply);
        done();
        eventManager().dispatchEvent("task_update");
    });
}
