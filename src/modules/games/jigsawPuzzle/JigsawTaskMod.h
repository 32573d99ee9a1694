// The tasks of the jigsaw, which pay pieces.
#pragma once
#include "modules/games/jigsawPuzzle/JigsawPuzzleMod.h"
#include "modules/timed/Achievements.h"
#include "modules/timed/EventSubject.h"
#include "modules/timed/KeptForEvent.h"

class JigsawTaskMod : public EventSubject<jigsawPuzzleMod> {
public:
    Value getActiveTaskCfg() const { return tableOr(login->steps); }    // the steps by task type
    Value getRoleTaskData() const { return login->progress; }
    Value getRoleTaskData(const Value& taskType) const;
    static Value getTaskTypeCfg(const Value& taskType);
    // {TaskType, StatusId: a `StepState`, TaskData: the first step that is not claimed, Title, NowProcess, TotalProcess}
    Value getViewNeedTaskData(const Value& taskType) const;
    bool getTaskIsNoAward() const;    // one can be claimed

    // Achievements, looked up as in other events. The jigsaw has none of its own: no step is ever reached or claimed.
    static Value getFragmentTaskCfg(const Value& achieveType);
    static Value getFragmentAchievementTaskTypeCfg(const Value& taskType, const Value& classId);
    static Value sortFragmentAchievementTask(Value entries) { return sortAchievements(std::move(entries)); }
    static int getSubAchievementStatus() { return 0; }
    static int getSubAchievementAchieveNum() { return 0; }

    void reqEnterActiveTask(Callback<> done = {});
    void reqPuzzleStageAward(const Value& taskType, const Value& taskId, Reply done = {});

private:
    void init() override { login.clear(); }

    struct Login {
        Value steps, progress = Value::table();    // the steps are those of the first reply that had any
    };
    KeptForEvent<Login> login{*this};
};

inline JigsawTaskMod& jigsawTaskMod() { return module<JigsawTaskMod>(); }
