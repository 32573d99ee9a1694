// What an exchange shop asks of the feature behind it. A row is {ShopId, AwardList, CostNum} and, where they apply,
// {LimitType, BuyLimit, Discount}; the shop writes `canBuyNum` into it.
#pragma once
#include "engine/Callback.h"
#include "value/value.h"

#include <map>
#include <optional>

struct BuyCall {
    Value nExitemCfg;    // the row
    std::int64_t chooseItemNum;
    std::int64_t needCost;          // of one piece
    std::int64_t nowGem, buyNum;    // the currency held and the pieces bought, as the panel shows them
    Callback<> listener;            // to be called after a purchase. As long as it is held, no other can begin
};

struct TierHeaders {
    std::vector<int> afterLines;             // the lines that a divider follows
    std::vector<std::int64_t> thresholds;    // the scores that the dividers tell, in their order
};

class ShopKeeper {
public:
    virtual ~ShopKeeper() = default;

    // The goods, in tiers that each begin a new line
    virtual Value getShopItemList() const { return Value::table(); }
    virtual int getShopItemListNum() const;    // lines
    virtual int shelfLines() const { return getShopItemListNum(); }
    virtual TierHeaders getShopItemListSpecialNum() const { return {}; }
    virtual Value goodsOf(const Value& row) const { return row["AwardList"][1]; }    // {type, id, count}

    // Limits
    virtual Value getShopItemLimitNum(const Value& /*shopId*/) const { return 0; }    // 0: no limit; none: locked
    virtual std::int64_t getIconLimitNum(const Value& /*shopId*/) const { return 0; }
    virtual std::int64_t getRoleSubItemBuyNum(const Value& /*shopId*/) const { return 0; }
    virtual Value getRoleSubItemLeftBuyNum(const Value& /*shopId*/) const { return 0; }    // none: its `BuyLimit`

    // Prices. A shop whose prices rise from piece to piece replaces the last two.
    virtual std::int64_t getRoleLeftGemNum() const { return 0; }
    virtual std::int64_t curScoreNum() const { return 0; }
    virtual std::int64_t costOf(const Value& row, std::int64_t count) const { return row["CostNum"].integer() * count; }
    virtual std::int64_t affordableCount(const Value& row) const;    // of goods that have a price

    // Texts
    virtual std::string getBtnText() const;
    virtual std::string createIconUnlockTxt(const Value& /*row*/) const { return " "; }
    virtual std::optional<std::string> getDiscount(const Value& row) const;
    virtual std::string currencyText() const;

    // Tests, confirms and sends the purchase, and tells the player why not.
    virtual void getCallData(const BuyCall& /*call*/) {}

    bool isSoldOut(const Value& row) const;
    std::int64_t mostToBuy(const Value& row) const;    // 1 also of what the player cannot pay

protected:
    static std::string discountText(std::int64_t percent);    // of the full price
};
