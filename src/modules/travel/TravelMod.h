// The emperor's travels.
#pragma once
#include "modules/Module.h"
#include "modules/unbuilt.h"

class TravelMod : public Module {
public:
    Value getHpData() { return unbuilt(); }    // the strength {Remaining, MaxRounds, ChargeAt} by now
    void saveHpData(const Value& /*strength*/) { unbuilt(); }
};

inline TravelMod& travelMod() { return module<TravelMod>(); }
