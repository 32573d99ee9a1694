// Which scenes and features the player has reached.
#pragma once
#include "modules/Module.h"
#include "modules/unbuilt.h"

#include <utility>

class UnlockMod : public Module {
public:
    // Whether it is open and, for most conditions, what they ask for.
    using State = std::pair<bool, Value>;
    State getSceneUnlockState(const Value& /*sceneId*/) const { return unbuilt(); }
    State getFeatureUnlockState(const Value& /*featureId*/) const { return unbuilt(); }
    State getOtherUnlockState(const Value& /*functionId*/) const { return unbuilt(); }
    // The row of the minister that this campaign point unlocks
    Value getUnLockMinister(const Value& /*dungeonProgress*/) const { return unbuilt(); }
};

inline UnlockMod& unlockMod() { return module<UnlockMod>(); }
