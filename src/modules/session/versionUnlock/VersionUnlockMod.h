// Which features of later client versions are switched on: all but those that the table turns off.
#pragma once
#include "configs/CfgManager.h"

class VersionUnlockMod {
public:
    bool getVersionUnlockState(const Value& featureId) const {
        const Value state = cfgManager()["versionUnlock"][featureId.text()];
        return state.isNone() || bool(state);
    }
};

inline VersionUnlockMod& versionUnlockMod() { return module<VersionUnlockMod>(); }
