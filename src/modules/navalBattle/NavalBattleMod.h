// The naval battle.
#pragma once
#include "modules/Module.h"
#include "modules/unbuilt.h"

// Both calls go straight to unbuilt(), which also supplies the flag, and the activity id is
// ignored.
class NavalBattleMod : public Module {
public:
    bool getServerAwardGetFlag() const { return unbuilt(); }
    void changeServerAwardFlag(const Value& /*activityId*/) { unbuilt(); }
};

inline NavalBattleMod& navalBattleMod() { return module<NavalBattleMod>(); }
