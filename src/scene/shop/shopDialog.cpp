// The market: goods and gift packs for gold, and the limited gifts. `gotoToShopView` opens it at {selectedIndex}.
#include "enum/ITEMTYPE.h"
#include "enum/SHOP_TYPE.h"
#include "modules/activities/common/CommonMod.h"
#include "modules/store/shop/ShopMod.h"
#include "scene/limitShop/limitShopTabs.h"
#include "scene/page/fromNextDay.h"
#include "scene/page/price.h"
#include "scene/page/tabs.h"
#include "scene/placeMap/Entrance.h"
#include "tools/firstOf.h"

using namespace page;

namespace {
// A row has a limit for each VIP level, or one for all, or none.
Goods goodsOf(const Value& row) {
    const Value id = row["Id"];
    Goods goods{.awards = Value::list({row["ItemType"], row["ItemId"], firstOf({row["Count"], 1})}),
        .price = goldPrice(row["Price"])};
    // The form of the row decides which limit is asked for. With a limit of 5 and 7 bought, 5 - 7
    // is raised to 0 and the goods are sold out. A VIP limit of 0 locks them for this level
    // instead, and a common limit of 0 leaves the count unset, which means no limit.
    const bool isByVip = row["VipLimitNum"].size() > 0;
    const std::int64_t limit =
        isByVip ? shopMod().getShopItemVipLimitNum(id) : shopMod().getShopItemMaxNum(id).integer();
    if (limit > 0) goods.left = std::max<std::int64_t>(0, limit - shopMod().getBuyNum(id));
    else if (isByVip) goods.locked = words("SHOP", "HIGHER_VIP");
    return goods;
}

void showGoods(Sheet& sheet) {
    const auto buy = [](const Value& row, std::int64_t count, const Done& done) {
        shopMod().buyItem({{"ShopId", row["Id"]}, {"ItemCfgId", row["ItemId"]}, {"Count", count}}, done);
    };
    sheet.holding(ITEMTYPE::GAME_GOLD, 0);
    showShop(sheet, {.rows = shopMod().getTcShopCfg(), .goodsOf = goodsOf, .buy = buy});
}

Goods packOf(const Value& pack) {
    Goods goods{.awards = pack["AwardList"],
        .name = pack["Name"].text(words("CASH_GIFT", "PACK")),
        .price = goldPrice(pack["Price"])};
    // Purchases are counted under the pack's IndexId, the same key that buyGift is given. With a
    // BuyLimit of 10 and 4 bought, 6 are left; a limit of 0 or less leaves the count unset.
    const std::int64_t bought = shopMod().getLocalGiftData()["BuyNumList"][pack["IndexId"]].integer();
    if (const std::int64_t limit = pack["BuyLimit"].integer(); limit > 0)
        goods.left = std::max<std::int64_t>(0, limit - bought);
    return goods;
}

void showPacks(Sheet& sheet) {
    const Value gifts = shopMod().getLocalGiftData();
    const auto buy = [](const Value& pack, std::int64_t count, const Done& done) {
        shopMod().buyGift(pack["IndexId"], count, done);
    };
    sheet.countdown(common("ENDS_IN"), gifts["EndTime"]);
    sheet.holding(ITEMTYPE::GAME_GOLD, 0);
    showShop(sheet, {.rows = gifts["GiftList"], .goodsOf = packOf, .buy = buy});
}

void renewLimits(const Done& done) {
    // The gift data is asked for only after the shop has been entered. Passing done for both
    // outcomes lets the page go on when there are no gifts to be had.
    shopMod().enterShop([done] { shopMod().getGiftData(done, done); });    // the gift packs may be over
}

Page marketPage(const Value& params) {
    Page page{
        .title = words("ENTRANCES", "SHOP"), .fetch = fromNextDay(renewLimits), .refreshOn = {"right_shop_update"}};
    bool hasFirstTab = false;
    // Adds a tab and notes whether it is the one to open. Whether it is shown must be asked before
    // the tab is moved into the page. Hidden tabs are added too and so count in the positions.
    const auto add = [&](int type, Tab tab) {
        const bool isShown = !tab.isShown || tab.isShown();
        // The old fetch is copied into the closure before the new one replaces it; otherwise the
        // tab would call itself. The wrapper first records the type as ShopIndex. A tab without a
        // fetch has done called here, or its caller would never hear back.
        tab.fetch = [type, fetch = tab.fetch](const Done& done) {
            commonMod().setNativeData("ShopIndex", type);
            fetch ? fetch(done) : done();
        };
        page.tabs.push_back(std::move(tab));
        // Several limited tabs share one type, so only the first shown one that matches is taken.
        // The exchange runs last and sets the flag only on a match. The size after adding is the
        // tab's position counted from 1.
        if (isShown && params["selectedIndex"] == type && !std::exchange(hasFirstTab, true))
            page.firstTab = int(page.tabs.size());
    };
    add(SHOP_TYPE::GOLD, {.label = words("SHOP", "GOODS"), .show = showGoods});
    add(SHOP_TYPE::GIFT,
        {.label = words("SHOP", "PACKS"), .show = showPacks, .isShown = [] { return shopMod().isHaveGift(); }});
    for (const Tab& tab : limitShopDialog::tabs()) add(SHOP_TYPE::LIMIT, tab);
    return page;
}

const PageName name("mainUi.shopDialog", marketPage);

const EntranceOf entrance({.way = Entrance::bottom,
    .label = {"ENTRANCES", "SHOP"},
    .glyph = "glyph_shop",
    .order = 1,
    .open = [] { commonMod().gotoToShopView(); },
    .hasRedDot = ShopMod::getShopIconRedStatus,
    .events = {"right_shop_update"}});
}
