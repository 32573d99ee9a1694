// The seats of the grand council.
#pragma once
#include "modules/Module.h"
#include "modules/data/DataMod.h"
#include "modules/unbuilt.h"

class GrandCouncilMod : public Module {
public:
    bool getRedStatus() const { return unbuilt(); }
    void updateRedData(const Value& flag) { dataMod().getTbData()["RoleData"].set("GrandCouncilRedDot", flag); }
    // Growth items become grow points, others skill points
    void updateMinisterAdd(const Value& /*ministerId*/, const Value& /*awards*/) { unbuilt(); }
};

inline GrandCouncilMod& grandCouncilMod() { return module<GrandCouncilMod>(); }
