// The rows of TcRecharge, by which everything is sold, and the paid unlocks.
#pragma once
#include "engine/registry.h"
#include "value/value.h"

class CashMod {
public:
    Value getCashGiftRechargeInfo(const Value& price, const Value& productId) const;    // none if there is no such row
    Value getRowOrAllRows(const Value& price, const Value& productId) const;    // or else the list of that product's

    Value getUnlockRechargeCfg(const Value& unlockId) const;
    std::string getPassCardRechargeNum(const Value& unlockId) const;    // its price; "" if it is not for sale
};

inline CashMod& cashMod() { return module<CashMod>(); }
