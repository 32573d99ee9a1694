// The palaces of the harem as they were last seen.
#pragma once
#include "modules/Module.h"
#include "modules/unbuilt.h"

class HaremMapCacheMod : public Module {
public:
    bool checkIsVisitor() const { return unbuilt(); }    // the map is another player's
    Value getHaremBuildingInfo(const Value& /*palaceId*/) const { return unbuilt(); }
};

inline HaremMapCacheMod& haremMapCacheMod() { return module<HaremMapCacheMod>(); }
