/*
 * Keeps a list of tasks up to date between the server's messages and marks those that reach their
 * target as complete. takeTasks settles the list and files its records in two indexes, by
 * behaviour type and by trigger; replies and events then look up only the records concerned. The
 * indexes share the records with the list, so a count or status set through them shows in the list
 * at once. Removing a record therefore calls for rebuilding them, or it would go on being counted.
 */
#include "modules/rewards/task/TaskModClass.h"

#include "configs/CfgManager.h"
#include "enum/TASK_STATUS.h"
#include "enum/TASK_TYPE.h"
#include "enum/VALUE_TASK_TYPE.h"
#include "log/log.h"
#include "modules/session/behaviourCount/behaviours.h"
#include "modules/session/data/DataMod.h"
#include "tools/numbers.h"
#include "value/lists.h"

namespace {
constexpr int firstCountedType = 100;    // those below are left to the behaviour counters

constexpr const char* events[] = {"role_update_comprehensive", "role_update_info", "behaviour_count_update",
    "minister_add_new", "harem_add_new", "prince_add_new"};

// The replies and events that may have changed a block.
std::vector<std::string> triggersOf(const Value& block) {
    if (block == "TbMinister") return {"11003", "11006", "minister_add_new"};
    if (block == "TbRoleDungeon") return {"11302", "11304", "11307"};
    if (block == "TbIndicators") return {"role_update_comprehensive"};
    if (block == "TbRole") return {"role_update_info"};
    if (block == "TbConcubine") return {"13102", "13103", "13107", "13105", "harem_add_new"};
    if (block == "TbRoleBehaviourStat") return {"behaviour_count_update", "16154"};
    if (block == "TbPrince") return {"prince_add_new", "13206", "13701", "13704"};
    if (block == "TbPalaceLimit") return {"13208", "14702"};
    if (block == "TbRoleImperialGardenStatus") return {"15005"};
    if (block == "TbPalaceBuildings") return {"16154"};
    if (block == "TbMinisterBuilding") return {"16702"};
    return {};
}

// Counts the rows that pass the filter and reach the threshold; without FltK each row passes, and
// without CdtK each passing row counts. With FltV 2 and CdtV 10, the rows (2, 12), (2, 9) and (1,
// 30) give 1.
int countRows(const Value& block, const Value& condition) {
    const Value filter = condition["FltK"], measure = condition["CdtK"];
    int count = 0;
    for (Value row : block.items()) {
        if (filter && row[filter] != condition["FltV"]) continue;
        if (!measure || (row[measure] && row[measure].number() >= condition["CdtV"].number())) ++count;
    }
    return count;
}

// None where the block or the record has nothing to tell.
Value progressOf(const Value& row, const Value& record) {
    const Value condition = row["Condition"];
    // For an action task ST is the behaviour type itself, under which the record keeps its count.
    if (row["TaskType"] != TASK_TYPE::VALUE) return record["Progress"][condition["ST"]]["ActCount"];
    const Value block = dataMod().getRoleData(condition["TbName"]);
    switch (condition["ST"].integer()) {
    case VALUE_TASK_TYPE::TABLE_KEY_VALUE: return block[condition["CdtK"]];
    case VALUE_TASK_TYPE::INFO_KEY_VALUE:
        return findRecord(block, {{condition["FltK"], condition["FltV"]}})[condition["CdtK"]];
    case VALUE_TASK_TYPE::TABLE_NUM: return countRows(block, condition);
    }
    return {};
}

Value targetOf(const Value& row) {
    const Value condition = row["Condition"];
    if (row["TaskType"] != TASK_TYPE::VALUE) return condition["ActCount"];
    // When rows are counted, CdtV is already the threshold for a single row, so the number wanted
    // stands in Num.
    return condition[condition["ST"] == VALUE_TASK_TYPE::TABLE_NUM ? "Num" : "CdtV"];
}
}

TaskModClass::TaskModClass() {
    for (const char* event : events) onEvents.emplace_back([=, this](Value) { updateTaskWithEvent(event); });
}

void TaskModClass::takeTasks(const Value& records, const Value& rows) {
    tbTaskList = tableOr(records);
    tcTaskCfg = tableOr(rows);
    rowsById = Value::table();
    for (Value row : tcTaskCfg.items())
        if (row["Id"] && !rowsById[row["Id"]]) rowsById.set(row["Id"], row);

    // This goes before the status check, which compares a record with its row.
    tbTaskList.removeIf([this](const Value& record) { return !getTaskCfg(record["TaskId"]); });
    for (Value record : tbTaskList.items()) updateUndoTaskStatus(record);
    watchAll();
    // Listeners are paired with event names by position; the constructor adds one for each name in
    // the same order.
    for (std::size_t at = 0; at < onEvents.size(); ++at) hear(events[at], onEvents[at]);
}

void TaskModClass::addNewTask(const Value& record) {
    if (!getTaskCfg(record["TaskId"])) return;
    updateUndoTaskStatus(record);
    tbTaskList.push(record);
    watch(record);
}

void TaskModClass::removeTaskWithTaskId(const Value& taskId) {
    if (const int position = positionOf(tbTaskList, {{"TaskId", taskId}})) tbTaskList.remove(position);
    watchAll();
}

void TaskModClass::watch(const Value& record) {
    const Value progress = record["Progress"];
    // A Progress of {120: {ActCount: 3}} files the record under type 120; keys below 100 are
    // passed over.
    for (const auto& field : progress.fields())
        if (const std::int64_t type = field.key.integer(); type >= firstCountedType && progress[type].isTable())
            counting[type].push_back(record);
    if (record["TaskType"] != TASK_TYPE::VALUE) return;
    for (const std::string& trigger : triggersOf(progress["TbName"])) reading[trigger].push_back(record);
}

void TaskModClass::watchAll() {
    counting.clear();
    reading.clear();
    for (Value record : tbTaskList.items()) watch(record);
}

void TaskModClass::updateTaskWithActionId(const Value& action, const Value& reply) {
    // A reply that fails this test also leaves the value tasks unread, even if its action is one
    // of their triggers.
    if (!tellsOfBehaviour(reply)) return;
    bool isWatched = false;
    // Written with |= so that the update runs for each behaviour, even after an earlier one was
    // watched. A single event follows, however many tasks moved.
    for (const Behaviour& behaviour : behavioursIn(reply)) isWatched |= updateActionTask(behaviour);
    isWatched |= updateValueTask(action.text());
    if (isWatched) eventManager().dispatchEvent("task_update");
}

void TaskModClass::updateTaskWithEvent(const std::string& event) {
    if (updateValueTask(event)) eventManager().dispatchEvent("task_update");
}

bool TaskModClass::updateActionTask(const Behaviour& behaviour) const {
    const auto found = counting.find(behaviour.type);
    if (found == counting.end()) return false;
    for (const Value& record : found->second) {
        // The count grows for complete tasks too, and for types other than the one that decides
        // the task; only that one calls for a new look at the status.
        record["Progress"][behaviour.type].add("ActCount", behaviour.amount);
        if (getTaskCfg(record["TaskId"])["Condition"]["ST"] == behaviour.type) updateUndoTaskStatus(record);
    }
    return true;
}

bool TaskModClass::updateValueTask(const std::string& trigger) const {
    const auto found = reading.find(trigger);
    if (found == reading.end()) return false;
    for (const Value& record : found->second) updateUndoTaskStatus(record);
    return true;
}

void TaskModClass::updateUndoTaskStatus(const Value& record) const {
    // Completion goes one way: a value that falls later leaves the task complete.
    if (record["Status"] != TASK_STATUS::UNDO) return;
    const Value row = getTaskCfg(record["TaskId"]), progress = progressOf(row, record), target = targetOf(row);
    // An absent progress or target must not pass as 0 reaching 0. A count of 5 against a target of
    // 5 completes.
    if (progress && target && progress.number() >= target.number()) record.set("Status", TASK_STATUS::COMPLETE);
}

Value TaskModClass::getTaskInfo(const Value& taskId) const { return findRecord(tbTaskList, {{"TaskId", taskId}}); }

std::int64_t TaskModClass::getTaskProgressNum(const Value& taskId) const {
    const Value row = getTaskCfg(taskId);
    if (!row) note("WARNING: not find task " + taskId.text());
    return progressOf(row, getTaskInfo(taskId)).integer();
}

std::int64_t TaskModClass::getTaskTargetNum(const Value& taskId) const {
    return targetOf(getTaskCfg(taskId)).integer();
}

std::string TaskModClass::getTaskProgerssStr(const Value& row, std::int64_t number) {
    const bool isShort = containsId(cfgManager()["envset"]["TASK_NEED_CHANGE_NUM_TBNAME"], row["Condition"]["TbName"]);
    return isShort ? numericConversion(number) : std::to_string(number);
}
