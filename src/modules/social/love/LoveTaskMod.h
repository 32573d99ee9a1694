// What a couple achieves together: tasks of several steps, and the medals of its intimacy.
#pragma once
#include "enum/loveCfg.h"
#include "modules/Module.h"

#include <optional>

class LoveTaskMod : public Module {
public:
    void askTaskFeast(Reply done);                                   // loads the tasks
    void askReceiveTaskFeast(const Value& step, Callback<> done);    // claims the step of this row

    loveCfg::TASK_STATUS::Type getTaskStatus(const Value& taskType, const Value& id, const Value& count) const;
    // Copies of the rows, with `status` and `curCount`: all steps of a type,
    Value getTcCrossCoupleTaskByType(const Value& taskType) const;
    // and of every type the step to show, the claimable ones first.
    Value getTcCrossCoupleTask() const;
    bool canClaim() const;

    struct Medal {
        Value type;
        int star;
        Value id, name;
    };
    static std::optional<Medal> getMedalId(std::int64_t intimacy);
    static std::optional<Medal> getgetMedalIdById(const Value& id);

private:
    struct Login {
        Value commonProgress, taskStat = Value::table();
    };

    void init() override { login = {}; }

    Login login;
};

inline LoveTaskMod& loveTaskMod() { return module<LoveTaskMod>(); }
