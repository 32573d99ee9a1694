/*
 * Draws one row of goods as a cell: frame, icon, price, and if they apply a discount badge, a
 * purchase limit and an unlock text. The constructor adds what stays the same, while `refresh`
 * rebuilds price and limit inside two lasting groups, so it can run again after each purchase.
 * Counts and locks are asked of the keeper each time instead of being stored. `setSelected` moves
 * only the icon.
 */
#include "classes/shop/ShopCell.h"

#include "configs/CfgManager.h"
#include "engine/display/Transition.h"
#include "i18n/I18nUiManager.h"
#include "runtime/Switches.h"
#include "ui/ItemUi.h"
#include "ui/widgets/UiCommon.h"
#include "ui/widgets/fontUtils.h"

namespace {
constexpr float goodsY = -10, liftedY = -20, priceY = 40, labelHeight = 26;
// Measured from the card's middle; its negated x gives the matching left edge, where the limit
// labels start.
constexpr Point corner{ShopCell::card.width / 2 - 2, 2 - ShopCell::card.height / 2};    // the upper right one

bool writesLimitInOneLine() {
    constexpr std::array languages{
        "en", "th-la", "pt-pt", "es-es", "id-id", "ms-my", "vi-vn", "de-de", "fr-fr", "tr-tr", "it-it", "ru-ru"};
    return std::ranges::count(languages, switches().LANGUAGE) > 0;
}

float metric(const char* table, const char* key) { return float(i18nUiManager()[table][key].number()); }
}

ShopCell::ShopCell(const ShopKeeper& of, const ShopStyle& look, Value row)
    : exItemCfg(std::move(row)), keeper(of), style(look) {
    const ShopStyle::Period* period = style.periodOf(exItemCfg);
    // A period without a frame of its own uses the common "row" picture.
    const bool hasOwnFrame = period && !period->cellFrame.empty();
    add<Panel>(hasOwnFrame ? PictureName(style.currency.pack, period->cellFrame) : "row", card.width, card.height);
    addGoods();
    // Both groups have to exist before `addUnlockText`, which hides the price, and before
    // `refresh`, which fills them.
    priceLine = add<Group>();
    limitLabel = add<Group>();
    if (const auto discount = keeper.getDiscount(exItemCfg)) addDiscount(*discount);
    // In the new style a locked cell has no unlock text and goes on showing its price.
    if (isLocked() && !style.newStyle) addUnlockText();
    refresh();
}

void ShopCell::addGoods() {
    const Value goods = keeper.goodsOf(exItemCfg);
    const ShopStyle::GoodsIcon icon = style.iconOf(goods[1]);
    itemImg = add<ItemIconGroup>(ItemIcon{.itemType = goods[1],
        .itemId = goods[2],
        .width = icon.cellSide,
        .height = icon.cellSide,
        .notBg = true,
        .notDescBox = true});
    itemImgOffsetY = icon.cellOffsetY;
    itemImg->y = goodsY + itemImgOffsetY;
}

void ShopCell::addDiscount(const std::string& discount) {
    constexpr float widest = 60, edge = 16;
    auto badge = add<Group>();
    auto text = std::make_shared<Text>(discount,
        TextStyle{.size = metric("ISLAND", "DISCOUNT_SHOP_TXT_SIZE"), .colour = Colour::onPicture, .isBold = true});
    // Italian keeps its configured size; other languages are fitted to 60. The badge then follows
    // the text, so 50 wide gives a panel of 66.
    if (switches().LANGUAGE != "it-it") fontAdaptation(*text, {widest, 0});
    const Size size{text->width() + edge, std::max(labelHeight, text->height())};
    badge->add<Panel>("badge", size.width, size.height);
    badge->insert(text);
    badge->setScale(metric("ISLAND", "DISCOUNT_SHOP_BG_SCALE"));
    badge->setXY(corner.x - size.width / 2, corner.y + size.height / 2);
}

void ShopCell::addUnlockText() {
    constexpr float widest = 130;
    auto text = add<Text>(
        keeper.createIconUnlockTxt(exItemCfg), TextStyle{.size = style.unlockTextSize, .colour = Colour::ink});
    fontAdaptation(*text, {widest, 0});
    // A tall text moves up from `priceY` so that its lower edge stays at least 4 above the card's.
    text->y = std::min(priceY, card.height / 2 - 4 - text->height() / 2);
    // `refresh` refills the price group but does not touch its visibility, so the price stays
    // hidden.
    priceLine->isVisible = false;
}

void ShopCell::refresh() {
    showPrice();
    showLimit();
    if (isLocked() || keeper.isSoldOut(exItemCfg)) uiCommon().setFillColor(*itemImg);
}

void ShopCell::showPrice() {
    const Value price = exItemCfg["CostNum"];
    const bool isTooDear = style.newStyle && keeper.getRoleLeftGemNum() < price.integer();
    priceLine->clear();
    auto currency = priceLine->add<Image>(style.currency);
    currency->setScale(style.iconItmeScale);
    currency->setAnchor(0, 0.5f);
    auto scoreTxt = priceLine->add<Text>(uiCommon().numberWithSeparator(price),
        TextStyle{.size = 22, .colour = isTooDear ? Colour::closed : Colour::ink});
    scoreTxt->setAnchor(0, 0.5f);
    scoreTxt->x = currency->contentWidth() + 2;
    // Both children are anchored on their left, so shifting the group by half its width centres
    // the pair; the width is right only once both are in place.
    priceLine->setXY(-priceLine->width() / 2, priceY);
}

void ShopCell::showLimit() {
    // Cleared before the early return, so that no earlier label stays behind.
    limitLabel->clear();
    const Value shopId = exItemCfg["ShopId"];
    const std::int64_t total = keeper.getIconLimitNum(shopId), left = total - keeper.getRoleSubItemBuyNum(shopId);
    // Without `canBuyNum` the total decides. A total of 5 with 2 bought leaves "3/5" in the
    // one-line form.
    if (exItemCfg["canBuyNum"].integer(total) <= 0) return;    // it has no limit
    const bool isSoldOut = keeper.isSoldOut(exItemCfg);
    if (writesLimitInOneLine())
        return addLimitStrip(isSoldOut ? cfgManager().contents("ALLIES")["ALLIES_SHOP"][3].text()
                                       : std::to_string(left) + "/" + std::to_string(total));
    // The stacked form takes three entries, counted from 1: the sold-out words bring all three,
    // the other form two words and the number left.
    const Value words = cfgManager().contents("HUNT")["EXCHANGE"][9];
    if (isSoldOut) addLimitLines(words[2], 20);
    else addLimitLines(Value::list({words[1][1], words[1][2], left}), 22);
}

void ShopCell::addLimitStrip(const std::string& limit) {
    constexpr float edge = 16;
    auto text = std::make_shared<Text>(limit, TextStyle{.size = metric("ALLIES", "LIMIT_SIZE"), .colour = Colour::ink});
    fontAdaptation(*text, {metric("ALLIES", "LIMIT_WIDTH"), 0});
    const Size size{text->width() + edge, std::max(labelHeight, text->height())};
    limitLabel->add<Panel>("panel_tip", size.width, size.height);
    limitLabel->insert(text);
    limitLabel->setXY(size.width / 2 - corner.x, corner.y + size.height / 2);
}

void ShopCell::addLimitLines(const Value& lines, float lastSize) {
    const std::array<float, 3> sizes{16, 18, lastSize};
    float top = 0;
    for (std::size_t i = 0; i < sizes.size(); i++) {
        auto text = limitLabel->add<Text>(lines[int(i) + 1].text(), TextStyle{.size = sizes[i], .colour = Colour::ink});
        text->setAnchor(0, 0);
        text->y = top;
        // Each line starts where the one above ends, whatever height its font gives it.
        top += text->height();
    }
    limitLabel->setXY(6 - corner.x, corner.y);
}

void ShopCell::setSelected(bool isSelected) {
    constexpr float larger = 1.2f;
    // A running animation is stopped and the icon put back to rest first, so quick changes of
    // selection start from the same place. A selected icon then rises from -10 to -20, plus its
    // own offset, and grows to 1.2.
    transition().cancel(*itemImg);
    itemImg->y = goodsY + itemImgOffsetY;
    itemImg->setScale(1);
    if (!isSelected) return;
    transition().to(itemImg, {.y = liftedY + itemImgOffsetY, .xScale = larger, .yScale = larger, .time = 100});
}
