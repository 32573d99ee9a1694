/*
 * Derives the state of each day's tasks from the task table, the behaviour counters and the list
 * of claimed ids. Normal tasks get a status first; the special task of the day is then judged by
 * how many of them are claimed. The red marks and the choice of the day to open build on both
 * results and look no further than the days that have begun. Claiming writes the reply back to the
 * modules that these checks read.
 */
#include "modules/festivals/playerRegress/PlayerRegressTaskMod.h"

#include "modules/festivals/playerRegress/PlayerRegressGiftMod.h"
#include "modules/festivals/playerRegress/PlayerRegressMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/session/data/DataMod.h"
#include "value/lists.h"

namespace {
bool isClaimed(const Value& task) {
    // Normal and special tasks share this one list of claimed ids.
    return containsId(playerRegressMod().getRoleRecord()["TaskAwardStatus"], task["TaskId"]);
}

std::int64_t openDays() {
    // On day 3 this gives 3, on day 9 it stays at 7, the last day that has tasks.
    return std::min<std::int64_t>(playerRegressMod().getPlayerRegressTriggerStartTimePassDay(), PlayerRegressMod::days);
}
}

Value PlayerRegressTaskMod::getPlayerRegressTaskCfg(bool isSpecial, int day) const {
    const Value rows =
        filtered(dataMod().getTcData("TcPlayerRegressTask"), {{"IsSpecialTask", int(isSpecial)}, {"DayNum", day}});
    // The special row is returned as it is in the table and has no `status`; a day without one
    // gives an empty table.
    if (isSpecial) return tableOr(rows[1]);
    // The copy is needed because `status` is written into each row, which must not reach the
    // shared configuration.
    const Value tasks = rows.copy();
    for (const Value& task : tasks.items()) {
        const bool isReached = task["TaskValue"].integer() <= getPlayerRegressTaskCompleteNum(task);
        // A claimed task stays claimed whatever its counter says. Otherwise a TaskValue of 5 is in
        // progress at 4 and claimable at 5.
        task.set("status", isClaimed(task) ? claimed : isReached ? claimable : inProgress);
    }
    return tasks;
}

std::int64_t PlayerRegressTaskMod::getPlayerRegressTaskCompleteNum(const Value& task) const {
    const Value counters = filtered(
        playerRegressMod().getPlayerRegressData()["RoleBehaviorStat"], {{"BehaviorType", task["BehaviorType"]}});
    // Lists count from 1, so this takes the last matching counter. Without a match the index is 0,
    // which finds nothing and reads as 0.
    return counters[counters.size()]["Count"].integer();
}

Value PlayerRegressTaskMod::sortRegressDataList(const Value& tasks) {
    // Relies on the order of the Status enum: claimable is 0, inProgress 1 and claimed 2. The
    // given list itself is sorted.
    sortBy(tasks, [](const Value& task) { return std::pair(task["status"].integer(), task["DayOrderId"].integer()); });
    return tasks;
}

PlayerRegressTaskMod::Progress PlayerRegressTaskMod::getPlayerRegressSpecialTaskProgress(int day) const {
    const Value tasks = getPlayerRegressTaskCfg(false, day);
    // A task that is reached but not yet claimed counts in the total alone.
    return {filtered(tasks, {{"status", claimed}}).size(), tasks.size()};
}

PlayerRegressTaskMod::Special PlayerRegressTaskMod::getPlayerRegressSpecialTaskAwardStatus(
    const Value& specialTask, int day) const {
    if (isClaimed(specialTask)) return Special::claimed;
    const Progress progress = getPlayerRegressSpecialTaskProgress(day);
    // With 3 of 4 claimed the special task is not met; the fourth claim makes it claimable.
    return progress.claimed >= progress.total ? Special::claimable : Special::notMet;
}

Value PlayerRegressTaskMod::getPlayerRegressSpecialTaskAwardCfg(int day) const {
    return tableOr(playerRegressMod().getRoleRecord()["SpecialTaskAwardCfg"][day]);
}

bool PlayerRegressTaskMod::getPlayerRegressSubTaskRed(int day) const {
    // A counter may already meet a later day's task, so days that haven't begun are ruled out
    // first.
    if (day > openDays()) return false;
    return findRecord(getPlayerRegressTaskCfg(false, day), {{"status", claimable}}) ||
           getPlayerRegressSpecialTaskAwardStatus(getPlayerRegressTaskCfg(true, day), day) == Special::claimable;
}

bool PlayerRegressTaskMod::getPlayerRegressTaskRed() const {
    for (int day = 1; day <= openDays(); day++)
        if (getPlayerRegressSubTaskRed(day)) return true;
    return false;
}

std::optional<int> PlayerRegressTaskMod::getPlayerRegressTaskSelectId() const {
    // Something to claim takes precedence over an earlier day with unfinished tasks: if day 1 is
    // in progress and day 3 claimable, day 3 opens. The second loop runs when nothing can be
    // claimed, and no day is given when nothing is in progress either.
    for (int day = 1; day <= openDays(); day++)
        if (getPlayerRegressSubTaskRed(day)) return day;
    for (int day = 1; day <= openDays(); day++)
        if (findRecord(getPlayerRegressTaskCfg(false, day), {{"status", inProgress}})) return day;
    return std::nullopt;
}

void PlayerRegressTaskMod::getPlayerRegressTaskAward(
    const Value& taskId, const Value& tab, Callback<Value, Value> done) {
    send(18606, {{"TaskId", taskId}}, [=](const Value& reply) {
        // Without an unlocked gift this is an empty table, which setNewestLimitGift takes as none.
        const Value gift = tableOr(reply["NewLimitGiftCfg"]);
        itemMod().receive(reply["AwardList"]);
        playerRegressGiftMod().setNewestLimitGift(gift, tableOr(reply["NewLimitGift"]));
        // The claimed ids must be stored before the event below, since the tab's mark depends on
        // them.
        playerRegressMod().updateData(reply);
        eventManager().dispatchEvent("update_player_regress_tab_panel_red", tab);
        done(gift["GiftId"], gift["Version"]);
    });
}
