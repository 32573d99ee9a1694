// The characters that owl cards belong to.
#pragma once
#include "configs/CfgManager.h"
#include "modules/Module.h"

class OwlMod : public Module {
public:
    // "minister" or "concubine"
    Value getOwlList(Key kind) const { return cfgManager()["envset"]["OWL_LIST"][kind]; }
};

inline OwlMod& owlMod() { return module<OwlMod>(); }
