// The shop of the palace, which sells furniture and other goods for its two currencies.
#pragma once
#include "modules/Module.h"

#include <optional>

class LoveShopMod : public Module {
public:
    enum Currency { low = 150, high };    // special items
    static Currency currencyOf(const Value& row);
    std::int64_t getShopLowCurrency() const;
    std::int64_t getShopHighCurrency() const;

    // Rows of the shop, in the order of its table
    Value getTcCrossCouplePalaceShop() const;
    Value getHighShopGoods() const;
    Value getShopClassGoods(Key field, const Value& value) const;    // furniture, by a field of its catalogue row
    Value getShopOtherGoods() const;
    Value getFurnitureTypeGoods() const;    // the types of furniture that are sold

    // Themes
    Value getTcCrossCoupleFurnitureTheme(const Value& themeId = {}) const;    // none: all
    int getShopThemeGoodsCount(const Value& themeId) const { return getShopClassGoods("ThemeId", themeId).size(); }
    // A row for every piece of the theme. `OrderType` is 2 for one that only stands in for a piece that is not sold.
    Value getCommonShopThemeItemCfg(const Value& themeId) const;
    bool isSellClose(const Value& themeRow) const;

    std::optional<std::int64_t> getGoodRemainLimitTimes(const Value& row) const;    // none: no limit
    // What the limit leaves, if there is one, whatever the purse holds.
    std::int64_t getGoodRemainBuyTimes(const Value& row) const;
    std::int64_t getGoodMaxBuyTimes(const Value& row) const;

    void requestPalaceShopBuy(const Value& shopType, const Value& shopId, std::int64_t count, Reply done = {});
    void setCoupleShopData(const Value& buyStat);    // after a purchase for money
};

inline LoveShopMod& loveShopMod() { return module<LoveShopMod>(); }
