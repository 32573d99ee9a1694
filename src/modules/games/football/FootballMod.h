// Football.
#pragma once
#include "modules/Module.h"
#include "value/unbuilt.h"

class FootballMod : public Module {
public:
    void goToMainScene(Callback<> /*entered*/ = {}) { unbuilt(); }
    bool getSoccerBtnRedPointStatus() const { return unbuilt(); }
    void syncCrossSoccerActivity(const Value& /*block*/) { unbuilt(); }
    void setFootBallAllTeamRed(const Value& /*flag*/) { unbuilt(); }
    void setFootBallDailyRed(const Value& /*flag*/) { unbuilt(); }
    void setFootBallChampTeamRed(const Value& /*flag*/) { unbuilt(); }

    // What the hub asks
    bool checkSoccerActivityExist() const { return unbuilt(); }
    bool checkActivityInProgress() const { return unbuilt(); }
    bool checkActivityInAward() const { return unbuilt(); }
    Value getCrossSoccerActivity() const { return unbuilt(); }

    // Rankings and their awards
    Value getFootBallDevoteRankInfo() const { return unbuilt(); }
    void getFootBallDevoteRankAward(Reply done) { done(unbuilt()); }
    void getFootBallChampRankAward(Reply done) { done(unbuilt()); }
};

inline FootballMod& footballMod() { return module<FootballMod>(); }
