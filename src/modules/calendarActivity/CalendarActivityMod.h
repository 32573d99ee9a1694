// The festival calendar.
#pragma once
#include "modules/Module.h"
#include "modules/unbuilt.h"

// Declares the module that calendarActivityMod() hands out, with updateMod taking a block of data.
class CalendarActivityMod : public Module {
public:
    void updateMod(const Value& /*block*/) { unbuilt(); }
};

inline CalendarActivityMod& calendarActivityMod() { return module<CalendarActivityMod>(); }
