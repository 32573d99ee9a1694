// What the conquest sells for money: the packs of its shop, and those that its country's deeds bring up for some minutes.
#include "modules/expeditions/crossSiegeLord/SiegeLordGiftMod.h"
#include "modules/expeditions/crossSiegeLord/SiegeLordMemoMod.h"
#include "modules/expeditions/crossSiegeLord/SiegeLordShopMod.h"
#include "scene/crossSiegeLord/conquestTabs.h"
#include "scene/store/buyButton.h"
#include "tools/time.h"

using namespace page;

namespace conquestPage {
namespace {
constexpr const char *shopProduct = "20", *limitedProduct = "21";

// As long as the shop is open.
bool isSold() { return actionLock().empty(); }

// left is a function and not a number because the buy button gets it as well as the detail text,
// and purchases change the count in between.
Row packRow(const Value& pack) {
    using Shop = SiegeLordShopMod;
    const auto left = [pack]() -> std::optional<std::int64_t> {
        // No value means the pack has no limit, which differs from 0, meaning sold out. A
        // LimitType of 1 counts today's purchases, any other the purchases in all: with a BuyLimit
        // of 5 and 2 bought today, 3 are left.
        if (pack["BuyLimit"].integer() <= 0) return std::nullopt;
        const auto counted = pack["LimitType"] == 1 ? Shop::Bought::today : Shop::Bought::inAll;
        return pack["BuyLimit"].integer() -
               siegeLordShopMod().getSiegeShopBuyStat(Shop::Shelf::gifts, pack["ShopId"], counted);
    };
    // A pack without a name goes by its first award; the list counts from one.
    const std::string name = pack["Name"].text(itemName(pack["AwardList"][1]));
    const auto product = [pack, name] {
        return Product{shopProduct, pack["CostNum"], {event()["ActivityId"], pack["ShopId"]}, name};
    };
    return {.icon = Icon::picture("mark_chest"),
        .title = name,
        .detail = store::leftText(left()),
        .awards = pack["AwardList"],
        .actions = {store::buyButton({product, isSold, left})}};
}

// Until the gift's own end, or until the shop closes before that.
std::string timeToBuy(const Value& gift) {
    // The earlier of the two ends counts: a gift lasting until 18:00 in a shop that closes at
    // 17:00 shows the time to 17:00. With no play time ahead, or in a lock, the note stays empty.
    const auto play = crossSiegeLordMod().playTimes().next();
    return isSold() && play ? timeLeft(std::min(momentOf(gift["time"]), play->to)) : "";
}

Row limitedRow(const Value& gift) {
    // The AffairId marks this one occurrence of a gift, while giftId names its kind. The count and
    // the offer check go by the first; the product carries both.
    const Value row = gift["cashGiftCfg"], id = gift["limitCash"]["AffairId"];
    const auto left = [id] { return siegeLordGiftMod().getCrossSiegeLordLimitCashListLeftCount(id); };
    const auto isOnOffer = [id] { return isSold() && siegeLordGiftMod().getCrossSiegeLordLimitGiftOverdueFlag(id); };
    const std::string name = row["Name"].text(text("GIFT"));
    const auto product = [price = row["Amount"], giftId = gift["giftId"], id, name] {
        return Product{limitedProduct, price, {event()["ActivityId"], giftId, id}, name};
    };
    return {.icon = Icon::picture("mark_chest"),
        .title = name,
        .detail = store::leftText(left()),
        .note = timeToBuy(gift),
        .awards = row["AwardList"],
        .actions = {store::buyButton({product, isOnOffer, left})}};
}

Value limited() { return siegeLordGiftMod().getCrossSiegeLordLimitCashList(); }

// The popup key of each listed gift is stored before the box opens, so that these no longer count
// as new for hasNewGift. The box asks for the list afresh to tell whether it is over, so it ends
// when the last gift is gone.
void openLimited() {
    for (const Value& gift : limited().items())
        siegeLordMemoMod().setCrossSiegePopupLocalData(SiegeLordGiftMod::popupKeyOf(gift));
    openBox({.title = text("GIFTS"),
        .tabs = {{.show = [](Sheet& sheet) { sheet.rows(limited(), limitedRow); }}},
        .isOver = [] { return limited().size() == 0; }});
}
}

bool hasNewGift() { return siegeLordGiftMod().getCrossSiegeLordShowCashPopup().has_value(); }

// The push is stored even when nothing can be sold at the moment; only the popup depends on that.
// The gift can then still be reached through the button in showPacks.
void hearOfGift(const Value& push) {
    siegeLordGiftMod().setCrossSiegeLordLimitGiftData(push["data"]);
    if (isSold() && hasNewGift()) openLimited();
}

void showPacks(Sheet& sheet) {
    sheet.rows(siegeLordShopMod().getSiegeShopCfg()["ShopGiftList"], packRow);
    if (limited().size() > 0)
        sheet.button({.label = text("GIFTS"), .run = openLimited, .style = Action::plain, .hasDot = hasNewGift()});
}
}
