// Special offers.
#pragma once
#include "modules/Module.h"
#include "value/unbuilt.h"

class SuperValuePurchaseMod : public Module {
public:
    void updateSuperWelfareActivityCfg(const Value& /*block*/) { unbuilt(); }
};

inline SuperValuePurchaseMod& superValuePurchaseMod() { return module<SuperValuePurchaseMod>(); }
