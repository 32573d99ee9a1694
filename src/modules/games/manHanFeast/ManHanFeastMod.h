// The feast of the player's own server. Only the sync and its own replies tell of it.
#pragma once
#include "modules/games/manHanFeast/Feast.h"

class ManHanFeastMod final : public Feast {
public:
    ManHanFeastMod() : Feast(feast::ofOwnServer) {}

    bool getLvLimitStatus() const { return reachesLevelLimit(); }    // the player has that level
};

inline ManHanFeastMod& manHanFeastMod() { return module<ManHanFeastMod>(); }
