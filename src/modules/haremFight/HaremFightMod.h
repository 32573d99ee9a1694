// The battles of the consorts.
#pragma once
#include "modules/Module.h"
#include "modules/data/DataMod.h"
#include "modules/unbuilt.h"

// Tells whether the consorts' battles are open by reading the "HaremFight" entry afresh at each
// call, and takes the questions about their red marks.
class HaremFightMod : public Module {
public:
    bool getHaremFightControl() const { return bool(dataMod().getTbData()["HaremFight"]); }
    bool getAllConcubineRedStatus(const Value& /*concubineId*/ = {}) const { return unbuilt(); }
    bool getAwardRedStatus(const Value& /*concubineId*/) const { return unbuilt(); }
};

inline HaremFightMod& haremFightMod() { return module<HaremFightMod>(); }
