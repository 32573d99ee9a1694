// Football.
#pragma once
#include "modules/Module.h"
#include "modules/unbuilt.h"

// Declares the scene entrance, the red dot query and the data setters of the module. Each body is
// a call to unbuilt(), so arguments stay unnamed and no state is kept.
class FootballMod : public Module {
public:
    void goToMainScene(Callback<> /*entered*/ = {}) { unbuilt(); }
    bool getSoccerBtnRedPointStatus() const { return unbuilt(); }
    void syncCrossSoccerActivity(const Value& /*block*/) { unbuilt(); }
    void setFootBallAllTeamRed(const Value& /*flag*/) { unbuilt(); }
    void setFootBallDailyRed(const Value& /*flag*/) { unbuilt(); }
    void setFootBallChampTeamRed(const Value& /*flag*/) { unbuilt(); }
};

inline FootballMod& footballMod() { return module<FootballMod>(); }
