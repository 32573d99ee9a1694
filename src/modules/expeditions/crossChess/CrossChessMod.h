// The climb by teams.
#pragma once
#include "modules/Module.h"
#include "value/unbuilt.h"

class CrossChessMod : public Module {
public:
    bool getCrossChessLimit() const { return unbuilt(); }                // whether the player may take part
    void enterCrossChessScene(Callback<> /*entering*/) { unbuilt(); }    // it runs just before the scene opens
    bool checkCanGetAward() const { return unbuilt(); }
    bool checkCanHelpTeam() const { return unbuilt(); }
    void syncCrossChessData(const Value& /*block*/) { unbuilt(); }
    void resetTeam(const Value& /*block*/) { unbuilt(); }

    // What the hub asks
    bool checkChessActivityExist() const { return unbuilt(); }
    bool checkActivityInProgress() const { return unbuilt(); }
    bool checkActivityInAward() const { return unbuilt(); }
    bool getEntranceRedStatus() const { return unbuilt(); }
    Value getTbCrossChessActivity() const { return unbuilt(); }

    // Rankings and their awards
    Value getRoleScore() const { return unbuilt(); }
    void getLeaderboardData(int /*ranking*/, Reply done) { done(unbuilt()); }
    void getRankAward(int /*ranking*/, Reply done) { done(unbuilt()); }
    Value getTeamInfo() const { return unbuilt(); }
    void cleanTeamInfo() { unbuilt(); }
};

inline CrossChessMod& crossChessMod() { return module<CrossChessMod>(); }
