// The ruins of the player's server.
#pragma once
#include "modules/Module.h"
#include "modules/unbuilt.h"

class AncientSealMod : public Module {
public:
    Value getSetRuinsActivityData(const Value& /*activity*/ = {}) { return unbuilt(); }
    Value getRuinsRed() const { return unbuilt(); }
    void setRuinsRed(const Value& /*flags*/) { unbuilt(); }
};

inline AncientSealMod& ancientSealMod() { return module<AncientSealMod>(); }
