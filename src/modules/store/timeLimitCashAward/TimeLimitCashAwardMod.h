// Time-limited cash gifts.
#pragma once
#include "modules/Module.h"
#include "value/unbuilt.h"

class TimeLimitCashAwardMod : public Module {
public:
    void tellIfCanUnlock(int /*condition*/, const Value& /*progress*/) { unbuilt(); }
    void setCashTimeLimitCfgList(const Value& /*list*/) { unbuilt(); }
    void setRoleRecordList(const Value& /*list*/, const Value& /*awardId*/ = {}, Key /*key*/ = "") { unbuilt(); }
};

inline TimeLimitCashAwardMod& timeLimitCashAwardMod() { return module<TimeLimitCashAwardMod>(); }
