/*
 * Sorts the achievement rows of the server table into days and works out, from the entries the
 * server sent, which steps are claimed or can be claimed. Both claim requests pass the time check
 * of blissActivityMod(). Their replies update the held entry first, then the red dot, and reach
 * the caller last.
 */
#include "modules/games/blissActivity/BlissAchievementMod.h"

#include "modules/player/item/ItemMod.h"
#include "modules/timed/tableRows.h"
#include "tools/time.h"
#include "ui/GameUi.h"

namespace {
void tellClaim(bool isRed) {
    blissActivityMod().setBlissAchieveRed(isRed);
    for (const char* event : {"bliss_btn_point_active_task", "bliss_update_scroll_resource"})
        eventManager().dispatchEvent(event);
}
}

// Rebuilds both tables from nothing, so a repeated entry leaves no doubles. Rows without a day, or
// later than the event's last one, are left out.
void BlissAchievementMod::entranceAchieveDataAllot() {
    const Value times = blissActivityMod().getActivityTimeCfg();
    const std::int64_t lastDay = getActivitySpaceDay(times["EndTime"], times["StartTime"]);
    const Value days = login->days = Value::table(), rowsByDay = login->rowsByDay = Value::table();
    for (const Value& row : BlissActivityMod::getTbBlissAchieveCfg().items()) {
        const std::int64_t day = row["Day"].integer();
        if (!row["Day"] || day > lastDay) continue;
        // Must come before make(), which gives the day its list; that is how each day enters the
        // list of days once.
        if (!rowsByDay[day]) days.push(day);
        rowsByDay.make(day).push(row);
    }
    sortBy(days, [](const Value& day) { return day.integer(); });
}

// One entry covers a whole pair of TaskType and AchieveType; its TaskStatus and TaskData are keyed
// by TaskId.
Value BlissAchievementMod::entryOf(const Value& task) const {
    return findRecord(
        login->data["AchieveList"], {{"TaskType", task["TaskType"]}, {"AchieveType", task["AchieveType"]}});
}

std::int64_t BlissAchievementMod::getSubAchievementAchieveNum(const Value& task) const {
    return entryOf(task)["TaskData"][task["TaskId"]].integer();
}

std::int64_t BlissAchievementMod::getSubAchievementStatus(const Value& task) const {
    // A task without a status gives -1 + 1 = 0 claimed steps, while a status of 2 gives 3.
    return entryOf(task)["TaskStatus"][task["TaskId"]].integer(-1) + 1;    // the server counts steps from 0
}

StepState BlissAchievementMod::stateOf(const Value& task) const {
    return stepState(task["CountData"], getSubAchievementStatus(task), getSubAchievementAchieveNum(task));
}

// The number is the place in the sorted list of days, not the day: with days 1, 3 and 5 and a
// claim waiting on 5, it is the third place.
std::pair<bool, int> BlissAchievementMod::getIsOneKeyGetAchievement() const {
    for (const auto& [position, day] : login->days.fields())
        for (const Value& task : getcurrentDay(day).items())
            if (getCurrentTaskDayIsUnlock(day) && stateOf(task) == StepState::claimable)
                return {true, int(position.integer())};
    return {false, 1};
}

Value BlissAchievementMod::getBlissAchievementTaskTypeCfg(const Value& taskType, const Value& classId) {
    return configRow("TcTaskType", {{"ClassId", classId}, {"TaskType", taskType}});
}

// Merges progress alone into the held entry. A change that matches no entry is dropped.
void BlissAchievementMod::takeEntry(const Value& changed) const {
    if (const Value entry = entryOf(changed)) entry.merge(picked(changed, {"TaskStatus", "TaskData"}));
}

void BlissAchievementMod::reqEntranceAchieveCfg(Reply done) {
    send(21204, {{"ActivityId", blissActivityMod().getActivityID()}}, [=, this](const Value& reply) {
        setAchieveCfgData(reply);
        done(reply);
    });
}

void BlissAchievementMod::reqGetAchieveCfgAward(const Value& taskId, std::int64_t stepIndex, Reply done) {
    const auto agreed = [=, this](const Value& reply) {
        receive(reply["AwardList"]);
        // The entry has to be updated before the next line, which searches the held entries for a
        // further claim.
        takeEntry(reply["AchieveData"]);
        tellClaim(getIsOneKeyGetAchievement().first);
        done(reply);
    };
    // The references stay valid because the time check runs the action before it returns, or not
    // at all.
    blissActivityMod().getReqAvtivityAwardEnd([&] { send(21205, {{"TaskId", taskId}, {"Index", stepIndex}}, agreed); });
}

void BlissAchievementMod::reqGetOneKeyAchieveCfgAward(Reply done) {
    const auto agreed = [=, this](const Value& reply) {
        if (const Value awards = reply["AwardList"]; awards.size() > 0) {
            itemMod().saveAwardList(awards, itemsId());
            gameUi().getOneKeyGetAchievementAward(awards);
        }
        takeEntry(reply["AchieveList"]);
        tellClaim(false);
        done(reply);
    };
    blissActivityMod().getReqAvtivityAwardEnd([&] { send(21206, {}, agreed); });
}
