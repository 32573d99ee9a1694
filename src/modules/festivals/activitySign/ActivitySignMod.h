// The seven-day sign-in: one gift a day.
#pragma once
#include "modules/Module.h"

class ActivitySignMod : public Module {
public:
    Value getSevenDaySignDay() const { return record; }    // {SignDay, LastSignTime}
    Value getSevenDaySignAwardList(const Value& day) const;

    // `done` runs while the awards are still shown, `shown` when they have gone.
    void getSevenDaySignAwards(Callback<> done, Callback<> shown = {});

private:
    void init() override;

    Value record;    // the login data's own, which other features read too
};

inline ActivitySignMod& activitySignMod() { return module<ActivitySignMod>(); }
