// The tower climb.
#pragma once
#include "modules/Module.h"
#include "value/unbuilt.h"

class CrossTowerMod : public Module {
public:
    void enterCrossTowerScene(Callback<> /*entered*/ = {}) { unbuilt(); }
    void syncCrossTowerData(const Value& /*block*/) { unbuilt(); }

    // What the hub asks
    bool checkTowerExist() const { return unbuilt(); }
    bool checkTowerInProgress() const { return unbuilt(); }
    bool checkTowerInAward() const { return unbuilt(); }
    Value getTowerRedDotData() const { return unbuilt(); }
    Value getCrossTowerRoleData() const { return unbuilt(); }

    // Rankings and their awards
    Value getCrossTowerData() const { return unbuilt(); }
    Value getCrossTowerFloorAndGrid(int /*form*/) const { return unbuilt(); }    // 3: the floor alone
    void getCrossTowerRankList(int /*ranking*/, Reply done) { done(unbuilt()); }
    void getCrossTowerRankListAward(int /*ranking*/, Reply done) { done(unbuilt()); }
};

inline CrossTowerMod& crossTowerMod() { return module<CrossTowerMod>(); }
