// What the campaign is made of: scenes, their levels, the battle points of these, and who stands there.
#pragma once
#include "value/value.h"

#include <string>

struct DungeonPoint {
    Value NpcId, NextPointId, Awards;    // no next point, or 0, at the end of the campaign
    std::int64_t ArmyNum = 0;
};

class DungeonTables {
public:
    Value getCurDungeonSceneCfg(const Value& scene) const;
    Value getDungeonLevelCfg(const Value& scene) const;    // the rows of all its levels
    Value getLevelCfg(const Value& scene, const Value& level) const;
    bool getIsBossLevel(const Value& levelRow) const { return levelRow["UnitSoldier"] == 0; }

    DungeonPoint getPointCfg(const Value& pointId) const;
    Value getLevelPointAward(const Value& pointId) const { return getPointCfg(pointId).Awards; }
    Value getFinalPointAward(const Value& pointId) const;    // of the whole level

    struct PointName {
        std::string scene;    // such as "3.The Marches"; beyond the last scene it is the last one's
        std::int64_t level = 0, sceneNumber = 0;
    };
    PointName getSceneNameAndLevelId(const Value& pointId) const;
    PointName getNestSceneName(const Value& pointId) const;    // where the scene after it begins

    Value getBossCfg(const Value& bossId) const;
    // A soldier by a number from 1 to 8, or else a boss; whoever is unknown is the first soldier.
    Value getNpcCfg(const Value& npcId, const Value& bossId) const;
    Value getBuffCfg(const Value& buffId) const;
};
