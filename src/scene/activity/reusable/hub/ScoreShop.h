// Where the points of the boss activity are exchanged for goods.
#pragma once
#include "classes/shop/ExchangeShop.h"

struct Edition;

namespace reusable {
class ScoreShop : public ExchangeShop {
public:
    explicit ScoreShop(const Edition& edition);

private:
    Value getShopItemList() const override { return Value::list({rows}); }
    ShopStyle styleOf(const Value& shopType) const override;
    Value getShopItemLimitNum(const Value& shopId) const override;
    std::int64_t getIconLimitNum(const Value& shopId) const override { return getShopItemLimitNum(shopId).integer(); }
    std::int64_t getRoleSubItemBuyNum(const Value& shopId) const override { return exchanged()[shopId].integer(); }
    Value getRoleSubItemLeftBuyNum(const Value& /*shopId*/) const override { return {}; }
    std::int64_t getRoleLeftGemNum() const override;
    std::int64_t affordableCount(const Value& row) const override;
    void getCallData(const BuyCall& call) override;
    Value exchanged() const;    // how many of each product; none where the server does not tell

    const Edition& edition;
    const Value rows;
};
}
