// The base of the full-screen shops in which an event's currency buys goods. A shop derives from it, answers what
// `ShopKeeper` asks, and calls `createBox` once it can. The back key is left to whoever opens it.
#pragma once
#include "classes/shop/ShopInfoPanel.h"
#include "classes/shop/ShopPage.h"
#include "net/OneRequest.h"
#include "ui/widgets/View.h"

struct ShopOptions {
    std::string title = {};
    Value shopType = {};    // its entry in `shopEnvset`
    bool needArrow = false;
    Callback<> closeListener = {};
    Value scrollToShopId = {};
};

class ExchangeShop : public View, public ShopKeeper {
public:
    void close();    // as its button does: the close listener follows
    const ShopPage& page() const { return *shelves; }

protected:
    using View::View;

    void createBox(const ShopOptions& options = {});
    void updateGemNum();

    virtual ShopStyle styleOf(const Value& shopType) const { return ShopStyle::of(shopType); }
    // In the top bar, and anywhere on the screen. Each may be null.
    virtual DisplayPtr curGem();
    virtual DisplayPtr curScore() { return nullptr; }
    virtual DisplayPtr bottomTip() { return nullptr; }

private:
    void addTopBar();
    void createRightInfoGroup(const Value& row);
    void exchange();

    ShopStyle style;
    Callback<> closeListener;
    std::shared_ptr<ShopPage> shelves;
    std::shared_ptr<ShopInfoPanel> panel;    // from the first selection on
    std::shared_ptr<Text> gemText;
    OneRequest buying{*group()};
    Timer::Handle resting;
};
