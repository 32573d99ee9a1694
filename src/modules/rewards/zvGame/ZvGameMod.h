// The game hall that may have started the client.
#pragma once
#include "modules/Module.h"
#include "value/unbuilt.h"

class ZvGameMod : public Module {
public:
    bool checkIsZVGame() const { return unbuilt(); }
};

inline ZvGameMod& zvGameMod() { return module<ZvGameMod>(); }
