// The page of the discounted cash gifts, which also has the ordinary ones while the gift hub has not, and that of the
// exclusive ones.
#include "enum/ITEMTYPE.h"
#include "modules/store/cashGiftShop/CashGiftShopMod.h"
#include "scene/cashGiftShop/giftTabs.h"
#include "scene/placeMap/Entrance.h"
#include "scene/store/buyButton.h"
#include "scene/store/skinCells.h"
#include "tools/lists.h"

using namespace page;

namespace {
constexpr const char* giftScene = "scene.mainUi.cashGifyShopDialog";
constexpr const char* exclusiveScene = "scene.mainUi.exclusiveCashGiftDialog";

std::string text(Key key) { return words("CASH_GIFT", key); }

// `discounts` returns the groups unfiltered, so its callers must apply this themselves;
// `exclusives` has it applied already.
Value running(const Value& gifts) { return filter(gifts, CashGiftShopMod::isRunning); }
Value discounts() { return cashGiftShopMod().getCashGiftData("DiscountsGiftDataList"); }
Value exclusives() { return running(cashGiftShopMod().getCashGiftData("ExclusiveGiftDataList")); }

// The ordinary gifts belong here only while the gift hub has no data; otherwise they would be
// offered in two places.
bool hasOrdinaryGifts() {
    return !cashGiftShopMod().getCashGiftShopData() &&
           running(cashGiftShopMod().getCashGiftData("CashGiftData")).size() > 0;
}

// Discounted gifts come grouped by bookmark, so the groups are flattened before the single gifts
// can be filtered.
bool hasGifts() { return running(flattened(discounts())).size() > 0 || hasOrdinaryGifts(); }

Row giftRow(const Value& gift) {
    const CashGiftShopMod& shop = cashGiftShopMod();
    const std::string name = shop.getName(gift).empty() ? text("PACK") : shop.getName(gift);
    const auto left = shop.getLeft(gift);
    // `left` may be empty. `isDaily` includes that check, and so `*left` below is read only when
    // there is a number.
    const bool isDaily = left && gift["IsDailyCeiling"] == 1;
    // Keeps just the two ids and looks the gift up at each call. Price, running time and remaining
    // count then follow the module's data, while a captured gift would stay as it was when the row
    // was drawn.
    const auto now = [ids = picked(gift, {"ActivityId", "CashGiftId"})] { return cashGiftShopMod().getGift(ids); };
    const auto product = [now, name, activity = gift["ActivityId"], id = gift["CashGiftId"]] {
        return Product{CashGiftShopMod::productKind, now()["Amount"], {activity, id}, name};
    };
    // A daily limit gets its own wording, with a count below zero shown as 0; other limits use the
    // store's common text.
    return {.title = name,
        .detail = isDaily ? words("CASH_GIFT", "LEFT_TODAY", {{"{num}", amount(std::max<std::int64_t>(*left, 0))}})
                          : store::leftText(left),
        .awards = gift["AwardList"],
        .actions = {store::buyButton({product, [now] { return CashGiftShopMod::isRunning(now()); },
            [now] { return cashGiftShopMod().getLeft(now()); }})},
        .hasDot = gift["ActivityType"] == CashGiftShopMod::exclusive &&
                  shop.getIconRedStatus(gift["ActivityId"], gift["NameId"])};
}

void showGifts(Sheet& sheet, const Value& gifts) {
    // Finds the end that comes first, for one countdown over all gifts. The times are compared as
    // text, which orders them rightly only in a fixed-width form from year down to second. Without
    // gifts it stays empty.
    Value firstEnd;
    for (const Value& gift : gifts.items())
        if (!firstEnd || gift["EndTime"].text() < firstEnd.text()) firstEnd = gift["EndTime"];
    sheet.countdown(common("ENDS_IN"), firstEnd);
    sheet.whenEmpty(common("NO_GOODS"));
    sheet.rows(gifts, giftRow);
}

// The gifts are passed as a function, not a list, so both the drawing and the question whether the
// tab is shown use what is running at that moment. `unnamed` serves as label where the bookmark
// has no name.
Tab bookmarkTab(const Value& bookmarkId, const std::string& unnamed, const std::function<Value()>& gifts) {
    return {.label = cashGiftShopMod().getCashGiftType(bookmarkId)["Name"].text(unnamed),
        .show = [gifts](Sheet& sheet) { showGifts(sheet, running(gifts())); },
        .isShown = [gifts] { return running(gifts()).size() > 0; }};
}

Page giftPage() {
    const auto isOver = [] { return !hasGifts(); };
    Page page{.title = words("ENTRANCES", "GIFT"), .refreshOn = {"update_cash_gift_Limit"}, .isOver = isOver};
    // Which tabs exist is settled when the page is built, ordinary ones first. Whether each is
    // visible is asked later through its `isShown`.
    if (hasOrdinaryGifts())
        for (std::int64_t bookmark : cashGiftShopMod().getCashGiftTabTable())
            page.tabs.push_back(cashGifyShopDialog::tabOf(bookmark));
    // The key is copied into the callback and the group is looked up again from `discounts()`, so
    // nothing refers to `group` once the loop has moved on.
    for (const Value::Field& group : discounts().fields())
        page.tabs.push_back(bookmarkTab(group.key, text("DISCOUNTS"), [id = group.key] { return discounts()[id]; }));
    return page;
}

void showExclusives(Sheet& sheet) {
    showGifts(sheet, exclusives());
    // Skins are given for costumes alone; any other item type gets an empty value.
    store::showSkins(sheet, [](int itemType) {
        return itemType == ITEMTYPE::COSTUME_ITEM ? cashGiftShopMod().getExclusiveSkinData() : Value();
    });
}

Page exclusivePage() {
    // Gifts are noted as seen in the clean-up and not while drawing, so a redraw of the open page
    // does not take away their dots.
    const auto noteSeen = [] {
        for (const Value& gift : exclusives().items()) cashGiftShopMod().noteSeen(gift);
    };
    return {.title = text("EXCLUSIVE"),
        .tabs = {{.show = showExclusives}},
        .refreshOn = {"update_cash_gift_Limit"},
        .isOver = [] { return !cashGiftShopMod().getExclusiveGiftData(); },
        .cleanUp = noteSeen};
}

// A gift that has not begun cannot be looked at yet.
bool hasNewExclusive() {
    for (const Value& gift : exclusives().items())
        if (cashGiftShopMod().getIconRedStatus(gift["ActivityId"], gift["NameId"])) return true;
    return false;
}

const PageName giftName(giftScene, giftPage);
const EntranceOf giftEntrance({.way = Entrance::event,
    .label = {"ENTRANCES", "GIFT"},
    .glyph = "glyph_gift",
    .order = 3,
    .scene = giftScene,
    .isShown = hasGifts,
    .events = {"ui_update_cash_gift_btn_visible"}});

const PageName exclusiveName(exclusiveScene, exclusivePage);
// Visibility follows `getExclusiveGiftData`, the same value whose absence ends the page, whereas
// the dot looks through the running gifts.
const EntranceOf exclusiveEntrance({.way = Entrance::event,
    .label = {"CASH_GIFT", "EXCLUSIVE"},
    .glyph = "glyph_gem",
    .order = 200,
    .scene = exclusiveScene,
    .isShown = [] { return cashGiftShopMod().getExclusiveGiftData(); },
    .hasRedDot = hasNewExclusive,
    .events = {"ui_update_exclusive_gift_btn_show", "ui_update_exclusive_gift_btn_point"}});
}

Tab cashGifyShopDialog::tabOf(std::int64_t bookmarkId) {
    // Starts from the common bookmark tab and keeps its `isShown`, so the tab's visibility depends
    // on running gifts and not on the skins added below.
    Tab tab = bookmarkTab(bookmarkId, text("PACKS"), [=] { return cashGiftShopMod().getCashGiftTabData(bookmarkId); });
    // The earlier `show` is copied into the new one before it is replaced; reaching for `tab.show`
    // inside would not give the plain list of packs. The packs are drawn first and the skins under
    // them.
    tab.show = [showPacks = tab.show](Sheet& sheet) {
        showPacks(sheet);
        const auto skinsOf = [](int itemType) { return cashGiftShopMod().getCashSkinData(itemType).first; };
        store::showSkins(sheet, skinsOf, cashGiftShopMod().getCashPurchasedMinTime().text);
    };
    return tab;
}
