/*
 * Lists the goods of two shelves in display order, works out how often a row was bought, and sends
 * purchases. Configured rows are split by `ShopType`, and the counts in the role store are split
 * the same way, so a row meets the counts of its own shelf. A purchase first stores the reply and
 * then hands out awards and tells the screens.
 */
#include "modules/expeditions/crossSeaTrade/CrossSeaTradeShopMod.h"

#include "modules/expeditions/crossSeaTrade/stores.h"
#include "modules/player/item/ItemMod.h"
#include "modules/timed/purchases.h"
#include "modules/timed/tableRows.h"
#include "tools/lists.h"

#include <tuple>

using namespace crossSeaTrade;
using Shelf = CrossSeaTradeShopMod::Shelf;

namespace {
// A type other than 3 falls on the senior shelf, unknown ones included.
Shelf shelfOf(const Value& shopType) {
    return shopType.integer() == int(Shelf::ordinary) ? Shelf::ordinary : Shelf::senior;
}

Value rowsOn(Shelf shelf) {
    return filter(configTable("TcTradeShopCfg"),
        [shelf](const Value& row) { return row.isTable() && shelfOf(row["ShopType"]) == shelf; });
}
}

Value CrossSeaTradeShopMod::getOrdinaryShopCfg() const {
    const Value rows = rowsOn(Shelf::ordinary);
    sortBy(rows, [conquered = role()["MaxCityId"].integer()](const Value& row) {
        // False sorts before true. With `MaxCityId` 3, a row of city 2 with index 5 comes before a
        // row of city 4 with index 1.
        return std::pair(row["CityNum"].integer() > conquered, row["Index"].integer());
    });
    return rows;
}

Value CrossSeaTradeShopMod::getSeniorShopCfg() const {
    // Copied because `buyStatus` is written into the rows, which would otherwise mark the
    // configuration.
    const Value rows = rowsOn(Shelf::senior).copy();
    for (const Value& row : rows.items()) row.set("buyStatus", getCrossTradeShopBuyStat(Shelf::senior, row));
    sortBy(rows, [isTrading = crossSeaTradeMod().getCrossSeaTradeActivityAndEnjoy()](const Value& row) {
        // Sorts by status, then, while trading is open, by `GiftType` from high to low, then by
        // index. Outside trading the middle key is 0 for all rows and has no effect.
        return std::tuple(
            row["buyStatus"]["statusId"].integer(), isTrading ? -row["GiftType"].integer() : 0, row["Index"].integer());
    });
    return rows;
}

// The counts lie by period, then shop type, then `ShopId`. They are merged into one record, so a
// `ShopId` found in two periods keeps the count of the later one, with month last.
Value CrossSeaTradeShopMod::getTradeShopData(Shelf shelf) const {
    const Value bought = Value::record({});
    for (const char* period : {"ShopDayBuyCount", "ShopWeekBuyCount", "ShopMonthBuyCount"})
        for (const auto& [shopType, counts] : role()[period].fields())
            if (shelfOf(shopType) == shelf)
                for (const auto& [shopId, count] : counts.fields()) bought.set(shopId, count);
    return bought;
}

Value CrossSeaTradeShopMod::getCrossTradeShopBuyStat(Shelf shelf, const Value& row) const {
    const std::int64_t limitType = row["LimitType"].integer();
    // A row without an id has no count to look up and is reported as limited.
    if (!row["ShopId"])
        return {{"limitType", limitType}, {"buyNum", 0}, {"remainNum", 0}, {"statusId", BuyStatus::limited}};
    return buyState(limitType, row["LimitNum"].integer(), getTradeShopData(shelf)[row["ShopId"]].integer());
}

Value CrossSeaTradeShopMod::getCashRechargeInfo(const Value& amount) const {
    const Value rows = filtered(configTable("TcRecharge"), {{"ProductId", giftProduct}});
    const Value ofAmount = findRecord(rows, {{"Amount", amount}});
    // An amount without a row gives the whole list too, so a caller must be ready for a list as
    // well as a single row.
    return ofAmount ? ofAmount : rows;
}

void CrossSeaTradeShopMod::enterShopScene(Reply done) {
    send(21709, {}, [done](const Value& reply) {
        routeWithRole(reply);
        done(reply);
    });
}

void CrossSeaTradeShopMod::crossTradeShopBuyItem(const Value& order, Reply done) {
    send(21710, picked(order, {"ShopType", "ShopId", "BuyCount"}), [done](const Value& reply) {
        // The new counts are stored before the events below, so the screens redraw from them.
        routeWithRole(reply);
        itemMod().receive(reply["AwardList"], crossSeaTradeMod().itemsId());
        tell({"update_trade_city_construciton_top_num", "update_trade_city_construction_btn_status",
            "update_trade_city_money"});
        itemMod().takeLeft(reply["GameGoldLeft"], crossSeaTradeMod().itemsId());
        done(reply);
    });
}
