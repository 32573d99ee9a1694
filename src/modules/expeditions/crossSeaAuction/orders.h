// The timetable of an auction day. An order is a stretch of the day in which items are sold in one of three ways.
#pragma once
#include "value/value.h"

#include <optional>

namespace crossSeaAuction {
namespace AUCTION_TYPE {
enum Type : int {
    NORMAL = 1,    // one item after another goes to the highest bid
    UNKNOWN,       // every player bids once on each item, in secret
    DEPRECIATE     // a stock is sold at a price that falls
};
}
enum class AUCTION_STATUS { WAIT_OPEN = 1, IS_HOLD, IS_OVER };

// Rows {OrderId, AuctionType, StartTime, EndTime}, with times of day. All are copies.
Value getTodayOrderList();
Value getAuctionOrderCfgByOrderId(const Value& orderId);
Value getAuctionTypeByOrderId(const Value& orderId);
Value getOrderTimeRangeByOrderId(const Value& orderId);    // {start, end} in seconds

// An order holds through its last second, though by then the next one counts as the running one.
struct OrderState {
    AUCTION_STATUS status = AUCTION_STATUS::IS_OVER;
    Value order = {};
};
OrderState getAuctionStatusByOrderId(const Value& orderId, std::optional<std::int64_t> time = {});
bool canEnterAuctionByOrderId(const Value& orderId);
Value getAuctionOrderIdByTime(std::optional<std::int64_t> time = {});
OrderState getNextOrderTimeByAuctionType(const Value& type);    // the first that runs or waits
std::int64_t getCapitalIntelligenceOrderId();                   // -1 if there is none

std::string getAuctionTypeName(const Value& type);
Value getAuctionItemLotCfg(const Value& type, const Value& lotId);
inline Value lotAward(const Value& type, const Value& lotId) {
    return getAuctionItemLotCfg(type, lotId)["AwardList"][1];
}
Value timedLots(const Value& lots);    // copies with `StartSec`, `EndSec` and `FinalEndSec`, in their turn
}
