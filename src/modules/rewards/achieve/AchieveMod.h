// The achievements.
#pragma once
#include "modules/Module.h"
#include "value/unbuilt.h"

class AchieveMod : public Module {
public:
    void updateTaskWithActionId(const Value& /*action*/, const Value& /*reply*/) { unbuilt(); }
};

inline AchieveMod& achieveMod() { return module<AchieveMod>(); }
