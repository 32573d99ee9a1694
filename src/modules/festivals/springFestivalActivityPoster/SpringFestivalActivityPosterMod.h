// The one entrance and the one poster of the spring festival's three events.
#pragma once
#include "modules/Module.h"

class SpringFestivalActivityPosterMod : public Module {
public:
    // "coupletActivity", "crossCateActivity" or "twistedEggActivity". That it is not open, a toast tells.
    bool ifActivityOpen(Key name, bool isSilent = false) const;
    bool isSwitchedOn() const { return login.isSwitchedOn; }    // else the entrances stay away
    bool ifShowEnter() const;
    bool ifShowPosterBox() const;    // once a login
    void setShowPosterFlag(bool isShown) { login.isPosterShown = isShown; }

    Value getActivityTime() const;    // of all three: {first start, last end, last end of the awards}, or empty

private:
    void init() override;

    struct Login {
        Value times = Value::table();    // by name: {start, end, end of the awards}
        bool isSwitchedOn = false, isPosterShown = false;
    };
    Login login;
};

inline SpringFestivalActivityPosterMod& springFestivalActivityPosterMod() {
    return module<SpringFestivalActivityPosterMod>();
}
