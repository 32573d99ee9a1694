// The crown prince.
#pragma once
#include "modules/Module.h"
#include "modules/unbuilt.h"

class PrinceMansionMod : public Module {
public:
    bool checkIsOpenFemalePrince() const { return unbuilt(); }
    Value getCrownPrinceSexual() const { return unbuilt(); }    // none without a crown prince
    // 0 woman, 1 man, false for neither
    Value checkCostumeIdSexualType(const Value& /*costumeId*/) const { return unbuilt(); }
    bool getPrinceMansionRed(const Value& /*havePrince*/ = {}) { return unbuilt(); }
};

inline PrinceMansionMod& princeMansionMod() { return module<PrinceMansionMod>(); }
