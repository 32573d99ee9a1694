// The seven-day sign-in.
#pragma once
#include "modules/Module.h"
#include "modules/unbuilt.h"

// Answers for the day of the seven-day sign-in, and is reached through `activitySignMod()`.
class ActivitySignMod : public Module {
public:
    Value getSevenDaySignDay() const { return unbuilt(); }
};

inline ActivitySignMod& activitySignMod() { return module<ActivitySignMod>(); }
