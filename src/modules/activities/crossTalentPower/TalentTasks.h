#pragma once
// The tasks of the talent showdown: their steps, and how far the player has come.
#include "value/value.h"

class TalentTasks {
public:
    // Steps, which are rows of TcCrossRankAchieve
    Value getTaskCfg(const Value& achieveType) const;    // the first of each task
    Value getTaskContentCfg(const Value& taskType, const Value& taskIndex) const;
    Value getTaskSomeContentCfg(const Value& taskType) const;
    std::int64_t getTaskMaxValue(const Value& taskType) const;
    struct Gears {
        Value thresholds = Value::table(), points = Value::table(), indices = Value::table();
    };
    Gears getAchievementGearList(const Value& achieveType, const Value& taskType) const;
    Value getAchievementTaskTypeCfg(const Value& taskType, const Value& classId) const;
    Value getTaskItemList(int taskType) const;    // {type, id, count} of what counts for the tasks 6, 7 and 9

    // Progress as the event's screens have fetched it
    int getSubAchievementStatus(const Value& taskType) const;    // how many steps are claimed
    void setSubAchievementStatus(const Value& taskType, const Value& claimedIndices);
    std::int64_t getSubAchievementAchieveNum(const Value& taskType) const;
    void setSubAchievementAchieveNum(const Value& taskType, std::int64_t gain, const Value& entry = {});

    // Progress as the other features see it, until the next sync
    std::int64_t getOutSideAchieveNum(const Value& taskType) const;
    void setOutSideAchieveNum(const Value& taskType, std::int64_t value, bool isAbsolute = false);

    static Value sortTask(Value entries, const Value& taskOrder);    // {taskType, complete}, in place

protected:
    static Value event();    // its record among the shown rankings, or none
};
