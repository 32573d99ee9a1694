// What the hunt's points buy. Every piece costs more than the one before.
#pragma once
#include "classes/shop/ExchangeShop.h"

class HuntShop final : public ExchangeShop {
public:
    HuntShop(Group& parent, Callback<> onClose);

    Value getShopItemList() const override { return Value::list({rows}); }
    std::int64_t getRoleLeftGemNum() const override;
    std::int64_t costOf(const Value& row, std::int64_t count) const override;
    std::int64_t affordableCount(const Value& row) const override;
    void getCallData(const BuyCall& call) override;
    DisplayPtr bottomTip() override;

private:
    const Value rows = Value::table();
};
