// What a seat in a team asks of a minister, what that scores, and the award that the team's score reaches.
#pragma once
#include "modules/social/allies/AlliesRequests.h"

#include <optional>

class AlliesTaskMod : public AlliesRequests {
public:
    enum TaskType { rank = 1, aptitude, speciality, rarity, fightPower };

    void askAlliesDailyTaskTcData(Reply done);    // once in a session: after that `done` does not run
    void clean() { derived = {}; }

    // The row of the highest step with `ScoreStageList`, `MinTarget`, `MaxTarget` and `IsStageTask`; none without rows
    Value getTaskWithTaskId(const Value& taskId);
    Value getOneRoleTaskInfo(const Value& taskIds);    // {StageList, ConditionList, ShowSpecial, ShowRarity}
    std::string getSpecName(const Value& taskType, const Value& target) const;

    // The minister is as `getLocalMinisterInfo` gives it. A stage task scores by the highest step that is reached, any
    // other by its lowest one.
    struct Score {
        int step = 0;    // 0: none is reached
        std::int64_t points = 0;
    };
    Score checkStageTaskComplete(const Value& minister, const Value& task) const;
    Score checkConditionTaskComplete(const Value& minister, const Value& task) const;
    // {finishTaskIndex, getScore} of a stage task, {finishTasFlag, getScore} of any other
    Value getTaskCompletion(const Value& minister, const Value& taskId);

    // The row of the highest stage with `AwardStageList`, `MinTarget` and `MaxTarget`. Without an id: of the chosen level.
    Value getTaskListWithAffairId(const Value& affairId = {});
    struct AwardStage {
        int index;      // 0: none is reached
        Value stage;    // {{from, to}, awards}
    };
    AwardStage getTeamScoreGetAwardStage(std::int64_t score, const Value& affairId = {});
    std::string getTeamScoreGetAwardName(std::int64_t score);
    // The index of the band in which the score lies
    std::optional<int> getTeamScoreGetAwardName2(std::int64_t score, const Value& thresholds) const;
    double getAlliesAwardDonateBuff() const;

private:
    struct Derived {
        Value tasks = Value::table(), affairs = Value::table();
    };

    void init() override { clean(); }

    Derived derived;
};

inline AlliesTaskMod& alliesTaskMod() { return module<AlliesTaskMod>(); }
