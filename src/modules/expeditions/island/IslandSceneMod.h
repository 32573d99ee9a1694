// The three islands that the player climbs through, and the vitality with which he searches them.
#pragma once
#include "modules/expeditions/island/Subject.h"
#include "modules/expeditions/island/tables.h"

class IslandSceneMod : public island::Subject {
public:
    static std::int64_t currentScene() { return role()["SceneId"].integer(1); }

    // Without a scene, of the next one. Only the second and the third have to be unlocked.
    static Value getIslandDebrisId(const Value& sceneId = {});
    // {SceneId, NeedDebrisId, NeedDebrisCount, MyDebrisCount, NeedItemCount, MyItemCount, DebrisUnlock, CanUnlock}
    static Value getUpgradeSceneCfg(const Value& sceneId = {});
    static Value unlockItem();    // {type, id} of what unlocks a scene in place of its debris

    enum class Status { closed, passed, current, far, locked, unlockable, offRoster };
    static Status checkIslandUnlockStatus(std::int64_t sceneId);

    // When an affair has ended: offers the next island, once for each, if its debris is complete.
    void showAfterEvent(Callback<> done = {});

    void getIslandSecondData(Reply done, Reply failed = {});    // the scene on which the player stands
    void upgradeIslandLevel(int upgradeType, Reply done);
    void getRoleNextBlood(Reply done);

    enum class VitBuy { possible, full, goldShort, limitReached, noItem };
    static VitBuy checkBuyVitLimit(island::VitId way);
    void buyIslandVit(island::VitId way, Reply done);
};

inline IslandSceneMod& islandSceneMod() { return module<IslandSceneMod>(); }
