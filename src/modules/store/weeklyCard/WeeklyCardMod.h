// Weekly cards.
#pragma once
#include "modules/Module.h"
#include "value/unbuilt.h"

class WeeklyCardMod : public Module {
public:
    Value getActivityList() const { return unbuilt(); }
    bool getSummaryRed(const Value& /*flag*/ = {}) { return unbuilt(); }
    void updateSpecCfg(const Value& /*block*/) { unbuilt(); }
};

inline WeeklyCardMod& weeklyCardMod() { return module<WeeklyCardMod>(); }
