// The two shops of the conquest: the siege shop, which takes coin or gold, and the exchange, which takes coupons.
#pragma once
#include "modules/expeditions/crossSiegeLord/Subject.h"

class SiegeLordShopMod : public siegeLord::Subject {
public:
    // The siege shop: {ShopList, ShopGiftList, RoleShopBuyStat, RoleShopGiftBuyStat}
    enum class Shelf { goods = 1, gifts };
    static constexpr int paidInGold = 2;    // a `BuyType`
    Value getSiegeShopCfg() const { return shops->siege; }
    void setSiegeShopCfg(const Value& changes) { shops->siege.merge(changes); }
    Value getSiegeShopBuyStat(Shelf shelf, const Value& shopId) const;    // {TodayBuyCount, BuyCount}
    enum class Bought { today = 1, inAll };
    std::int64_t getSiegeShopBuyStat(Shelf shelf, const Value& shopId, Bought when) const;
    static Value getCashRechargeInfo(const Value& amount = {});    // the gifts' row of that price, else all their rows
    void enterShopScene(Reply done = {});
    void changeItemShop(const Value& row, std::int64_t count, Reply done = {});

    // The exchange. Its rows are kept from the first time that there are any.
    void initShopCfgData();
    Value getShopCfg(const Value& productId = {}) const;    // the row, else all of them
    Value getSortCrossSiegeLordShopCfg() const;             // by the score that unlocks them
    std::int64_t getShopItemBuyCount(const Value& productId) const;
    std::int64_t getCrossSiegeLordShopItemLeftLimitCount(const Value& productId) const;
    void updateShopRecord(const Value& record);
    void enterShop(Callback<> done = {});
    void buyShopItem(const Value& productId, std::int64_t count, Callback<> done = {});

private:
    struct Shops {
        Value siege = Value::table(), exchangeRows = Value::table();
    };

    void init() override { shops.clear(); }

    KeptForEvent<Shops> shops{*this};
};

inline SiegeLordShopMod& siegeLordShopMod() { return module<SiegeLordShopMod>(); }
