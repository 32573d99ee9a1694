// Short messages of the couples' palace.
#pragma once
#include "configs/CfgManager.h"
#include "modules/Module.h"

namespace love {
inline void tell(int text) { Module::toast(cfgManager().contents("LOVE")["PROMPT"][text].text()); }
}
