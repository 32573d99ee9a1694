#include "classes/shop/ExchangeShop.h"

#include "ui/widgets/FullScreen.h"
#include "ui/widgets/UiCommon.h"

void ExchangeShop::createBox(const ShopOptions& options) {
    style = styleOf(options.shopType);
    closeListener = options.closeListener;
    uiCommon().createMaskLayer({.alpha = 0.8f, .parent = group()});
    group()->add<FullScreen>(options.title, whileOpen([this] { close(); }));
    addTopBar();
    shelves = group()->add<ShopPage>(
        *this, style, options.needArrow, whileOpen([this](const Value& row) { createRightInfoGroup(row); }));
    shelves->select(options.scrollToShopId, bool(options.scrollToShopId));
    if (const DisplayPtr tip = bottomTip()) group()->insert(tip);
}

void ExchangeShop::close() {
    const Callback<> follows = closeListener;    // the shop goes with its group
    View::close();
    follows();
}

DisplayPtr ExchangeShop::curGem() { return std::make_shared<Image>(style.currency, 44.f, 44.f); }

void ExchangeShop::addTopBar() {
    constexpr float barY = 32, gemX = 48, countX = 76, scoreX = countX + 130;
    if (const DisplayPtr gem = curGem()) {
        gem->setXY(gemX, barY);
        group()->insert(gem);
    }
    gemText = group()->add<Text>("", TextStyle{.colour = Colour::heading, .isBold = true});
    gemText->setAnchor(0, 0.5f);
    gemText->setXY(countX, barY);
    updateGemNum();
    if (const DisplayPtr score = curScore()) {
        score->setXY(scoreX - score->localBounds().xMin, barY);
        group()->insert(score);
    }
}

void ExchangeShop::updateGemNum() { gemText->setText(currencyText()); }

void ExchangeShop::createRightInfoGroup(const Value& row) {
    if (!panel) panel = group()->add<ShopInfoPanel>(*this, style, whileOpen([this] { exchange(); }));
    panel->update(row);
}

// Other goods may be selected by the time of the answer, so all cells look again. The button rests after each purchase:
// the second half of a double tap would buy as much once more.
void ExchangeShop::exchange() {
    constexpr double rest = 500;
    if (buying.isOpen() || !resting.expired()) return;
    BuyCall call = panel->choice();
    call.listener = buying.answer([this] {
        shelves->refresh();
        panel->refresh();
        updateGemNum();
        resting = group()->performWithDelay(rest, [] {});
    });
    getCallData(call);
}
