// The feast game across servers.
#pragma once
#include "modules/Module.h"
#include "modules/unbuilt.h"

class CrossManHanFeastMod : public Module {
public:
    void syncManHanData(const Value& /*block*/) { unbuilt(); }
    void setManhanInteractionItem(const Value& /*item*/) { unbuilt(); }
};

inline CrossManHanFeastMod& crossManHanFeastMod() { return module<CrossManHanFeastMod>(); }
