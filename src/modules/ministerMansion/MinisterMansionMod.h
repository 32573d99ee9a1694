// The mansions of the ministers.
#pragma once
#include "modules/Module.h"
#include "modules/unbuilt.h"

class MinisterMansionMod : public Module {
public:
    bool ministerMansionLockFlag() { return unbuilt(); }
    bool getMinisterMansionMapRed() const { return unbuilt(); }
};

inline MinisterMansionMod& ministerMansionMod() { return module<MinisterMansionMod>(); }
