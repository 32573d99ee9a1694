// The patrol's chain of tasks. They are claimed one after another, and between replies the client counts their progress.
#pragma once
#include "modules/expeditions/crossPatrol/Subject.h"

class CrossPatrolTaskMod : public crossPatrol::Subject {
public:
    static std::int64_t getCrossPatrolMaxTaskId();
    static Value getCrossPatrolTaskCfg(const Value& taskId);    // the event's row, with the awards
    static Value getCrossPatrolTaskTypeCfg(const Value& taskType, int classId);

    // The shown task is the next to claim, and stays the last one when all are claimed.
    bool getCrossPatrolCompleteTaskFlag() const { return role()["TaskId"].integer() >= getCrossPatrolMaxTaskId(); }
    std::int64_t getCrossPatrolNowShowTaskId() const;
    std::string getCrossPatrolTaskName() const;
    std::int64_t getCrossPatrolSubTaskAchieveData(const Value& taskType) const;
    struct Progress {
        std::int64_t reached, target;
    };
    Progress shownProgress() const;
    bool getCrossPatrolTaskAwardFlag() const;    // its target is reached, which holds for a claimed last task, too

    // Counts an action whose reply was taken; `used` is the number of items that it asked to use.
    void updateCrossPatrolUpdateTask(int action, const Value& reply, std::int64_t used = 0);

    void getCrossPatrolQuestTaskAward(Reply done);

private:
    Value shownTask() const;
    void count(int action, const Value& reply, std::int64_t used);
};

inline CrossPatrolTaskMod& crossPatrolTaskMod() { return module<CrossPatrolTaskMod>(); }
