// The festival shop.
#pragma once
#include "modules/Module.h"
#include "value/unbuilt.h"

class ShopActivityMod : public Module {
public:
    void setCrossFestivalShopActivity(const Value& /*block*/) { unbuilt(); }
};

inline ShopActivityMod& shopActivityMod() { return module<ShopActivityMod>(); }
