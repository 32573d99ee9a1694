// Which scenes and features the player has reached. What is open stays open until the next login.
#pragma once
#include "modules/Module.h"

#include <utility>

class UnlockMod : public Module {
public:
    // Whether it is open and, for most conditions, what they ask for; nothing more is told of what was open before. Ids
    // are texts, and a number names nothing.
    using State = std::pair<bool, Value>;
    State getSceneUnlockState(const Value& sceneId) const { return stateOf("SCENE_UNLOCK_CONDITION", sceneId); }
    State getFeatureUnlockState(const Value& featureId) const { return stateOf("FEATURE_UNLOCK_CONDITION", featureId); }
    State getOtherUnlockState(const Value& functionId) const { return stateOf("OTHER_UNLOCK_CONDITION", functionId); }
    bool getHuntUnlockSate() const { return true; }    // from the start

    Value getRoleUnlockSystem() const;    // the scenes that open with a role level, by that level
    Value getLockedSystem() const;        // the `ID` of the system that the player will reach next, none at the end

    // The row of the minister that this campaign point unlocks. Without one false, and none beyond the last.
    Value getUnLockMinister(const Value& dungeonProgress) const;

private:
    void init() override { open = Value::table(); }
    State stateOf(const char* table, const Value& id) const;
    bool isOpen(const Value& system) const;

    Value open;    // by table and id
};

inline UnlockMod& unlockMod() { return module<UnlockMod>(); }
