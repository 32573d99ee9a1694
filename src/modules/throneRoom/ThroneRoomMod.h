// Taxes.
#pragma once
#include "modules/Module.h"
#include "modules/data/DataMod.h"

// Reads and writes the levy flag directly in the shared role data, so it has no copy to keep in
// step.
class ThroneRoomMod : public Module {
public:
    Value getLevyFlag() const { return dataMod().getRoleData("DragonThroneRedDot"); }
    void updateLevyFlag(const Value& flag) { dataMod().getTbData()["RoleData"].set("DragonThroneRedDot", flag); }
};

inline ThroneRoomMod& throneRoomMod() { return module<ThroneRoomMod>(); }
