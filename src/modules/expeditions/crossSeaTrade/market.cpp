/*
 * Works out the lists, prices and limits of trading afresh from the hand's records and keeps
 * nothing between calls. Both record tables are keyed by goods id: an offer in CityItems is
 * {price, trend}, an entry in Items is {count, price paid}, with places counted from 1. The market
 * price goes through the percentage of an active event, and the result decides how much the
 * player's money can buy. The hold's free room is the other bound.
 */
#include "modules/expeditions/crossSeaTrade/market.h"

#include "modules/expeditions/crossSeaTrade/stores.h"
#include "modules/timed/tableRows.h"

#include <algorithm>
#include <cmath>
#include <tuple>

namespace crossSeaTrade {
namespace {
constexpr int risen = 1, fallen = -1;

Value marketGoods(bool changedOnly, bool marketOrder) {
    const Value listed = Value::table();
    for (const auto& [id, offer] : hand()["CityItems"].fields()) {
        const std::int64_t trend = offer[2].integer();
        if (changedOnly && trend == 0) continue;
        const Value goods{{"goodsId", id.integer()}, {"goodPrice", offer[1]}, {"priceType", trend},
            {"haveGoodsIndex", marketOrder && hand()["Items"][id] ? 2 : 1}};
        // Market order puts fallen prices first, then risen, then unchanged ones.
        if (marketOrder) goods.set("priceSort", trend == fallen ? 1 : trend == risen ? 2 : 3);
        listed.push(goods);
    }
    return listed;
}

Value heldGoods() {
    const Value listed = Value::table();
    for (const auto& [id, held] : hand()["Items"].fields())
        if (held[1].integer() > 0)
            listed.push({{"goodsId", id.integer()}, {"goodPrice", held[2]}, {"count", held[1]}, {"haveGoodsIndex", 1}});
    return listed;
}

Value holdSizes() { return configTable("TcCrossTradeSeaLvCapacityCfg"); }
}

Value getCrossSeaTradeGoods(Side side, bool changedOnly, bool marketOrder) {
    const Value listed = side == Side::buying ? marketGoods(changedOnly, marketOrder) : heldGoods();
    // Keys are negated where the larger value goes first. In market order, goods 9 (fallen, held)
    // has (1, -2, 9), goods 7 (fallen, not held) (1, -1, 7) and goods 4 (risen, held) (2, -2, 4),
    // which gives 9, 7, 4. With changedOnly alone, risen goods come before fallen ones.
    sortBy(listed, [=](const Value& goods) {
        const std::int64_t first = marketOrder   ? goods["priceSort"].integer()
                                   : changedOnly ? -goods["priceType"].integer()
                                                 : 0;
        return std::tuple(first, -goods["haveGoodsIndex"].integer(), goods["goodsId"].integer());
    });
    return listed;
}

Value getCrossSeaTradeHaveGoodsRisePriceData() {
    const Value dearer = Value::table();
    for (const Value& goods : heldGoods().items())
        if (getCrossSeaTradeMyRoseGoods(goods["goodsId"])) dearer.push(picked(goods, {"goodsId"}));
    return dearer;
}

bool getCrossSeaTradeMyRoseGoods(const Value& goodsId) { return hand()["CityItems"][goodsId.text()][2] == risen; }

Value getCrossSeaTradeWarehouseCfg() {
    const Value listed = Value::table();
    for (const Value& row : configTable("TcCrossTradeSeaItemCfg").items()) {
        const Value goods{{"goodsId", row["ItemId"]}, {"sortId", 2}}, held = getCrossSeaTradeSelfGoods(row["ItemId"]);
        // Only held goods get a count and a price; the others stay in the list with sortId 2 and
        // neither field.
        if (held[1].integer() > 0) goods.merge({{"count", held[1]}, {"goodPrice", held[2]}, {"sortId", 1}});
        listed.push(goods);
    }
    sortBy(listed, [](const Value& goods) { return std::pair(goods["sortId"].integer(), goods["goodsId"].integer()); });
    return listed;
}

Value getCrossSeaTradeGoodsSellPrice(const Value& goodsId) { return hand()["CityItems"][goodsId.text()][1]; }
Value getCrossSeaTradeSelfGoods(const Value& goodsId) { return tableOr(hand()["Items"][goodsId.text()]); }
std::int64_t getCrossSeaTradeGoodsNum(const Value& goodsId) { return getCrossSeaTradeSelfGoods(goodsId)[1].integer(); }
double getCrossSeaTradeGoodsCost(const Value& goodsId) { return getCrossSeaTradeSelfGoods(goodsId)[2].number(); }

// Profit on one piece at the plain market price; the percentage of an event isn't in it.
double getCrossSeaTradeSellProfit(const Value& goodsId) {
    return getCrossSeaTradeGoodsSellPrice(goodsId).number() - getCrossSeaTradeGoodsCost(goodsId);
}

std::optional<PriceEvent> getCrossSeaTradeTriggerBuffEvent() {
    using namespace SEA_TRADE::EVENT_ID_CFG;
    constexpr int declined = 2;
    const Value event = role()["CrossTradeSeaRoleEvent"], type = event["EventType"];
    // ERRORS acts on prices whatever its status, PINCE_PENNIES only as long as it isn't declined.
    // The position stays 0 if the type isn't in the client's table.
    if (type != ERRORS && (type != PINCE_PENNIES || event["EventStatus"] == declined)) return std::nullopt;
    PriceEvent active{event["EventData"], 0, type};
    for (const auto& [position, listed] : clientConstant("TRADE_EVENT_TABLE").fields())
        if (listed == type) active.position = int(position.integer());
    return active;
}

std::optional<std::int64_t> getCrossSeaTradeGoodsSellBuffPrice(const Value& goodsId, Side side) {
    const Value price = getCrossSeaTradeGoodsSellPrice(goodsId);
    if (!price) return std::nullopt;
    const auto event = getCrossSeaTradeTriggerBuffEvent();
    const double percent = event ? event->data[side == Side::buying ? 3 : 4].number() : 0;
    // Rounded up for buying and selling alike: a price of 105 with -10 percent is 94.5 and becomes
    // 95.
    return saturated(std::ceil(price.number() * (1 + percent / 100)));
}

// Selling is bound by the held count alone. For buying, the smaller of room and money counts: 100
// capacity with 70 used leaves 30, and 950 money at a price of 40 pays for 23, so the limit is 23,
// bound by money. On a tie the hold is named. Goods that the market doesn't list give 0 and no
// bound.
TradeLimit getCrossSeaTraSelectGoodsSliderNum(Side side, const Value& goodsId) {
    if (side == Side::selling) return {getCrossSeaTradeGoodsNum(goodsId)};
    const auto price = getCrossSeaTradeGoodsSellBuffPrice(goodsId, side);
    if (!price) return {};
    const std::int64_t room = std::max<std::int64_t>(hand()["Capacity"].integer() - getCrossSeaTradeUsedCapacity(), 0);
    const std::int64_t affordable =
        *price > 0 ? std::max<std::int64_t>(hand()["TradeMoney"].integer(), 0) / *price : room;
    return room <= affordable ? TradeLimit{room, TradeLimit::hold} : TradeLimit{affordable, TradeLimit::money};
}

std::int64_t getCrossSeaTradeUsedCapacity() {
    double used = 0;
    for (const Value& held : hand()["Items"].items()) used += held[1].number();
    return saturated(used);
}

// Takes the last row for the largest, so the table has to be in rising order.
std::int64_t getCrossSeaTradeMaxCapacity() { return holdSizes()[holdSizes().length()]["Capacity"].integer(); }

std::int64_t getCrossSeaTradeLvCapacityAdd() {
    const auto sizeAt = [](int level) { return findRecord(holdSizes(), {{"Lv", level}})["Capacity"].integer(); };
    return sizeAt(2) - sizeAt(1);
}

bool getCrossSeaTradeAddCapacityFlag() { return hand()["Capacity"].integer() != getCrossSeaTradeMaxCapacity(); }

Value getCrossSeaTradeInitResources() {
    const Value goods = Value::table();
    for (const auto& [id, held] : hand()["Items"].fields())
        goods.push({{"id", id.integer()}, {"num", held[1].integer()}});
    // The numbers are copied into new entries, so later trading doesn't change a result already
    // taken.
    return Value::list(
        {Value{{"num", hand()["Morale"].integer()}}, Value{{"num", hand()["TradeMoney"].integer()}}, goods});
}
}
