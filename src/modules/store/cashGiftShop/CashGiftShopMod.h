// Cash gifts and discounts.
#pragma once
#include "modules/Module.h"
#include "value/unbuilt.h"

class CashGiftShopMod : public Module {
public:
    void setCashGiftData(const Value& /*block*/) { unbuilt(); }
};

inline CashGiftShopMod& cashGiftShopMod() { return module<CashGiftShopMod>(); }
