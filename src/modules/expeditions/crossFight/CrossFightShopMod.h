// The tournament's common and senior shop.
#pragma once
#include "modules/expeditions/crossFight/CrossFightSubject.h"

class CrossFightShopMod : public CrossFightSubject {
public:
    enum Kind { common = 1, senior };
    enum BuyType { ordinaryCoins = 1, seniorCoins, gold, cash };

    void enterCrossFightShopScene(Reply done);
    void crossFightBuyItemShop(const Value& order, Reply done);    // {ShopType, ShopId, Count}
    void takeShopRole(const Value& shopRole);                      // what has been bought, and the coins that are left

    Value getCrossFightShopBuyStat(Kind kind, const Value& item) const;
    Value getSortShopGiftList(const Value& matchType = {}) const;    // copies, with `lockStatus` and `buyStatus`
    bool getIsEnoughCoin(bool ofBothCoins = false) const;            // for something of the common shop
    static Value getCoinName();
    static Value getCashRechargeInfo(const Value& amount = {});    // the row of that amount, else all rows
};

inline CrossFightShopMod& crossFightShopMod() { return module<CrossFightShopMod>(); }
