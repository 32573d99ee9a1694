// The battle that is being fought: a consort's, a checkpoint's or the tutorial's. Its level is a row of enemy buildings,
// each a stack of manned floors. A screen chooses the level, has it prepared, and starts one building after another.
#pragma once
#include "modules/Module.h"

class HaremBattleMod : public Module {
public:
    // The record that this module shares with the battle's screens
    Value getActivityData() const { return record; }
    void setActivityData(const Value& changes, bool reset = false);
    void updateSpecValueTo(const Value& changes);    // only what tells the progress through a building
    Value chosen(Key name) const { return record[name].integer(1); }    // "concubineId", "levelId", "buildingId"

    void handleBuildData();             // prepares a consort's level
    void handleBuildCfgData();          // a checkpoint's
    void initNewBieGuideBuildData();    // the tutorial's
    std::int64_t getLevelIdNpcHp() const;
    std::int64_t topFloorsHp() const;                         // of the people on the highest floor of each building
    Value buildingsOfLevel() const;                           // their ids, ascending
    Value floorsOfBuilding(const Value& buildingId) const;    // its rows, in the table's order

    Value getBuildData() const;     // {npcIdList, npcHpList: both by floor, troopProbabilityT}
    void getBuildingFightData();    // starts the building

    // Who speaks on a floor
    Value getSpeakLinesNpcId(const Value& buildingId, const Value& floorId) const;
    Value getDungeonSpeakLinesNpcId(const Value& buildingId, const Value& floorId) const;
    Value getNewGuideSpeakLinesNpcId(const Value& buildingId, const Value& floorId) const;

private:
    void init() override { record = Value::table(); }
    Value consortTroops() const;
    Value checkpointTroops() const;

    Value record, troops, lastHp;
};

inline HaremBattleMod& haremBattleMod() { return module<HaremBattleMod>(); }
