// The campaign.
#pragma once
#include "modules/Module.h"
#include "modules/unbuilt.h"

#include <utility>

class DungeonMod : public Module {
public:
    Value getCurDungeonProgress() const { return unbuilt(); }
    int getCurDungeonSceneId() const { return unbuilt(); }
    Value getDungeonProgress() const { return unbuilt(); }    // the point to fight next, at the end the last one won
    Value getCurDungeonLevelId() const { return unbuilt(); }
    // The positions of its scene and of its level
    std::pair<int, int> getPointIdNum(const Value& /*pointId*/) const { return unbuilt(); }
    struct PointName {
        std::string scene;
        int level = 0, sceneNumber = 0;
    };
    PointName getSceneNameAndLevelId(const Value& /*pointId*/) const { return unbuilt(); }
    int canGetEmperorRoadAwardsNum() { return unbuilt(); }
};

inline DungeonMod& dungeonMod() { return module<DungeonMod>(); }
