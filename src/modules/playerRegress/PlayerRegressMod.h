// The event for returning players.
#pragma once
#include "modules/Module.h"
#include "modules/unbuilt.h"

class PlayerRegressMod : public Module {
public:
    void updateDataPlayerRegressData(const Value& /*block*/) { unbuilt(); }
};

inline PlayerRegressMod& playerRegressMod() { return module<PlayerRegressMod>(); }
