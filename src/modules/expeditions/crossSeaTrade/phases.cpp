// When the trade is offered, and how the trade sea stands.
#include "modules/expeditions/crossSeaTrade/stores.h"
#include "modules/timed/StageWindow.h"
#include "modules/timed/joinLimit.h"
#include "modules/timed/tableRows.h"
#include "tools/time.h"

#include <cmath>

using namespace SEA_TRADE::CROSS_SEA_TRADE_DEAL_STATUS;
using crossSeaTrade::getConstantValue;

namespace {
struct SeaTimes {
    std::int64_t start, opening, closing, end;
};

// All four moments are needed; if one is missing there are no times at all. TradeOpenTime holds
// opening and closing, in this order.
std::optional<SeaTimes> timesOf(const Value& sea) {
    const Value hours = sea["TradeOpenTime"];
    if (!sea["StartTime"] || !hours[1] || !hours[2] || !sea["EndTime"]) return std::nullopt;
    return SeaTimes{dateToSec(sea["StartTime"]), dateToSec(hours[1]), dateToSec(hours[2]), dateToSec(sea["EndTime"])};
}
}

bool CrossSeaTradeMod::getCrossSeaTradeVisible() const {
    const Value from = login.activity["TradeOpenTime"];
    return from && dateToSec(from) <= dataMod().getNowTime();
}

CrossSeaTradeMod::Needs CrossSeaTradeMod::needs() {
    const Value type = getConstantValue("ACTIVITY_TYPE"),
                row = configRow("TcActivityLimitCfg", {{"ActivityType", type}});
    const auto [level, ministers] = joinLimit(int(type.integer()), {.level = 13, .ministers = 5});
    return {level, ministers, row["OtherLimit"]["TradeServerOpenDay"].integer(8)};
}

// True means that the role may join. A begun day counts as a whole one: a server 7.2 days old is
// in its 8th day and meets a limit of 8. Without an opening date there is no age to measure, so
// the answer is false.
bool CrossSeaTradeMod::getCrossSeaTradeLockStatus() const {
    constexpr double day = oneDay;
    if (!dataMod().getRoleData("ServerOpeningDate")) return false;
    const auto [level, ministers, serverDays] = needs();
    const auto age = double(dataMod().getNowTime() - dateToSec(dataMod().getServerOpeningDate()));
    return isMet({level, ministers}) && saturated(std::ceil(age / day)) >= serverDays;
}

bool CrossSeaTradeMod::getCrossSeaTradeUnLockCityFlag() const {
    return getConstantValue("OPEN_CITY_ID").integer() <= login.role->record["MaxCityId"].integer();
}

CrossSeaTradeMod::Access CrossSeaTradeMod::getCrossSeaTradeDealAndAuctionStatus() const {
    if (getCrossSeaTradeDealLockFlag()) return Access::atSea;
    return getCrossSeaTradeUnLockCityFlag() ? Access::noSea : Access::lacksCity;
}

// The order of the tests matters. With start 0, opening 10, closing 50 and end 60, the moment 0
// gives NOT_OPEN, 5 a countdown of 5, 10 to 50 one of the open statuses with the time left until
// closing, 55 WEEK_CLOSE and 70 UNLOCK_DEAL.
CrossSeaTradeMod::EntranceStatus CrossSeaTradeMod::getCrossSeaTradeDealEntranceStatus() const {
    const auto times = timesOf(sea());
    if (!times) return {UNLOCK_DEAL};
    const auto [start, opening, closing, end] = *times;
    const std::int64_t now = dataMod().getNowTime();
    if (closing < now && now < end) return {WEEK_CLOSE};
    if (start < now && now < opening) return {OPEN_TIME_COUNT_DOWN, opening - now};
    if (now <= start) return {NOT_OPEN};
    // With the times in order, only the end itself and what follows get this far; the end still
    // counts as WEEK_CLOSE.
    if (now < opening || now > closing) return {end < now ? UNLOCK_DEAL : WEEK_CLOSE};
    const Value own = login.role->record["CrossTradeRole"];
    const bool hasFreeHand = own["CurrentHand"].integer() < own["TotalHand"].integer();
    // A hand under way comes first, even if free hands are left.
    return {login.role->record["TradeSeaHanding"] ? OPENING : hasFreeHand ? FREE_OPEN : NOT_FREE_OPEN, closing - now};
}

bool CrossSeaTradeMod::getCrossSeaTradeActivityAndEnjoy() const {
    const Type status = getCrossSeaTradeDealEntranceStatus().status;
    return status == OPENING || status == FREE_OPEN || status == NOT_FREE_OPEN;
}

// Trading counts from the start of the sea here, not from its opening hour. The moment of closing
// already belongs to the awards, though the entrance status still counts it as open, and the end
// itself is the last moment of the awards.
CrossSeaTradeMod::Stage CrossSeaTradeMod::getCrossTradeDealActivityStage() const {
    const auto times = timesOf(sea());
    const std::int64_t now = dataMod().getNowTime();
    if (!times || now < times->start) return Stage::none;
    return now < times->closing ? Stage::trading : now <= times->end ? Stage::awards : Stage::over;
}

bool CrossSeaTradeMod::getCrossSeaTradeRankBtnShowFlag() const {
    return isNowBetween(sea()["StartTime"], sea()["EndTime"], Edges::none);
}

bool CrossSeaTradeMod::getCrossSeaTradeShowDealPosterPopupFlag() const {
    return isNowBetween(sea()["TradeOpenTime"][1], sea()["TradeOpenTime"][2]);
}
