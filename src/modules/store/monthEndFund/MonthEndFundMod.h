// The fund at the end of the month.
#pragma once
#include "modules/Module.h"
#include "value/unbuilt.h"

class MonthEndFundMod : public Module {
public:
    void syncMonthEndFundActivityData(const Value& /*list*/) { unbuilt(); }
};

inline MonthEndFundMod& monthEndFundMod() { return module<MonthEndFundMod>(); }
