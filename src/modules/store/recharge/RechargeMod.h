// Prices.
#pragma once
#include "modules/Module.h"
#include "value/unbuilt.h"

class RechargeMod : public Module {
public:
    // In the edition's currency
    Value getTcRechargeAmount(const Value& /*row*/, const Value& /*rechargeId*/ = {}) const { return unbuilt(); }
};

inline RechargeMod& rechargeMod() { return module<RechargeMod>(); }
