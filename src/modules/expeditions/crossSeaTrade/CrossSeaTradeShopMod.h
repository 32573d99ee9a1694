// The trade's shop: ordinary goods, which unlock with the conquered cities, and senior ones, among them gift packs for
// money.
#pragma once
#include "modules/expeditions/crossSeaTrade/TradeCitySubject.h"

class CrossSeaTradeShopMod : public TradeCitySubject {
public:
    enum class Shelf { senior = 2, ordinary };
    static constexpr const char* giftProduct = "29";

    Value getOrdinaryShopCfg() const;                                       // the unlocked rows first
    Value getSeniorShopCfg() const;                                         // copies, each with its `buyStatus`
    Value getTradeShopData(Shelf shelf) const;                              // what was bought, by `ShopId`
    Value getCrossTradeShopBuyStat(Shelf shelf, const Value& row) const;    // a `buyState`
    Value getCashRechargeInfo(const Value& amount = {}) const;              // the pay row of this amount, else all

    void enterShopScene(Reply done);
    void crossTradeShopBuyItem(const Value& order, Reply done);    // {ShopType, ShopId, BuyCount}
};

inline CrossSeaTradeShopMod& crossSeaTradeShopMod() { return module<CrossSeaTradeShopMod>(); }
