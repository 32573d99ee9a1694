/*
 * Asks a player how many of one store item to buy, and supplies the store's wording and an item's
 * price. The slider holds the count: its update callback rewrites the amount line and the total,
 * the two step buttons move it, and the confirm button passes it to the caller before the box
 * closes. The purchase itself is left to that caller.
 */
#include "scene/activity/reusable/store/offer.h"

#include "configs/CfgManager.h"
#include "modules/player/item/ItemMod.h"
#include "runtime/Switches.h"
#include "scene/activity/reusable/Counter.h"
#include "scene/activity/reusable/Edition.h"
#include "scene/activity/reusable/inside/looks.h"
#include "ui/GameUi.h"
#include "ui/ItemUi.h"
#include "ui/widgets/UiCommon.h"

namespace reusable {
namespace {
constexpr float boxWidth = 520, boxHeight = 440, middle = boxWidth / 2;
constexpr float headingY = 58, iconY = 132, amountY = 200, sliderY = 250, totalY = 312;

DisplayPtr createName(const std::string& name) {
    constexpr float large = 26, small = 20, widest = 280, wrapWidth = 250;
    if (switches().LANGUAGE == "ru-ru" || switches().LANGUAGE == "ms-my")
        return std::make_shared<Text>(name, TextStyle{.size = small, .width = wrapWidth, .isBold = true});
    auto text = std::make_shared<Text>(name, TextStyle{.size = large, .isBold = true});
    // Other languages start on one line at 26 and drop to 20 when that line is wider than 280. The
    // two above wrap at 250 from the start.
    if (text->width() > widest) text->setStyle({.size = small, .isBold = true});
    return text;
}

void place(Group& content, const DisplayPtr& part, float y) {
    if (!part) return;
    content.insert(part);
    part->setXY(middle, y);
}

// A finger cannot hit one count in a hundred on the slider.
void addStep(Group& content, CountSlider& slider, int step) {
    constexpr float fromMiddle = 184;
    // The step is also the sign of the offset: -1 puts its button at 260 - 184 = 76, and 1 at 444.
    // The button refers to the slider without owning it, so both belong in the same box.
    const ButtonLook look{.normalType = ButtonLook::plain,
        .label = {.text = step > 0 ? "+" : "−", .width = 56, .height = 48},
        .onRelease = [&slider, step] { slider.setValue(slider.value() + step); }};
    content.add<Button>(look)->setXY(middle + fromMiddle * float(step), sliderY);
}
}

std::string storeText(StoreText text) { return texts()["STORE_HOUSE"][text].text(); }

// isGold is declared before amount and so is set first, which lets amount choose its field by it.
// With GoldCost 0 and SilverCost 300 the price is 300 silver.
Price::Price(const Value& item)
    : isGold(item["GoldCost"].integer() > 0), amount(item[isGold ? "GoldCost" : "SilverCost"].integer()) {}

void askBuyCount(const Edition& edition, const Value& item, Callback<std::int64_t> onConfirm) {
    const Value words = cfgManager().contents("TREASURE")["SELL_BOX"], itemType = edition.mod().names.itemType;
    const std::int64_t most = edition.mod().purchasesLeft(item);
    const Price price(item);
    const auto box = gameUi().createPopupBoxBg(
        {.title = words[1].text(), .width = boxWidth, .height = boxHeight, .useStackPopup = true});
    const auto amount = std::make_shared<Text>("", TextStyle{.colour = Colour::body});
    const auto total = std::make_shared<Counter>(price.picture(), 0);
    // Captures by copy, so the slider's callback keeps both texts alive. At 200 apiece a count of
    // 3 shows a total of 600.
    const auto show = [=](std::int64_t count) {
        amount->setText(
            words[2].text() + uiCommon().numberWithSeparator(count) + "/" + uiCommon().numberWithSeparator(most));
        total->show(count * price.amount);
    };
    const auto slider =
        gameUi().createMySlider({.maxValue = most, .showNum = false, .hideHaveNum = true, .updateUi = {show}});
    show(slider->value());

    Group& content = *box->content();
    place(content, createName(itemMod().getItemName(itemType, item["ItemId"])), headingY);
    place(content, itemUi().createIcon({.itemType = itemType, .itemId = item["ItemId"]}), iconY);
    place(content, amount, amountY);
    place(content, slider, sliderY);
    for (const int step : {-1, 1}) addStep(content, *slider, step);
    place(content, total, totalY);
    // Plain references, because the box holds the button that stores this callback, and a shared
    // pointer back to the box would keep both alive.
    const auto confirm = [&box = *box, &slider = *slider, onConfirm] {
        onConfirm(slider.value());
        box.closePopup();
    };
    box->addButtons({{.label = {cfgManager().contents("GAMBLING")["AWARD_BOX"][7].text()}, .onRelease = confirm}});
}
}
