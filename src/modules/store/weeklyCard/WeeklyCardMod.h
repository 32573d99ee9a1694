// Weekly cards.
#pragma once
#include "modules/Module.h"
#include "value/unbuilt.h"

#include <vector>

class WeeklyCardMod : public Module {
public:
    Value getActivityList() const { return unbuilt(); }
    bool getSummaryRed(const Value& /*flag*/ = {}) { return unbuilt(); }
    bool getWeeklyCardRed() const { return unbuilt(); }    // as last worked out
    struct RedTest {
        std::string key;    // of its tab in the gift hub
        std::function<bool()> fun;
    };
    std::vector<RedTest> getActivityRedList() const { return unbuilt(); }
    Value getActivityCfg() { return unbuilt(); }    // with `ShowIcon` worked out anew
    void updateActivityCfg(Key /*name*/, const Value& /*value*/) { unbuilt(); }
    void updateSpecCfg(const Value& /*block*/) { unbuilt(); }
};

inline WeeklyCardMod& weeklyCardMod() { return module<WeeklyCardMod>(); }
