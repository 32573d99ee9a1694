/*
 * Answers which order runs, waits or is over, from a table that gives times of day without a date.
 * Each time is placed on the day of the moment asked about and compared in seconds. For ascending
 * orders the end can come from the lots instead, through the auction house's store. Rows and lots
 * are copied before fields are added, so the table and the store stay unchanged.
 */
#include "modules/expeditions/crossSeaAuction/orders.h"

#include "configs/CfgManager.h"
#include "modules/expeditions/crossSeaAuction/CrossSeaAuctionMod.h"
#include "modules/expeditions/crossSeaTrade/tables.h"
#include "modules/timed/tableRows.h"
#include "tools/lists.h"
#include "tools/time.h"

namespace crossSeaAuction {
namespace {
Value orderRows() { return configTable("TcCrossTradeAuctionOrder"); }
std::int64_t now() { return dataMod().getNowTime(); }

// "10:30:00" asked for a moment at noon gives 10:30 of that same day. A missing time counts as
// midnight.
std::int64_t secondOf(const Value& timeOfDay, std::int64_t onDayOf = now()) {
    return dateToSec(secToDate(onDayOf, timeOfDay.text("00:00:00")));
}

// The end second itself still counts as held: an order until 12:00:00 is over from 12:00:01.
AUCTION_STATUS statusAt(std::int64_t time, const Value& start, const Value& end) {
    if (time > secondOf(end, time)) return AUCTION_STATUS::IS_OVER;
    return time < secondOf(start, time) ? AUCTION_STATUS::WAIT_OPEN : AUCTION_STATUS::IS_HOLD;
}
}

Value getTodayOrderList() {
    const Value orders = filter(orderRows(), [](const Value& row) { return row.isTable(); }).copy();
    sortBy(orders, [](const Value& order) { return order["OrderId"].integer(); });
    return orders;
}

Value getAuctionOrderCfgByOrderId(const Value& orderId) { return findById(orderRows(), "OrderId", orderId).copy(); }
Value getAuctionTypeByOrderId(const Value& orderId) { return getAuctionOrderCfgByOrderId(orderId)["AuctionType"]; }

Value getOrderTimeRangeByOrderId(const Value& orderId) {
    const Value order = getAuctionOrderCfgByOrderId(orderId);
    return order ? Value::list({secondOf(order["StartTime"]), secondOf(order["EndTime"])}) : Value();
}

// An unknown order gives a default state, without a row.
OrderState getAuctionStatusByOrderId(const Value& orderId, std::optional<std::int64_t> time) {
    const Value order = getAuctionOrderCfgByOrderId(orderId);
    if (!order) return {};
    return {statusAt(time.value_or(now()), order["StartTime"], order["EndTime"]), order};
}

bool canEnterAuctionByOrderId(const Value& orderId) {
    return getAuctionStatusByOrderId(orderId).status == AUCTION_STATUS::IS_HOLD;
}

// Here the end is excluded, so of two orders that meet at 12:00:00 the later one is found at that
// second.
Value getAuctionOrderIdByTime(std::optional<std::int64_t> time) {
    const std::int64_t moment = time.value_or(now());
    for (const Value& order : orderRows().items())
        if (secondOf(order["StartTime"], moment) <= moment && moment < secondOf(order["EndTime"], moment))
            return order["OrderId"];
    return {};
}

// Gives the first order of the type, by id, that is not over. An ascending order lasts until its
// last lot is settled, if its lots are known; otherwise the table's end holds.
OrderState getNextOrderTimeByAuctionType(const Value& type) {
    constexpr std::size_t timeAt = 11;    // in a date-time text
    for (const Value& order : filtered(getTodayOrderList(), {{"AuctionType", type}}).items()) {
        if (type == AUCTION_TYPE::NORMAL)
            if (const Value last = crossSeaAuctionMod().getNormalAuctionLastAuctionEndDate(order["OrderId"]))
                order.set("LastEndTime", last.text().substr(timeAt));
        const Value end = order[order["LastEndTime"] ? "LastEndTime" : "EndTime"];
        if (const AUCTION_STATUS status = statusAt(now(), order["StartTime"], end); status != AUCTION_STATUS::IS_OVER)
            return {status, order};
    }
    return {};
}

// Finds the order whose end comes next, counting from the second. With ends at 12:00, 15:00 and
// 18:00, 13:00 gives the second order; before 12:00 and after 18:00 it is -1. At exactly 15:00
// both ranges fit and the earlier order wins.
std::int64_t getCapitalIntelligenceOrderId() {
    constexpr int none = -1;
    const Value orders = getTodayOrderList();
    // While the earliest lot of a leading ascending order is not yet settled, there is no such
    // order either.
    if (orders[1]["AuctionType"] == AUCTION_TYPE::NORMAL &&
        now() < timedLots(crossSeaAuctionMod().lotsOf(orders[1]["OrderId"]))[1]["FinalEndSec"].integer())
        return none;
    for (int later = 2; later <= orders.size(); later++)
        if (secondOf(orders[later - 1]["EndTime"]) <= now() && now() <= secondOf(orders[later]["EndTime"]))
            return orders[later]["OrderId"].integer();
    return none;
}

std::string getAuctionTypeName(const Value& type) {
    return cfgManager().contents("CROSS_SEA_TRADE")["AUCTION_RECORD"][2][type.integer()].text();
}

// A type outside the three gives none instead of a row.
Value getAuctionItemLotCfg(const Value& type, const Value& lotId) {
    const char* table = type == AUCTION_TYPE::NORMAL       ? "TcCrossTradeAuctionIncrease"
                        : type == AUCTION_TYPE::UNKNOWN    ? "TcCrossTradeAuctionSeal"
                        : type == AUCTION_TYPE::DEPRECIATE ? "TcCrossTradeAuctionReduce"
                                                           : nullptr;
    return table ? findById(configTable(table), "LotId", lotId).copy() : Value();
}

// Adds the times in seconds to copies of the lots. With 30 seconds of settling, a lot that ends at
// 14:00:00 has its `FinalEndSec` at 14:00:30. Sorting by start, then id, puts the earliest lot at
// position 1, on which `getCapitalIntelligenceOrderId` relies.
Value timedLots(const Value& lots) {
    const std::int64_t settling = crossSeaTrade::getConstantValue("NORMAL_AUCTION_TASK_DELAY_TIME").integer();
    const Value timed = filter(lots, [](const Value& lot) { return lot.isTable(); }).copy();
    for (const Value& lot : timed.items()) {
        const std::int64_t end = dateToSec(lot["EndTime"]);
        lot.merge({{"StartSec", dateToSec(lot["StartTime"])}, {"EndSec", end}, {"FinalEndSec", end + settling}});
    }
    sortBy(timed, [](const Value& lot) { return std::pair(lot["StartSec"].integer(), lot["LotId"].integer()); });
    return timed;
}
}
