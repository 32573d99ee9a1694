// The hunting grounds.
#pragma once
#include "modules/Module.h"
#include "modules/unbuilt.h"

// Receives hunting scores and the record of the last hunt, through the shared instance huntMod().
class HuntMod : public Module {
public:
    void addHuntScore(const Value& /*amount*/) { unbuilt(); }
    void updateLastHuntInfo(const Value& /*lastHunt*/) { unbuilt(); }
};

inline HuntMod& huntMod() { return module<HuntMod>(); }
