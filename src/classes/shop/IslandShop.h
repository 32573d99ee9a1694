// The base of the island's shop. Its goods and its purchase are the island's; a screen adds only the top bar's objects.
#pragma once
#include "classes/shop/ExchangeShop.h"

class IslandShop : public ExchangeShop {
public:
    Value getShopItemList() const final;
    int getShopItemListNum() const override { return shelfLines(); }    // for the arrow alone
    int shelfLines() const final;
    TierHeaders getShopItemListSpecialNum() const final { return {}; }
    Value goodsOf(const Value& row) const final { return row["Award"]; }

    Value getShopItemLimitNum(const Value& shopId) const final;
    std::int64_t getIconLimitNum(const Value& shopId) const final;
    std::int64_t getRoleSubItemBuyNum(const Value& shopId) const final;
    Value getRoleSubItemLeftBuyNum(const Value& shopId) const final;
    std::int64_t getRoleLeftGemNum() const final;

    std::string createIconUnlockTxt(const Value& row) const final;
    std::optional<std::string> getDiscount(const Value& row) const final;    // its rows tell tenths

    void getCallData(const BuyCall& call) final;

protected:
    using ExchangeShop::ExchangeShop;

    ShopStyle styleOf(const Value& shopType) const final;
};
