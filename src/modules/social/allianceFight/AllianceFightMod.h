// The battles and sieges between alliances. Their rankings are named "integral", "kill" and "hetuala".
#pragma once
#include "modules/Module.h"
#include "value/unbuilt.h"

class AllianceFightMod : public Module {
public:
    Value getRankAwardCfg(const Value& /*list*/) const { return unbuilt(); }
    void setRankAwardCfg(const Value& /*list*/, Key /*field*/, const Value& /*value*/) { unbuilt(); }
    void getRankAward(const Value& /*list*/, Reply done) { done(unbuilt()); }
};

inline AllianceFightMod& allianceFightMod() { return module<AllianceFightMod>(); }
