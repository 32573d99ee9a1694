// One row of an exchange shop on its shelf: the goods, the price, what is left of the limit.
#pragma once
#include "classes/shop/ShopKeeper.h"
#include "classes/shop/ShopStyle.h"
#include "engine/display/Group.h"
#include "engine/display/Text.h"

class ShopCell : public Group {
public:
    static constexpr Size card{152, 128};    // around its place

    ShopCell(const ShopKeeper& keeper, const ShopStyle& style, Value row);

    void refresh();    // after a purchase
    void setSelected(bool isSelected);

    const Value exItemCfg;

private:
    bool isLocked() const { return !exItemCfg["canBuyNum"]; }
    void addGoods();
    void addDiscount(const std::string& discount);
    void addUnlockText();
    void showPrice();
    void showLimit();
    void addLimitStrip(const std::string& limit);
    void addLimitLines(const Value& lines, float lastSize);

    const ShopKeeper& keeper;
    const ShopStyle& style;
    GroupPtr itemImg, priceLine, limitLabel;
    float itemImgOffsetY = 0;
};
