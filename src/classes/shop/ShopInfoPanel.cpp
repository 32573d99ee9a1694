/*
 * Shows the selected row of an exchange shop and lets the player pick a count. The constructor
 * builds the fixed parts once; `update` then rebuilds the goods and resets the order lines for a
 * new row, and `refresh` repeats that for the same row. `call` is the state they share: `update`
 * fills it, the slider's callback changes its count through `showCount`, and `shownRow` and
 * `choice` hand it out. Whatever reads the row therefore has to run after `call` is set.
 */
#include "classes/shop/ShopInfoPanel.h"

#include "configs/CfgManager.h"
#include "modules/player/item/ItemMod.h"
#include "tools/text.h"
#include "ui/ItemUi.h"
#include "ui/widgets/Button.h"
#include "ui/widgets/ScrollView.h"
#include "ui/widgets/UiCommon.h"
#include "ui/widgets/fontUtils.h"

namespace {
constexpr Point origin{926, -20};    // all stands around its x
constexpr Size paper{372, 540};
constexpr float paperY = 370, offerY = 184, goodsSide = 108, tallestTexts = 156;
constexpr float sliderBelowCount = 38, costBelowCount = 80, firstCostY = 490, labelsEnd = -24;

// The anchor decides which way the text grows: with 1 it ends at the point, with 0 it begins
// there. Labels thus end at `labelsEnd` whatever their length in a language, and the numbers start
// just after them.
std::shared_ptr<Text> addBeside(Group& line, const std::string& text, TextStyle style, float anchorX, Point at) {
    auto made = line.add<Text>(text, style);
    made->setAnchor(anchorX, 0.5f);
    made->setXY(at.x, at.y);
    return made;
}
}

ShopInfoPanel::ShopInfoPanel(const ShopKeeper& of, const ShopStyle& look, Callback<> onExchange)
    : keeper(of), style(look), description(add<Group>()), order(add<Group>()) {
    setXY(origin.x, origin.y);
    auto ground = add<Panel>("box_paper", paper.width, paper.height);
    ground->y = paperY;
    // `description` and `order` were added in the initializer list, before the paper, which would
    // otherwise cover them.
    ground->toBack();
    addCostLine();
    addCountLine();
    button = add<Button>(ButtonLook{
        .label = {.text = keeper.getBtnText(), .color1 = Colour::heading, .size = style.buttonTextSize, .height = 52},
        .onRelease = std::move(onExchange)});
    // Button and limit line hang from a constant, not from `order`, so they stay put when the
    // texts above grow. With the default style the button is at 490 + 80 = 570 and the limit line
    // at 610.
    button->y = firstCostY + style.btnExChangeY;
    limitLine = add<Text>("", TextStyle{.colour = Colour::body});
    limitLine->y = button->y + 40;
}

void ShopInfoPanel::addCountLine() {
    const std::string label = cfgManager().contents("MIAN_SCENCE")["TIPS"][9].text() + ":";
    addBeside(*order, label, {.size = 18, .colour = Colour::outline}, 1, {labelsEnd, 0});
    countText = addBeside(*order, "", {.colour = Colour::value, .isBold = true}, 0, {labelsEnd + 12, 0});
    // Only its y counts here; `showCount` moves its x to the end of the count each time.
    mostText = addBeside(*order, "", {.colour = Colour::input}, 0, {});
    slider = order->add<CountSlider>(CountRange{
        .width = 190, .height = 20, .showNum = false, .hideHaveNum = true, .updateUi = {[this](std::int64_t count) {
            showCount(count);
        }}});
    slider->y = sliderBelowCount;
}

void ShopInfoPanel::addCostLine() {
    constexpr float wellWidth = 136;
    const TextStyle look{.size = 18, .colour = Colour::body};
    addBeside(*order, cfgManager().contents("TRAVEL")["COST"].text(), look, 1, {labelsEnd, costBelowCount});
    // The panel is placed by its middle, so half its width is added: -24 + 8 + 68 = 52, which lets
    // the well run from -16 to 120.
    order->add<Panel>("well", wellWidth, 34.f)->setXY(labelsEnd + 8 + wellWidth / 2, costBelowCount);
    auto currency = order->add<Image>(style.currency);
    currency->setScale(style.iconPageScale);
    currency->setXY(labelsEnd + 28, costBelowCount);
    costText = addBeside(*order, "", look, 0, {labelsEnd + 52, costBelowCount});
}

// The row is taken by value because `refresh` passes the very one that `call` holds, and the first
// statement overwrites `call`.
void ShopInfoPanel::update(Value row) {
    call = {.nExitemCfg = row,
        .chooseItemNum = 0,
        .needCost = row["CostNum"].integer(),
        .nowGem = keeper.getRoleLeftGemNum(),
        .buyNum = keeper.getRoleSubItemBuyNum(row["ShopId"]),
        .listener = {}};
    description->clear();
    showGoods(keeper.goodsOf(row));
    order->y = showTexts(keeper.goodsOf(row)) + 30;
    limitLine->setText(limitText());
    uiCommon().setNewFontColorId(*costText, call.nowGem < call.needCost ? Colour::lacking : Colour::body);
    most = keeper.mostToBuy(row);
    // `mostToBuy` gives 1 even for goods that the player cannot pay, so the price of one piece is
    // tested as well. With 20 held and a price of 50 the count is 1, yet the button is grey.
    button->setSlightGray(most == 0 || call.nowGem < keeper.costOf(row, 1));
    // `most` and the slider's maximum are renewed before its value, since `showCount` caps the
    // count with `most` and prints it.
    slider->setMaxValue(most);
    slider->setValue(most);
}

void ShopInfoPanel::refresh() {
    // Kept aside because `update` sets the count to zero and then offers the most. If 5 were
    // chosen and only 3 can still be bought, `showCount` cuts the 5 down to 3.
    const std::int64_t chosen = call.chooseItemNum;
    update(shownRow());
    slider->setValue(chosen);
}

void ShopInfoPanel::showGoods(const Value& goods) {
    auto icon = description->add<ItemIconGroup>(ItemIcon{
        .itemType = goods[1], .itemId = goods[2], .width = goodsSide, .height = goodsSide, .notDescBox = true});
    icon->setScale(style.iconOf(goods[1]).panelScale);
    icon->y = offerY;
}

// They scroll when they are so long that they would push the cost onto the button.
float ShopInfoPanel::showTexts(const Value& goods) {
    // Stacks name, effect and source in a scroll area and returns the y where the visible part
    // ends, from which `update` places the order lines.
    constexpr float width = 310, widestName = 290;
    auto list = description->add<ScrollView>(ScrollArea{
        .left = -width / 2, .top = style.textsY, .width = width, .height = tallestTexts, .fade = "fade_paper"});
    float bottom = 0;
    // `bottom` is the lower edge of the text stacked last. The anchor at the top makes y the upper
    // edge, so each text starts `gap` below the one before.
    const auto stack = [&](const std::shared_ptr<Text>& text, float gap) {
        text->setAnchor(0.5f, 0);
        text->setXY(width / 2, bottom + gap);
        bottom = text->y + text->height();
        list->content()->insert(text);
    };
    auto name = std::make_shared<Text>(itemMod().getItemName(goods[1], goods[2]),
        TextStyle{.size = style.nameSize, .colour = Colour::body, .isBold = true});
    // Fitted before it is stacked, as `stack` reads the height to place what follows.
    fontAdaptation(*name, {widestName, 0});
    stack(name, 0);
    const Value prefixes = cfgManager().contents("TREASURE");
    const TextStyle detail{.size = style.detailSize, .colour = Colour::body, .width = style.detailWidth};
    stack(std::make_shared<Text>(prefixes["USE"].text() + itemMod().getItemEffectDesc(goods[1], goods[2]), detail),
        style.aboveEffect);
    stack(std::make_shared<Text>(prefixes["FROM"].text() + itemMod().getItemFromDesc(goods[1], goods[2]), detail),
        style.aboveSource);
    // With `textsY` at 250, texts 120 high end at 370, while texts 300 high are cut to 156 and end
    // at 406. The order lines thus never start below 436 in that style.
    return style.textsY + std::min(bottom, tallestTexts);
}

void ShopInfoPanel::showCount(std::int64_t count) {
    // Until the first `update` there is no row to take a price from.
    if (!shownRow()) return;
    call.chooseItemNum = std::min(count, most);
    countText->setText(uiCommon().numberWithSeparator(call.chooseItemNum));
    mostText->setText("/" + uiCommon().numberWithSeparator(most));
    // Needs the new count already set, because the width of that text decides where the slash
    // begins.
    mostText->x = countText->x + countText->width();
    const bool isLocked = !shownRow()["canBuyNum"];
    // Locked goods have a `most` of 0 and would seem to cost nothing, so the price of one piece is
    // shown for them.
    costText->setText(uiCommon().numberWithSeparator(keeper.costOf(shownRow(), isLocked ? 1 : call.chooseItemNum)));
}

std::string ShopInfoPanel::limitText() const {
    const ShopStyle::Period* period = style.periodOf(shownRow());
    // Rows without a daily or weekly limit get an empty text, which also wipes the one of the row
    // shown before.
    if (!period) return {};
    const Value left = keeper.getRoleSubItemLeftBuyNum(shownRow()["ShopId"]);
    return extraStringGsub(period->limitText, {{"{num}", left ? left : shownRow()["BuyLimit"]}});
}
