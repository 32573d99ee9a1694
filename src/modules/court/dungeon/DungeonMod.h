// The campaign: how far the player has come, and the armies that meet there.
#pragma once
#include "modules/KeptForRole.h"
#include "modules/Module.h"
#include "modules/court/dungeon/DungeonTables.h"
#include "modules/session/data/DataMod.h"

#include <map>
#include <optional>
#include <utility>
#include <vector>

class DungeonMod : public Module, public DungeonTables {
public:
    Value getTbRoleDungeon() const { return dataMod().getRoleData("TbRoleDungeon"); }    // changed in place

    // Where the player stands. Points are named by their ids, see PointId.
    Value getCurDungeonProgress() const;                           // the last point passed, 0 before the first
    std::pair<std::int64_t, bool> getCurDungeonPointId() const;    // the one to fight, and whether none is left
    Value getDungeonProgress() const { return getCurDungeonPointId().first; }    // at the end the last one passed
    std::int64_t getCurDungeonSceneId() const;
    std::int64_t getCurDungeonLevelId() const;            // at the end one that no scene has
    bool judgeFistStatus() const;                         // the player has never fought
    bool judgeLevelComplete(const Value& level) const;    // true while it is still fought
    std::int64_t getLevelRemainPointNum(const Value& levelRow) const;
    DungeonPoint getCurPointCfg() const { return getPointCfg(getDungeonProgress()); }
    PointName getSelfSceneNameAndLevelId() const { return getSceneNameAndLevelId(getCurDungeonProgress()); }
    // Where among all levels the point's is, and the current one; 0 for a level that the table does not know
    std::pair<int, int> getPointIdNum(const Value& pointId) const;

    // Armies
    bool judgeSoliders() const;
    static int figuresOf(std::int64_t soldiers);    // that stand for an army on the battlefield
    int calSelfSoliderNum() const;
    std::int64_t getArmyNum() const;
    std::string getCurLevelEnemySoliders(const Value& levelRow) const;
    Value getPointMinisterId(const Value& position) const;

    // A level is fought in areas, each of which rests after a fight.
    std::int64_t getFightNum(const Value& area) const;    // won in this level
    void noteFight(int area, bool isWon);
    struct AreaCd {
        std::int64_t rest = -1;    // ms without the speed-up, below 0 after it; -1: never fought
        bool isWon = false;
    };
    std::vector<AreaCd> getAreaCds() const;
    std::int64_t getFightCd() const;              // seconds
    std::int64_t getFightRest(int area) const;    // seconds until the area may be fought again, if above 0
    Value getBuffList() const;

    // What the progress opens
    struct NextMinister {
        int scene;
        Value row;
    };
    std::optional<NextMinister> getNextUnlockMinisterInfo() const;
    Value getUnlockMinisterCfg() const;
    Value getPolts() const;                  // the story, by point
    Value getPoltsSceneLevelList() const;    // what was told so far: {sceneId, levelList}

private:
    struct Fight {
        std::int64_t time;
        bool isWon;
    };
    struct Kept {
        std::map<int, Fight> fights;    // the last one of each area
    };

    KeptForRole<Kept> kept;
};

inline DungeonMod& dungeonMod() { return module<DungeonMod>(); }
