// The mansions of the ministers.
#pragma once
#include "modules/Module.h"
#include "modules/unbuilt.h"

#include <utility>

class MinisterMansionMod : public Module {
public:
    bool ministerMansionLockFlag() { return unbuilt(); }
    bool getMinisterMansionMapRed() const { return unbuilt(); }
    // The houses, the buildings
    std::pair<Value, Value> getMinisterMansionHouseBuilding() const { return unbuilt(); }
    Value getMinisterMansionTcData(const std::string& /*table*/) const { return unbuilt(); }
};

inline MinisterMansionMod& ministerMansionMod() { return module<MinisterMansionMod>(); }
