// The goods that are selected in an exchange shop: what they are, how many to buy, what that costs.
#pragma once
#include "classes/shop/ShopKeeper.h"
#include "classes/shop/ShopStyle.h"
#include "ui/widgets/CountSlider.h"

class Button;

class ShopInfoPanel : public Group {
public:
    ShopInfoPanel(const ShopKeeper& keeper, const ShopStyle& style, Callback<> onExchange);

    void update(Value row);    // offers as many as can be bought
    void refresh();            // after a purchase; the count stays what the player has chosen, as far as it can
    const Value& shownRow() const { return call.nExitemCfg; }
    BuyCall choice() const { return call; }    // without its listener

private:
    void addCountLine();
    void addCostLine();
    void showGoods(const Value& goods);
    float showTexts(const Value& goods);    // where they end
    void showCount(std::int64_t count);
    std::string limitText() const;

    const ShopKeeper& keeper;
    const ShopStyle& style;
    BuyCall call{};
    std::int64_t most = 0;
    const GroupPtr description, order;    // the second follows below the first
    std::shared_ptr<CountSlider> slider;
    std::shared_ptr<Button> button;    // grey while nothing can be had; a tap then tells why
    std::shared_ptr<Text> countText, mostText, costText, limitLine;
};
