// The conquest map.
#pragma once
#include "modules/Module.h"
#include "modules/timed/phases.h"
#include "value/unbuilt.h"

class CrossSiegeLordMod : public Module {
public:
    void enterCrossSiegeLordScene(Callback<> /*entered*/ = {}) { unbuilt(); }
    Value getActivityData() const { return unbuilt(); }
    Value getRoleData() const { return unbuilt(); }
    std::string getAlliesName(const Value& /*alliance*/) const { return unbuilt(); }
    Value getRedBoxList(const Value& /*list*/ = {}) { return unbuilt(); }    // stores it if one is given
    void syncSiegeLordData(const Value& /*block*/) { unbuilt(); }

    // What the hub asks
    bool checkActivityExist() const { return unbuilt(); }
    bool checkActivityInProgress() const { return unbuilt(); }
    bool checkActivityInApply() const { return unbuilt(); }
    bool checkActivityInAward() const { return unbuilt(); }
    bool getSiegeRedPointStatus(Key /*key*/) const { return unbuilt(); }

    // Rankings and their awards
    void getSiegeLordRankListData(const Value& /*request*/, Reply done) { done(unbuilt()); }
    void getRankListAward(int /*ranking*/, Reply done) { done(unbuilt()); }
    Phase getCrossSiegeLordStage() const { return unbuilt(); }
    Value getCrossSiegeLordAraMapCfg(int /*x*/, int /*y*/) const { return unbuilt(); }    // a cell of the map
};

inline CrossSiegeLordMod& crossSiegeLordMod() { return module<CrossSiegeLordMod>(); }
