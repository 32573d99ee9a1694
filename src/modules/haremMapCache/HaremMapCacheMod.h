// The palaces of the harem as they were last seen.
#pragma once
#include "modules/Module.h"
#include "modules/unbuilt.h"

class HaremMapCacheMod : public Module {
public:
    Value getHaremBuildingInfo(const Value& /*palaceId*/) const { return unbuilt(); }
};

inline HaremMapCacheMod& haremMapCacheMod() { return module<HaremMapCacheMod>(); }
