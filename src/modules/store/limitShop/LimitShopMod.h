// The shop of limited offers.
#pragma once
#include "modules/Module.h"
#include "value/unbuilt.h"

class LimitShopMod : public Module {
public:
    bool isHaveLimitShop() const { return unbuilt(); }
    void updateResponseData(const Value& /*block*/) { unbuilt(); }
};

inline LimitShopMod& limitShopMod() { return module<LimitShopMod>(); }
