// The festival shop: a tab for each type of product, the tasks, and what others have bought.
#include "modules/store/shopActivity/ShopActivityMod.h"
#include "scene/SceneManager.h"
#include "scene/page/boxes.h"
#include "scene/page/tabs.h"
#include "scene/placeMap/Entrance.h"
#include "scene/placeMap/Invitation.h"
#include "tools/firstOf.h"

using namespace page;

namespace {
constexpr const char* festivalScene = "scene.mainUi.shopActivityDialog";

std::string text(Key key, const Value& values = {}) { return words("SHOP", key, values); }

// A record without a count stands for one piece.
Value itemOf(const Value& record) {
    return Value::list({record["ItemType"], record["ItemId"], firstOf({record["Count"], 1})});
}

bool isOwned(const Value& product) { return ShopActivityMod::tellIfHas(product["ItemType"], product["ItemId"]); }

// A price is {the currency's type, the amount, its id}.
Goods goodsOf(const Value& entry) {
    const ShopActivityMod& shop = shopActivityMod();
    const Value product = entry["itemData"], price = product["Price"];
    // Items are written as type, id and amount, so the second and third parts of the price change
    // places. BuyTimes was merged into the product by showProducts; with a BuyLimit of 5 and 2
    // bought, 3 are left.
    Goods goods{.awards = itemOf(product),
        .name = isOwned(product) ? text("OWNED", {{"{name}", itemName(product)}}) : "",
        .price = Value::list({price[1], price[3].integer(), price[2]}),
        .left = std::max<std::int64_t>(0, product["BuyLimit"].integer() - product["BuyTimes"].integer())};
    // Goods without a common stock are finished here. So are those whose own limit is used up,
    // since a refill would not let this player buy more.
    if (product["IsSnapUp"] != 1 || goods.left == 0) return goods;
    const std::int64_t stock = shop.getSnapUpProductRemaining(product["ProductType"], product["ProductId"]);
    // The smaller of stock and own limit counts: 3 left and a stock of 1 give 1, and a negative
    // stock gives 0. The upper bound is at least 1 after the return above, as clamp needs bounds
    // in order.
    goods.left = std::clamp<std::int64_t>(stock, 0, *goods.left);
    if (const Value refill = shop.getNextRefreshTime(product["RefreshTime"]); refill && stock <= 0)
        goods.locked = text("REFILLED_IN", {{"{time}", timeLeft(refill)}});
    return goods;
}

// Looks through the products of all types, not only those of the open tab. Products without a
// refresh time are passed over, and the result stays empty if none has one.
Value nextRefill() {
    Value soonest;
    for (const Value& product : shopActivityMod().getProductData().items()) {
        const Value next = shopActivityMod().getNextRefreshTime(product["RefreshTime"]);
        if (next && (!soonest || next.text() < soonest.text())) soonest = next;
    }
    return soonest;
}

void showProducts(Sheet& sheet, const Value& type) {
    const ShopActivityMod& shop = shopActivityMod();
    const Value entries = Value::table();
    // Copied because the player's own purchases are merged into the products below, and the
    // module's data should not take them on.
    for (const Value& product : filtered(shop.getProductData(), {{"ProductType", type}}).copy().items()) {
        // Matched by type as well as id, so that a record of another type is not taken for this
        // product.
        const Value bought =
            findRecord(shop.getRoleBuyData(), {{"ProductId", product["ProductId"]}, {"ProductType", type}});
        product.merge(picked(bought, {"BuyTimes"}));
        // The wrapping under itemData is the shape that goodsOf and buy read again.
        entries.push({{"itemData", product}});
    }
    shop.sortItemGroup(entries);
    const auto buy = [type](const Value& entry, std::int64_t count, const Done& done) {
        const Value product = entry["itemData"];
        // Captures by value, because it may run only after the question has been confirmed, when
        // this call has long returned. The count sent along is the one from before this purchase.
        const auto order = [=] {
            shopActivityMod().buyItem({product["ProductId"], product["BuyTimes"].integer(), count, type},
                done.thenFetch(), done);    // the purchase counts among the tasks
        };
        if (!isOwned(product)) return order();
        // Not refused: what is worn for a time can be renewed.
        question({.text = text("BUY_AGAIN", {{"{name}", itemName(product)}}),
            .confirm = order,
            .confirmLabel = common("BUY")});
    };
    sheet.countdown(common("ENDS_IN"), shop.getEndTime());
    if (shop.ifShowUpdateNotice(shop.getProductData())) sheet.countdown(text("NEW_STOCK_IN"), nextRefill());
    // Sorting must come first, as the currency shown is that of the first entry. With no entries
    // there is no price and no holding is shown.
    if (const Value price = entries[1]["itemData"]["Price"]) sheet.holding(price[1], price[3].integer());
    showShop(sheet, {.rows = entries, .goodsOf = goodsOf, .buy = buy});
}

// Progress comes from the module by task type, and the goal from the task itself. Awards in the
// task go before those in the table, which serve when it brings none.
Row festivalTaskRow(const Value& task) {
    const Value type = task["TaskType"], id = task["TaskId"];
    const Value row = ShopActivityMod::getTcCrossFestivalShopTask(type, id);
    const std::int64_t goal = task["ProgressValue"].integer();
    return taskRow(taskName(row, goal), {shopActivityMod().getSelfProgressValue(type), goal},
        firstOf({task["AwardList"], row["AwardList"]}), shopActivityMod().classifyTask(task),
        [=](const Done& done) { shopActivityMod().getActiveAward(id, type, done); });
}

void showBuyers(Sheet& sheet) {
    // Reads what this tab's own fetch has brought, not data held by the module.
    sheet.rows(sheet.fetched["HistoryData"], [](const Value& notice) -> Row {
        return {.icon = Icon::item(itemOf(notice)),
            .title = notice["BuyerNickName"].text(common("NAMELESS")),
            .detail = text("HAS_BOUGHT", {{"{name}", itemName(notice)}})};
    });
}

Deed entering(const Value& type) {
    return [type](const Done& done) { shopActivityMod().enterShopActivity(type, done); };
}

Page festivalPage() {
    const Value listed = shopActivityMod().getActivityData()["ProductTypeList"];
    // Without a list from the server one tab of type 1 stands in, so the page has goods to show
    // and the tasks tab below finds a first type.
    const Value types = listed.size() > 0 ? listed : Value::list({{{"ProductType", 1}}});
    // A refill changes the stock without a word from the server.
    const auto awaited = std::make_shared<Value>();
    const auto isOver = [] { return shopActivityMod().ifActivityEnd(); };
    Page page{.title = text("FESTIVAL"), .fetchOn = {"shop_activity_stock_refilled"}, .isOver = isOver};
    // The awaited time is tested before it is replaced: after a refill nextRefill may already name
    // the following one, and the passed moment would go unnoticed. The first run finds nothing
    // awaited and only stores a time. The event it sends is the one in fetchOn, which makes the
    // page fetch again. The time is shared by pointer so that it outlasts this function.
    page.eachSecond = [awaited] {
        if (*awaited && hasPassed(*awaited)) eventManager().dispatchEvent("shop_activity_stock_refilled");
        *awaited = nextRefill();
    };
    // The type is copied into the closures, since they run long after the loop has ended.
    for (const Value& entry : types.items())
        page.tabs.push_back({.label = entry["Name"].text(text("GOODS")),
            .show = [type = entry["ProductType"]](Sheet& sheet) { showProducts(sheet, type); },
            .fetch = entering(entry["ProductType"])});
    page.tabs.push_back({.label = common("TASKS"),
        .show = [](Sheet& sheet) { sheet.rows(shopActivityMod().getSortTask(), festivalTaskRow); },
        .fetch = entering(types[1]["ProductType"]),
        .hasDot = [] { return shopActivityMod().ifShowRedPoint(); }});
    const auto fetchBuyers = [](const Done& done) { shopActivityMod().getNoticeData(done); };
    page.tabs.push_back({.label = text("BUYERS"), .show = showBuyers, .fetch = fetchBuyers});
    return page;
}

const PageName name(festivalScene, festivalPage);

// Visibility and red dot are functions, so they follow the activity's state at the moment they are
// asked.
const EntranceOf entrance({.way = Entrance::event,
    .label = {"SHOP", "FESTIVAL"},
    .glyph = "glyph_tag",
    .order = 210,
    .scene = festivalScene,
    .isShown = [] { return !shopActivityMod().ifActivityEnd(); },
    .hasRedDot = [] { return shopActivityMod().ifShowRedPoint(); },
    .events = {"ui_update_shop_activity_btn_visible", "ui_update_shop_activity_btn_point"}});
// Title, text and end are functions too, asked for when the invitation needs them. Accepting leads
// to the same scene as the entrance.
const InvitationOf invitation({.name = "fair",
    .title = [] { return text("FESTIVAL"); },
    .text = [] { return text("FESTIVAL_INVITATION"); },
    .until = [] { return shopActivityMod().getEndTime(); },
    .isDue = [] { return shopActivityMod().checkShowJoinBox(); },
    .setShown = [](bool wasShown) { shopActivityMod().setShowBoxFlag(wasShown); },
    .accept = [] { sceneManager().goTo(festivalScene); }});
}
