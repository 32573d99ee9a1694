// Monopoly across servers.
#pragma once
#include "modules/Module.h"
#include "modules/timed/phases.h"
#include "value/unbuilt.h"

class CrossMonopolyMod : public Module {
public:
    bool checkMonopolyExist() const { return unbuilt(); }
    void enterCrossMonopolyScene(Callback<> /*entered*/ = {}) { unbuilt(); }
    void syncCrossMonopolyData(const Value& /*block*/) { unbuilt(); }

    // What the hub asks
    Phase getCrossMonopolyBtnStage() const { return unbuilt(); }
    bool checkMonopolyInAward() const { return unbuilt(); }
    bool getCrossMonopolyRedPoint() const { return unbuilt(); }

    // Rankings and their awards
    Value getCrossMonopolyRoleDate() const { return unbuilt(); }
    void getRankDataListPort(int /*ranking*/, Reply done) { done(unbuilt()); }
    void getCrossMonopolyLeaderboardAward(int /*ranking*/, Reply done) { done(unbuilt()); }
    void updateRedDotData(Key /*name*/, const Value& /*value*/) { unbuilt(); }
};

inline CrossMonopolyMod& crossMonopolyMod() { return module<CrossMonopolyMod>(); }
