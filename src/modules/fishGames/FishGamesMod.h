// Fishing.
#pragma once
#include "modules/Module.h"
#include "modules/unbuilt.h"

// Declares the module's two entry points, both of which end in unbuilt() and leave their argument
// unread.
class FishGamesMod : public Module {
public:
    void enterCrossFishGamesScene(Callback<> /*entered*/ = {}) { unbuilt(); }
    void syncFishGamesData(const Value& /*block*/) { unbuilt(); }
};

inline FishGamesMod& fishGamesMod() { return module<FishGamesMod>(); }
