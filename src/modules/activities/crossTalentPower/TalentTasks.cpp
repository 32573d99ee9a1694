/*
 * Answers questions about the showdown's tasks from the rows of TcCrossRankAchieve and keeps the
 * player's progress in them. Progress lives in two separate records: the board that the event's
 * screens fetched, and the event's own record that other features use. The setters of one do not
 * touch the other, so a caller that needs both must call both. Records are looked up anew on each
 * call and changed in place, as a Value refers to its table rather than copying it.
 */
#include "modules/activities/crossTalentPower/TalentTasks.h"

#include "modules/activities/crossRank/CrossRankMod.h"
#include "modules/family/harem/HaremMod.h"
#include "modules/ministers/minister/MinisterCfgMod.h"
#include "modules/session/data/DataMod.h"
#include "value/lists.h"

namespace {
Value steps() { return dataMod().getTcData("TcCrossRankAchieve"); }
Value fetchedBoard() { return crossRankMod().getTbCrossActivity()["BriefLeaderboardData"]; }
Value taskOf(const Value& holder, const Value& type) { return findRecord(holder["TaskList"], {{"TaskType", type}}); }

// Ministers without a `NeedItem` are skipped. Two ministers that need the same item give two
// entries, as nothing here removes duplicates.
Value recruitItemsOf(int ministerGroup) {
    const Value items = Value::table();
    for (const Value& minister : ministerCfgMod().getSomeGroupIdMinisterList(ministerGroup).items())
        if (const Value item = ministerCfgMod().getTcMinisterGroup(minister["Id"])["NeedItem"]) items.push(item);
    return items;
}

Value upgradeItemsOf(int unlockType) {
    const Value items = Value::table();
    for (const Value& consort : haremMod().getSomeTypeConcubineList(unlockType).items())
        if (const Value item = haremMod().getTcConcubineActivity(consort["Id"])["UpgradeItem"]) items.push(item);
    return items;
}

// Task types and group numbers are different scales that overlap: 6 is a task here and also the
// group that task 7 recruits from. Other tasks get an empty list.
Value itemsOf(int taskType) {
    enum { superheroineTask = 6, starDeityTask = 7, starConsortTask = 9 };
    constexpr int superheroines = 5, starDeities = 6, starConsorts = 8;
    switch (taskType) {
    case superheroineTask: return joined({Value::list({Value::list({3, 89, 100})}), recruitItemsOf(superheroines)});
    case starDeityTask: return recruitItemsOf(starDeities);
    case starConsortTask: return upgradeItemsOf(starConsorts);
    default: return Value::table();
    }
}
}

Value TalentTasks::event() { return crossRankMod().getSingleCrossRankData(crossRankType::talentPower); }

// Keeps the first row of each task in table order: rows of the tasks 6, 6, 7 give the first row of
// 6 and the row of 7.
Value TalentTasks::getTaskCfg(const Value& achieveType) const {
    const Value firsts = Value::table();
    for (const Value& step : filtered(steps(), {{"AchieveType", achieveType}}).items())
        if (!positionOf(firsts, {{"TaskType", step["TaskType"]}})) firsts.push(step);
    return firsts;
}

Value TalentTasks::getTaskContentCfg(const Value& taskType, const Value& taskIndex) const {
    return findRecord(steps(), {{"TaskType", taskType}, {"TaskIndex", taskIndex}});
}

Value TalentTasks::getTaskSomeContentCfg(const Value& taskType) const {
    return filtered(steps(), {{"TaskType", taskType}});
}

// The search starts from 0, so a task without steps has the maximum 0.
std::int64_t TalentTasks::getTaskMaxValue(const Value& taskType) const {
    std::int64_t highest = 0;
    for (const Value& step : getTaskSomeContentCfg(taskType).items())
        highest = std::max(highest, step["CountData"].integer());
    return highest;
}

// The three lists are filled in step, so the same position in each describes the same step. They
// keep the order of the table.
TalentTasks::Gears TalentTasks::getAchievementGearList(const Value& achieveType, const Value& taskType) const {
    Gears gears;
    for (const Value& step : filtered(steps(), {{"AchieveType", achieveType}, {"TaskType", taskType}}).items()) {
        gears.thresholds.push(step["CountData"]);
        gears.points.push(step["Score"]);
        gears.indices.push(step["TaskIndex"]);
    }
    return gears;
}

Value TalentTasks::getAchievementTaskTypeCfg(const Value& taskType, const Value& classId) const {
    return findRecord(dataMod().getTcData("TcTaskType"), {{"ClassId", classId}, {"TaskType", taskType}});
}

// Filters and sorts by item id, the second field. Sorting comes last, so the order in which
// itemsOf joins its sources does not show.
Value TalentTasks::getTaskItemList(int taskType) const {
    constexpr int neverCounts = 87;
    const Value items = itemsOf(taskType).copy();
    items.removeIf([](const Value& item) { return item[2] == neverCounts; });
    sortBy(items, [](const Value& item) { return item[2].integer(); });
    return items;
}

// The number of claimed steps is the length of `TaskStatus`, not a value stored in it.
int TalentTasks::getSubAchievementStatus(const Value& taskType) const {
    return taskOf(fetchedBoard(), taskType)["TaskStatus"].size();
}

// Appends to the claimed steps instead of replacing them, so pass only the indices that were just
// claimed. If the board has no such task, nothing is recorded.
void TalentTasks::setSubAchievementStatus(const Value& taskType, const Value& claimedIndices) {
    if (const Value task = taskOf(fetchedBoard(), taskType))
        task.set("TaskStatus", joined({task["TaskStatus"], claimedIndices}));
}

std::int64_t TalentTasks::getSubAchievementAchieveNum(const Value& taskType) const {
    return taskOf(fetchedBoard(), taskType)["TaskData"].integer();
}

// Works in two ways. Without an entry, `gain` is added to a task that the board already has, and
// is dropped for an unknown one. With an entry, `gain` is ignored: the entry replaces the known
// task or joins the list, provided that a board has been fetched.
void TalentTasks::setSubAchievementAchieveNum(const Value& taskType, std::int64_t gain, const Value& entry) {
    const Value board = fetchedBoard(), known = taskOf(board, taskType);
    if (!entry) {
        if (known) known.add("TaskData", gain);
    } else if (known) {
        for (const auto& [position, task] : board["TaskList"].fields())
            if (isSameId(task["TaskType"], taskType)) board["TaskList"].set(position, entry);
    } else if (board) {
        board.make("TaskList").push(entry);
    }
}

std::int64_t TalentTasks::getOutSideAchieveNum(const Value& taskType) const {
    return taskOf(event(), taskType)["TaskData"].integer();
}

void TalentTasks::setOutSideAchieveNum(const Value& taskType, std::int64_t value, bool isAbsolute) {
    constexpr int talentTasks = 20, bookTask = 2;
    // With 5 on record, a value of 3 leaves 3 if it is absolute and 8 if it is a gain.
    if (const Value task = taskOf(event(), taskType))
        task.set("TaskData", isAbsolute ? value : task["TaskData"].integer() + value);
    else if (event())
        event().make("TaskList").push({{"AchieveType", talentTasks}, {"TaskType", bookTask}, {"TaskData", value}});
}

// Sorts by `complete` first and by the place in `taskOrder` second. With the order {7, 9, 6}, task
// 9 at `complete` 0 gets (0, 2) and comes before task 7 at `complete` 1 with (1, 1). The helper
// field `sortId` stays in the entries.
Value TalentTasks::sortTask(Value entries, const Value& taskOrder) {
    // Puts unlisted tasks behind the listed ones, which holds as long as the order has fewer than
    // 99 places.
    constexpr int unordered = 99;
    for (const Value& entry : entries.items()) {
        entry.set("sortId", unordered);
        for (const auto& [position, taskType] : taskOrder.fields())
            if (isSameId(taskType, entry["taskType"])) entry.set("sortId", position);
    }
    sortBy(entries, [](const Value& task) { return std::pair(task["complete"].integer(), task["sortId"].integer()); });
    return entries;
}
