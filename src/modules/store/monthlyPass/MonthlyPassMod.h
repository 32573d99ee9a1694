// The monthly pass.
#pragma once
#include "modules/Module.h"
#include "value/unbuilt.h"

class MonthlyPassMod : public Module {
public:
    Value getActivityData() const { return unbuilt(); }
    void updateSpecValueTo(const Value& /*block*/) { unbuilt(); }
};

inline MonthlyPassMod& monthlyPassMod() { return module<MonthlyPassMod>(); }
