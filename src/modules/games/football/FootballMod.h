// Football.
#pragma once
#include "modules/Module.h"
#include "modules/session/data/DataMod.h"
#include "value/lists.h"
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
    Value getSoccerCheerCfg(const Value& cheerId) const {
        return findRecord(dataMod().getTcData("TcCrossSoccerCheer"), {{"Id", cheerId}});
    }
    Value getCrossSoccerTeamCfgWithTeamId(const Value& teamId) const {
        return findRecord(dataMod().getTcData("TcCrossSoccerTeam"), {{"TeamId", teamId}});
    }
};

inline FootballMod& footballMod() { return module<FootballMod>(); }
