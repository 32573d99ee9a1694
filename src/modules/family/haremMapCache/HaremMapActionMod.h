// What the player does on the map of the harem. Each reply is written into the map, handed on, and then raised as an
// event for the map's screens.
#pragma once
#include "modules/Module.h"

class HaremMapActionMod : public Module {
public:
    enum Request { finishPalace = 16152, openChamber = 16157 };

    void gotoHaremMap(Reply done);    // the player's own, with its banquet
    void getMyHaremData(Reply done, const Value& visitedRid = {}, const Value& visitedServerId = {});

    void buildPalace(const Value& palaceId, Reply done = {});
    void finishBuild(const Value& palaceId, int useGold = 0, Reply done = {});
    void unlockPartialPalace(const Value& palaceId, const Value& chamberId, Callback<> done = {});
    void concubineEnter(const Value& palaceId, const Value& concubineId, const Value& chamberId, Reply done = {});
    void dispatchHaremMaind(const Value& palaceId, const Value& maidId, int times, Reply done = {});

    void unlockMainBuildingDress(const Value& dressId, Reply done = {});
    void changeMainBuildingDress(const Value& dressId, Reply done = {});
    void unlockPalaceCostume(const Value& palaceId, const Value& costumeId, Reply done = {});
    void replacePalaceCostume(const Value& palaceId, const Value& costumeId, Reply done = {});

    // Drafting maids. What came stands in `getChooseData` of the map.
    void getChooseMaidMainScreen(Callback<> done);
    void getChooseMaid(int tokens, Callback<> done);
    void getTenChooseMaid(Callback<> done);
};

inline HaremMapActionMod& haremMapActionMod() { return module<HaremMapActionMod>(); }
