// The sakura garden.
#pragma once
#include "modules/Module.h"
#include "modules/unbuilt.h"

class SakuraGardenMod : public Module {
public:
    void setGardenLoginData(const Value& /*data*/, Key /*key*/ = "") { unbuilt(); }
    void setRedData(const Value& /*value*/, Key /*key*/ = "") { unbuilt(); }
};

inline SakuraGardenMod& sakuraGardenMod() { return module<SakuraGardenMod>(); }
