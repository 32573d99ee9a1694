// A list of the player's tasks with the rows that define them. The server tells where they stand at the login and after
// a claim; in between they advance here. A value task reads a block of the login record, an action task counts replies.
#pragma once
#include "modules/Module.h"

#include <map>
#include <vector>

struct Behaviour;

class TaskModClass : public Module {
public:
    // Both raise "task_update" if a task watches the reply or event. One that none watches costs a look-up.
    void updateTaskWithActionId(const Value& action, const Value& reply);
    void updateTaskWithEvent(const std::string& event);

    Value getTaskInfo(const Value& taskId) const;    // the record {TaskId, TaskType, Status, Progress}
    Value getTaskCfg(const Value& taskId) const { return rowsById[taskId]; }
    std::int64_t getTaskProgressNum(const Value& taskId) const;
    std::int64_t getTaskTargetNum(const Value& taskId) const;
    static std::string getTaskProgerssStr(const Value& row, std::int64_t number);    // for the player to read

protected:
    TaskModClass();

    // The list is changed in place, from here on only by this class. Records without a row are taken out of it.
    void takeTasks(const Value& records, const Value& rows);
    void addNewTask(const Value& record);
    void removeTaskWithTaskId(const Value& taskId);

    Value tbTaskList, tcTaskCfg;

private:
    bool updateActionTask(const Behaviour& behaviour) const;
    bool updateValueTask(const std::string& trigger) const;
    void updateUndoTaskStatus(const Value& record) const;
    void watch(const Value& record);
    void watchAll();

    Value rowsById;
    std::map<std::int64_t, std::vector<Value>> counting;    // the records by the types of action that they count
    std::map<std::string, std::vector<Value>> reading;      // by the actions and events after which their block is read
    std::vector<Listener> onEvents;
};
