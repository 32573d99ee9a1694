/*
 * Sells the trade's goods in two forms: goods with a listed cost go into a shop grid, packs with
 * an amount become rows with their own buy button. Both kinds take their remaining number from
 * leftOf(). The tab fetches the shop first, then showGoods() splits the configured rows between
 * the two forms.
 */
#include "modules/expeditions/crossSeaTrade/CrossSeaTradeShopMod.h"
#include "modules/timed/purchases.h"
#include "scene/crossSeaTrade/tradeTabs.h"
#include "scene/page/tabs.h"
#include "scene/store/buyButton.h"
#include "tools/lists.h"

using namespace page;
using namespace crossSeaTrade;

namespace tradePage {
namespace {
using Shelf = CrossSeaTradeShopMod::Shelf;

// No value means no limit, while 0 means sold out; callers must keep the two apart. A ShopType
// other than ordinary is looked up on the senior shelf.
std::optional<std::int64_t> leftOf(const Value& row) {
    const Shelf shelf = row["ShopType"] == Shelf::ordinary ? Shelf::ordinary : Shelf::senior;
    const Value state = crossSeaTradeShopMod().getCrossTradeShopBuyStat(shelf, row);
    if (state["statusId"] == BuyStatus::unlimited) return std::nullopt;
    return state["remainNum"].integer();
}

Goods goodsOf(const Value& row) {
    // Lists count from 1, and a cost reads {type, id, count}. A cost in the trade's coin is cut
    // down to its count, so 50 coins become the plain number 50; other costs stay whole so that
    // their item is known.
    const Value cost = row["Cost"][1];
    // Only ordinary goods wait for a city. With CityNum 5, a MaxCityId of 4 locks the row and 5
    // opens it.
    const bool isLocked =
        row["ShopType"] == Shelf::ordinary && row["CityNum"].integer() > role()["MaxCityId"].integer();
    return {.awards = row["AwardList"],
        .price = cost[1] == ITEMTYPE::SEA_TRADE_HANG_COIN ? cost[3] : cost,
        .left = leftOf(row),
        .locked = isLocked ? text("CONQUER_FIRST", {{"{name}", getCityName(row["CityNum"])}}) : ""};
}

Row packRow(const Value& row) {
    const std::string name = row["Name"].text(text("GIFT_PACK"));
    // Finds the row again by its id at each use, so the product follows the current configuration,
    // and the pack counts as unavailable once its row is gone.
    const auto now = [id = row["ShopId"]] { return findById(crossSeaTradeShopMod().getSeniorShopCfg(), "ShopId", id); };
    const auto product = [now, name] {
        return Product{.kind = CrossSeaTradeShopMod::giftProduct,
            .amount = now()["Amount"],
            .details = {crossSeaTradeMod().eventId(), now()["ShopId"]},
            .name = name};
    };
    return {.title = name,
        .detail = store::leftText(leftOf(row)),
        .awards = row["AwardList"],
        .actions = {store::buyButton({product, [now] { return bool(now()); }, [row] { return leftOf(row); }})}};
}

void showGoods(Sheet& sheet) {
    const Value senior = crossSeaTradeShopMod().getSeniorShopCfg();
    // A positive Amount makes a row a pack. hasPrice leaves packs out, so no senior row is listed
    // both in the grid and below it.
    const auto isPack = [](const Value& row) { return row["Amount"].number() > 0; };
    const auto hasPrice = [&](const Value& row) { return row["Cost"][1] && !isPack(row); };    // or it would seem free
    const auto buy = [](const Value& row, std::int64_t count, Done done) {
        crossSeaTradeShopMod().crossTradeShopBuyItem(
            {{"ShopType", row["ShopType"]}, {"ShopId", row["ShopId"]}, {"BuyCount", count}}, done);
    };
    showShop(sheet, {.rows = filter(joined({crossSeaTradeShopMod().getOrdinaryShopCfg(), senior}), hasPrice),
                        .goodsOf = goodsOf,
                        .buy = buy,
                        .activityId = crossSeaTradeMod().itemsId(),
                        .currency = text("COIN"),
                        .held = crossSeaTradeMod().getTradeCoinCount()});
    sheet.rows(filter(senior, isPack), packRow);
}
}

Tab shopTab() {
    return {common("SHOP"), showGoods, [](Done done) { crossSeaTradeShopMod().enterShopScene(done); }};
}
}
