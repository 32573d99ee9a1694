// The tea contest of the garden.
#pragma once
#include "modules/Module.h"
#include "value/unbuilt.h"

class GardenMod : public Module {
public:
    void addGardenScore(const Value& /*amount*/) { unbuilt(); }
    bool checkAcitvityOpen() const { return unbuilt(); }
    bool checkCanGetFightAward() const { return unbuilt(); }
    bool checkHaveNotDispatchConcubine() const { return unbuilt(); }
};

inline GardenMod& gardenMod() { return module<GardenMod>(); }
