/*
 * A row of the store shows an item and carries one button, whose effect depends on the tab and on
 * whether the item is on sale. The description is built once, while price, button and remaining
 * count sit in the `offer` group, which is cleared and rebuilt after a purchase. A press goes
 * through pressed(), which picks between choosing, buying, leading to the source and refusing.
 * Buying and asking for top-ups share one request, and while it is open further presses are
 * ignored.
 */
#include "scene/activity/reusable/store/StoreRow.h"

#include "configs/CfgManager.h"
#include "enum/SHOP_TYPE.h"
#include "modules/activities/common/CommonMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/publisher/adExt/AdExtMod.h"
#include "modules/store/topUp/TopUpMod.h"
#include "scene/Scene.h"
#include "scene/SceneManager.h"
#include "scene/activity/reusable/Edition.h"
#include "scene/activity/reusable/store/offer.h"
#include "ui/ItemUi.h"
#include "ui/widgets/RedDot.h"
#include "ui/widgets/UiCommon.h"
#include "ui/widgets/fontUtils.h"

#include <limits>

namespace reusable {
namespace {
constexpr float iconX = 60, textX = 120, scoreX = 420, textWidth = 490, nameY = 24, priceY = 54, descriptionY = 90;
// The right edge is 808 - 20 = 788, so the button's middle lies at 788 - 80 = 708.
constexpr float buttonWidth = 160, right = StoreRow::size.width - 20, buttonY = 48, remainingY = 96;
constexpr std::int64_t highestShownLimit = 999;

// Text starts at `at.x` instead of being centred there. With no room given it keeps its natural
// width; otherwise it is fitted into that width.
std::shared_ptr<Text> addText(Group& row, const std::string& words, TextStyle style, Point at, float room = 0) {
    auto text = row.add<Text>(words, style);
    if (room > 0) fontAdaptation(*text, {room, 0});
    text->anchorX = 0;
    text->setXY(at.x, at.y);
    return text;
}

// The reply itself is not used: the list is read from the module, and an empty one opens nothing.
void showTopUps(const Value&) {
    if (topUpMod().getTopUpList().size() == 0) return;
    sceneManager().showOverlay("mainUi.topUpAwardDialog");
    sceneManager().raiseOverlay();
}

void refuse(StoreText why) { uiCommon().prompt(storeText(why)); }
}

StoreRow::StoreRow(Group& list, const Edition& ofEdition, Value row, StoreTab onTab, Callback<Value> taken)
    : View(list.add<Group>()), edition(ofEdition), item(std::move(row)), tab(onTab), onTaken(std::move(taken)) {
    group()->add<Panel>("row", size.width, size.height)->setXY(size.width / 2, size.height / 2);
    addDescription();
    // The group must exist before a button or price is added, as both go into it. A row of the bag
    // needs no more than its button and stops there.
    offer = group()->add<Group>();
    if (tab == StoreTab::bag) {
        addButton("CHOOSE", ButtonLook::gold)->y = size.height / 2;
        return;
    }
    showOffer();
    if (Price(item).isSilver() && (edition.isCross || isOnSale())) addSilverDot();
}

void StoreRow::addDescription() {
    constexpr float nameWidth = 250, gap = 10, descriptionHeight = 48;
    // The number held is put on the icon in the bag alone; elsewhere the count stays empty.
    const Value count = tab == StoreTab::bag ? Value(edition.mod().getItemNum(item["ItemId"])) : Value();
    const ItemIcon look{.itemType = edition.mod().names.itemType, .itemId = item["ItemId"], .count = count};
    // Without an icon the row is still built, with its place left blank.
    if (const auto icon = itemUi().createIcon(look)) {
        group()->insert(icon);
        icon->setXY(iconX, size.height / 2);
    }
    const auto name =
        addText(*group(), item["Name"].text(), {.isBold = true}, {textX, nameY}, edition.isCross ? nameWidth : 0);
    // The limit follows the name, so its place depends on the name's fitted width: a name 200 wide
    // puts it at 120 + 200 + 10 = 330. A limit of 999 is shown, one of 1000 is not, nor is a
    // missing one.
    if (const Value limit = item["BuyLimitNum"]; limit && limit.integer() <= highestShownLimit)
        addText(*group(),
            "(" + storeText(StoreText::holdingLimit) + (edition.isCross ? " " : ": ") + limit.text() + ")",
            {.size = 18, .colour = Colour::body}, {textX + name->width() + gap, nameY});
    // The bag shows no price, so the score moves to the left into its place.
    addText(*group(), storeText(StoreText::addsScore) + item["AddScore"].text(), {.colour = Colour::own},
        {tab == StoreTab::bag ? textX : scoreX, priceY});
    const TemplateText description{.strs = item["EffectDesc"].text(),
        .txtColor = Colour::body,
        .txtSize = 18,
        .width = textWidth,
        .height = descriptionHeight,
        .txtAnchorX = 0};
    group()->add<FilledText>(description)->setXY(textX, descriptionY);
}

void StoreRow::addSilverDot() {
    const auto dot = group()->add<RedDot>();
    dot->setXY(right - 8, buttonY - 20);
    // The dot is lit by the event's value or by the module's own mark. The first call passes an
    // empty value, which leaves the decision to the mark.
    const auto show = [this, &dot = *dot](const Value& isLit) {
        dot.show(isLit || edition.mod().getReusableActivitySilverPoint() ? -1 : 0);
    };
    hear(edition.event("reusable_activity_sliver_left_award"), show);
    show({});
}

// Across servers a few of every item can be bought before it has to be found elsewhere.
bool StoreRow::isOnSale() const {
    // Across servers an item with IsBuy 0 and 2 purchases left can be bought. At 0 left it is no
    // longer on sale, and the row turns to its source.
    return item["IsBuy"] == 1 || (edition.isCross && edition.mod().purchasesLeft(item) > 0);
}

// It can run again at any time, because it empties the group first. The description and the red
// dot lie outside that group and stay.
void StoreRow::showOffer() {
    const std::int64_t left = edition.mod().purchasesLeft(item);
    offer->clear();
    if (isOnSale()) {
        showPrice();
        // Gray changes the look; a press still arrives, and pressed() answers that the item is
        // sold out.
        addButton("BUY", ButtonLook::gold)->setSlightGray(left == 0);
        const std::string remaining = left > 0 ? storeText(StoreText::left) + uiCommon().numberWithSeparator(left)
                                               : storeText(StoreText::soldOut);
        // The anchor set by addText() is replaced, so the text ends at the right edge and grows
        // leftwards.
        addText(*offer, remaining, {.size = 18, .colour = Colour::body}, {right, remainingY}, buttonWidth)->anchorX = 1;
    } else {
        const std::string source = edition.isCross ? item["FromDesc"].text() : storeText(StoreText::notOnSale);
        addText(*offer, source, {.colour = Colour::body}, {textX, priceY}, scoreX - textX);
        addButton("GOTO", ButtonLook::plain)->y = size.height / 2;
    }
    // The constructor adds the dot after this call, so a new dot already sees the mark withdrawn.
    if (left == 0 && Price(item).isSilver()) edition.mod().setReusableActivitySilverPoint(false);
}

void StoreRow::showPrice() {
    constexpr float pictureSide = 30;
    const Price price(item);
    const auto label = addText(*offer, storeText(StoreText::price), {.colour = Colour::body}, {textX, priceY});
    // The picture is placed by its middle, with a gap of 4 on both sides. A label 50 wide ends at
    // 170, the picture spans 174 to 204 around 189, and the amount starts at 208.
    const float x = textX + label->width() + pictureSide / 2 + 4;
    offer->add<Image>(price.picture(), pictureSide, pictureSide)->setXY(x, priceY);
    addText(*offer, uiCommon().numberWithSeparator(price.amount), {.colour = Colour::reached},
        {x + pictureSide / 2 + 4, priceY});
}

std::shared_ptr<Button> StoreRow::addButton(const char* label, ButtonLook::Style style) {
    auto button = offer->add<Button>(ButtonLook{.normalType = style,
        .label = {.text = cfgManager().contents("BUTTON")[label].text(), .width = buttonWidth},
        .onRelease = [this] { pressed(); }});
    button->setXY(right - buttonWidth / 2, buttonY);
    return button;
}

// The end of the event is tested first, so it stops choosing from the bag as well. The sold-out
// refusal is reached by items that are on sale but have no purchases left.
void StoreRow::pressed() {
    if (edition.mod().getReusableActivityStatus() == ReusablePhase::over) return refuse(StoreText::eventOver);
    if (asking.isOpen()) return;
    if (tab == StoreTab::bag) onTaken(item["ItemId"]);
    else if (!isOnSale()) goToSource();
    else if (edition.mod().purchasesLeft(item) > 0) buy();
    else refuse(StoreText::soldOut);
}

void StoreRow::buy() {
    const Price price(item);
    // An item without a limit gets the largest number, so the room left does not run out.
    const std::int64_t limit = item["BuyLimitNum"].integer(std::numeric_limits<std::int64_t>::max());
    // A function rather than a number, because the amount held may change while the player picks a
    // count. It is asked again before the purchase is sent.
    const auto room = [this, limit] { return limit - edition.mod().getItemNum(item["ItemId"]); };
    // One piece must be affordable before a count is asked for. A price of 0 skips the test.
    if (price.amount > 0 && price.amount > roleMod().getResource(price.isGold ? "Golds" : "Silvers"))
        return refuse(price.isGold ? StoreText::tooLittleGold : StoreText::tooLittleSilver);
    if (limit < highestShownLimit && room() <= 0) return refuse(StoreText::holdsTooMany);
    askBuyCount(edition, item, whileOpen([=, this](std::int64_t count) {
        if (count > room()) return refuse(StoreText::holdsTooMany);
        const Value id = item["ItemId"];
        // This opens the request, so presses are ignored until the answer. Once it comes, the
        // offer is redrawn before `taken` hears of the item.
        const auto show = asking.answer([this] { showOffer(); });
        const auto bought = [=, taken = onTaken](const Value&) {
            show();
            taken(id);
        };
        edition.mod().buyReusableItem(id, count, bought);
    }));
}

// Each theme has four items, from the commonest to the rarest.
void StoreRow::goToSource() {
    // The remainder of the id by 4 tells the source: 7 leaves 3 and leads to the gifts, 8 leaves 0
    // and leads to the top-ups, while 5 and 6 only bring up a text.
    constexpr int itemsPerTheme = 4, inGifts = 3, forTopUps = 0;
    // The shop entry is copied, so this listener does not depend on the row still being there.
    const auto opened = [entry = edition.shopEntry](const Value&) {
        sceneManager().raiseOverlay();
        const Value enumerations = cfgManager()["enum"];
        adExtMod().sendAdExt(enumerations["AD_EXT_BURIED"]["COMMON_ENTER_SYSTEM"],
            Value::list({enumerations["SYSTEM_ICON_ID"]["SHOP"], enumerations["SYSTEM_ENTER_TYPE"]["SHOP"][entry]}));
    };
    switch (item["ItemId"].integer() % itemsPerTheme) {
    case inGifts:
        return commonMod().gotoToShopView(
            {.selectedIndex = SHOP_TYPE::GIFT, .otherParams = {}, .listener = opened, .endListener = {}});
    // The list is asked for anew, and the overlay opens from its answer.
    case forTopUps: return topUpMod().askTopUpList(asking.answer(showTopUps));
    default: return refuse(StoreText::foundInEvent);
    }
}
}
