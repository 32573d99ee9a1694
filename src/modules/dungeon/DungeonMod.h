// The campaign.
#pragma once
#include "modules/Module.h"
#include "modules/unbuilt.h"

class DungeonMod : public Module {
public:
    Value getCurDungeonProgress() const { return unbuilt(); }
    int getCurDungeonSceneId() const { return unbuilt(); }
    Value getDungeonProgress() const { return unbuilt(); }    // the point to fight next, at the end the last one won
    int canGetEmperorRoadAwardsNum() { return unbuilt(); }
};

inline DungeonMod& dungeonMod() { return module<DungeonMod>(); }
