// The final awards of cross-server activities.
#pragma once
#include "modules/Module.h"
#include "modules/unbuilt.h"

// Declares the questions about final awards that callers put to finalAwardMod(): whether to show
// one, and which configuration belongs to an activity type or award record.
class FinalAwardMod : public Module {
public:
    bool checkShowFinalAward(const Value& /*activityType*/) const { return unbuilt(); }
    Value getFinalAwardCfgWithActivityType(const Value& /*activityType*/) const { return unbuilt(); }
    Value getFinalAwardConditionCfg(const Value& /*finalAwardRecord*/) const { return unbuilt(); }
};

inline FinalAwardMod& finalAwardMod() { return module<FinalAwardMod>(); }
