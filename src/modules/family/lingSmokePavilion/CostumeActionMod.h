// Wearing costumes, and raising them. A refusal is a toast.
#pragma once
#include "modules/Module.h"

class CostumeActionMod : public Module {
public:
    // Costume 0 takes off what is worn.
    void changeCostume(int costumeType, const Value& costumeId, const Value& characterId, Reply done = {});
    // To the next level, the first of which unlocks it. With `wear` a consort or the crown prince puts it on.
    void unlockAndUpgradeCostume(const Value& characterId, int costumeType, const Value& costumeId, Reply done = {},
        Reply failed = {}, bool wear = false);
};

inline CostumeActionMod& costumeActionMod() { return module<CostumeActionMod>(); }
