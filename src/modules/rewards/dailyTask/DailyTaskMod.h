// The tasks of the day.
#pragma once
#include "modules/Module.h"
#include "value/unbuilt.h"

class DailyTaskMod : public Module {
public:
    void updateTaskWithActionId(const Value& /*action*/, const Value& /*reply*/) { unbuilt(); }
    void addActiveness(const Value& /*amount*/) { unbuilt(); }
};

inline DailyTaskMod& dailyTaskMod() { return module<DailyTaskMod>(); }
