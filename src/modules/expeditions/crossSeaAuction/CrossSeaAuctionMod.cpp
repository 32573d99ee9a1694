/*
 * Keeps the player's purse, the day's lots and some local flags in stores that are filled field by
 * field, and derives the stage of the auction day from the trade event's opening hours. A reply
 * with an `AuctionRole` is merged before the caller's callback runs, so the callback can read the
 * new state through the getters. The way in goes through the stage check, then the main view's
 * data, then the dialog. The red flags join this state to marks of what was tapped.
 */
#include "modules/expeditions/crossSeaAuction/CrossSeaAuctionMod.h"

#include "configs/CfgManager.h"
#include "modules/expeditions/crossSeaAuction/AuctionResultMod.h"
#include "modules/expeditions/crossSeaAuction/orders.h"
#include "modules/expeditions/crossSeaTrade/stores.h"
#include "modules/session/data/DataMod.h"
#include "scene/crossSeaTrade/CrossSeaTradeUi.h"
#include "tools/clockTime.h"
#include "tools/firstOf.h"
#include "tools/lists.h"
#include "tools/text.h"
#include "tools/time.h"

#include <algorithm>

using namespace crossSeaAuction;

namespace {
constexpr const char* buildingMarks = "cross_auction_native";

// Reader and writer of a building's mark must build the same key: type 2 and order 5 give
// "br_2_5".
std::string buildingKey(const Value& type, const Value& orderId) { return "br_" + type.text() + "_" + orderId.text(); }
}

Value CrossSeaAuctionMod::eventId() const { return crossSeaTradeMod().lastEventId(); }
Value CrossSeaAuctionMod::getConstantValue(std::string_view name) const {
    return crossSeaTrade::getConstantValue(name);
}

// Names that `fields` lacks keep their old value unless `reset` starts a new table. If `fields` is
// not a table the store stays as it is, even with `reset`, so a reply without that part wipes
// nothing.
void CrossSeaAuctionMod::fill(Value& store, const Value& fields, bool reset) {
    if (!fields.isTable()) return;
    if (reset || !store) store = Value::table();
    for (const auto& [name, value] : fields.fields()) store.set(name, value);
}

void CrossSeaAuctionMod::setAuctionRoleData(const Value& fields, bool reset) {
    fill(stores->role, fields, reset);
    if (fields["TradeMoney"]) eventManager().dispatchEvent("update_cross_sea_auction_money");
}

Value CrossSeaAuctionMod::lotsOf(const Value& orderId) const {
    return filter(stores->day["LotList"], [&](const Value& lot) { return isSameId(lot["OrderId"], orderId); });
}

// The answer is remembered per order, so the lots are timed once. An order without lots is not
// remembered and is worked out again once its lots have come. The settling time is included: lots
// ending at 14:00 and 14:10 with 60 seconds of settling give 14:11:00.
Value CrossSeaAuctionMod::getNormalAuctionLastAuctionEndDate(const Value& orderId) {
    if (const Value known = stores->lastEnds[orderId.text()]) return known;
    const Value lots = timedLots(lotsOf(orderId));
    if (lots.size() == 0) return {};
    std::int64_t last = 0;
    for (const Value& lot : lots.items()) last = std::max(last, lot["FinalEndSec"].integer());
    stores->lastEnds.set(orderId.text(), secToDate(last));
    return secToDate(last);
}

// With hours from 10:00 to 22:00, WAIT_OPEN begins at midnight a day before the opening day,
// IS_HOLD runs from 10:00 up to 22:00, and IS_CLOSE lasts until the next midnight; outside these
// two days it is WORK_DAY. At 23:00 `useSec` is 3600, the time left to midnight.
CrossSeaAuctionMod::Day CrossSeaAuctionMod::checkMainAuctionStatus() const {
    using Stage = MAIN_AUCTION_STAGE;
    const Value hours = crossSeaTradeMod().sea()["AuctionOpenTime"];
    // Without both hours there is no auction day to measure, but the usual hours are still
    // returned so that they can be shown.
    if (!hours[1] || !hours[2]) {
        const Value usual = dataMod().getEnvCfg("CrossTradeAuctionOpenTime");
        return {Stage::NOT_ACTIVITY, 0, {clockTime(usual[1]), clockTime(usual[2])}};
    }
    const std::pair range(clockTime(hours[1]), clockTime(hours[2]));
    const std::int64_t now = dataMod().getNowTime(), opening = dateToSec(hours[1]), closing = dateToSec(hours[2]);
    const std::int64_t midnight = dateToSec(secToDate(opening, "00:00:00"));
    // The tests go forward in time, and each later one relies on those before it having returned.
    if (now < midnight - oneDay || now >= midnight + oneDay) return {Stage::WORK_DAY, 0, range};
    if (now < opening) return {Stage::WAIT_OPEN, opening - now, range};
    if (now < closing) return {Stage::IS_HOLD, closing - now, range};
    return {Stage::IS_CLOSE, midnight + oneDay - now, range};
}

// With `tellsWhyNot` a refusal is also shown: a box if the player lacks the city, otherwise a
// toast with the hours, which outside an event are the usual ones.
bool CrossSeaAuctionMod::checkAuctionOpenStatus(bool tellsWhyNot) const {
    constexpr int opensAt = 11;
    const Day day = checkMainAuctionStatus();
    if (day.status == MAIN_AUCTION_STAGE::IS_HOLD) return true;
    if (!tellsWhyNot) return false;
    if (crossSeaTradeMod().getCrossSeaTradeDealAndAuctionStatus() == CrossSeaTradeMod::Access::lacksCity)
        crossSeaTradeUi().getBoxPopup("ineligible_box");
    else
        toast(extraStringGsub(cfgManager().contents("CROSS_SEA_TRADE")["TRADE_ENTRANCE"][opensAt],
            {{"#{time}#", day.timeRange.first + "-" + day.timeRange.second}}));
    return false;
}

// Sealed bids are nested by order and lot, hence the flattening: 1000 in the purse with bids of
// 200 and 300 leaves 500. The sum runs in doubles and is brought into the integer range at the
// end. It is not cut off at zero.
std::int64_t CrossSeaAuctionMod::getTradeMoneyByAuctionType() const {
    double money = stores->role["TradeMoney"].number();
    for (const Value& bid : flattened(stores->role["AuctionSealDict"]).items()) money -= bid.number();
    return saturated(money);
}

// With `useOwn` the given experience is ignored. Reaching the threshold exactly is enough.
bool CrossSeaAuctionMod::isHasVipPrivilege(const Value& experience, bool useOwn) const {
    return (useOwn ? stores->role["PrivilegeExp"] : experience).number() >=
           getConstantValue("AUCTION_VIP_NEED_EXP").number();
}

bool CrossSeaAuctionMod::checkIsUnlockFundDetails(const Value& orderId, const Value& roleGuid) const {
    return containsId(stores->role["UnlockRidList"][orderId.text()], roleGuid);
}

// Lit while the house is open, an order is running, unbound money is left and that order's
// building has no mark yet. Entering the house puts it out through the local flag, whatever the
// building's mark says.
bool CrossSeaAuctionMod::getEnterRedStatus() const {
    if (stores->local["_EnterRedStatus"] || !checkAuctionOpenStatus()) return false;
    const Value running = getAuctionOrderIdByTime();
    return running && getAuctionBuildingRedStatus(getAuctionTypeByOrderId(running), running);
}

Value CrossSeaAuctionMod::getAuctionNativeData(Key key) const { return marks(buildingMarks).get(key); }

void CrossSeaAuctionMod::setAuctionNativeData(Key key, const Value& value) const {
    marks(buildingMarks).set(key, value);
}

bool CrossSeaAuctionMod::getAuctionBuildingRedStatus(const Value& type, const Value& orderId) const {
    return getTradeMoneyByAuctionType() > 0 && !getAuctionNativeData(buildingKey(type, orderId));
}

void CrossSeaAuctionMod::setAuctionBuildingClickStatus(
    const Value& type, const Value& orderId, const Value& value) const {
    setAuctionNativeData(buildingKey(type, orderId), value);
}

// Marks are keyed by event and order, as in "7_3", so those of one event do not count in another.
// A given activity goes before the current event. For other auction types, or with no event known,
// the key is none.
LocalMarks CrossSeaAuctionMod::iconMarks(const Value& type, const Value& orderId, const Value& activityId) const {
    const Value sea = firstOf({activityId, eventId()});
    const bool keepsMarks = sea && (type == AUCTION_TYPE::UNKNOWN || type == AUCTION_TYPE::DEPRECIATE);
    return {type == AUCTION_TYPE::UNKNOWN ? "unknown_auction_red" : "depreciate_auction_red",
        keepsMarks ? Value(sea.text() + "_" + orderId.text()) : Value()};
}

Value CrossSeaAuctionMod::getAuctionItemIconClickStatus(
    const Value& type, const Value& orderId, Key key, const Value& activityId) const {
    return iconMarks(type, orderId, activityId).get(key);
}

void CrossSeaAuctionMod::setAuctionItemIconClickStatus(
    const Value& type, const Value& orderId, Key key, const Value& value, const Value& activityId) const {
    iconMarks(type, orderId, activityId).set(key, value);
}

void CrossSeaAuctionMod::enterAuctionMainDialog(Callback<> opened) {
    if (!checkAuctionOpenStatus(true)) return;
    // The dialog opens from the reply, when the stores are filled. The flag is set before the
    // event goes out, so that a listener asking for the red status already gets the new answer. If
    // the house is closed, `opened` does not run.
    requestAuctionMainViewData([this, opened](const Value&) {
        setEnterRedStatus(true);
        eventManager().dispatchEvent("change_trade_scene_status");
        crossSeaTradeUi().actionMainDialog();
        opened();
    });
}

void CrossSeaAuctionMod::requestAuctionMainViewData(Reply done) {
    send(21760, {}, [this, done](const Value& reply) {
        setAuctionRoleData(reply["AuctionRole"]);
        // The experience stands beside `AuctionRole` in this reply but belongs to the same store,
        // hence the second merge.
        setAuctionRoleData(picked(reply, {"PrivilegeExp"}));
        setAuctionData(picked(reply, {"LotList"}));
        auctionResultMod().takeResults(reply, false);
        done(reply);
    });
}

void CrossSeaAuctionMod::requestSingeAuctionAward(const Value& orderId, const Value& lotId, Reply done) {
    send(21773, {{"OrderId", orderId}, {"LotId", lotId}}, [this, done](const Value& reply) {
        setAuctionRoleData(reply["AuctionRole"]);
        // The results of a single lot are taken with their ranks, unlike those of the main view.
        auctionResultMod().takeResults(reply, true);
        done(reply);
    });
}

// Asks for one page of 100 entries. The list itself is left to the caller; just the role is
// stored.
void CrossSeaAuctionMod::requestMoneyListData(Reply done) {
    send(21769, {{"Page", 1}, {"PageSize", 100}}, [this, done](const Value& reply) {
        setAuctionRoleData(reply["AuctionRole"]);
        done(reply);
    });
}

void CrossSeaAuctionMod::requestUnlockMoneyListDetails(const Value& orderId, const Value& roleGuid, Reply done) {
    send(21770, {{"OrderId", orderId}, {"UnlockRoleGuid", roleGuid}}, [this, done](const Value& reply) {
        setAuctionRoleData(reply["AuctionRole"]);
        takeLeft(reply["RemainItemList"]);
        done(reply);
    });
}

// Replies with records go straight to the caller and are not stored here, so a screen has to keep
// the pages it wants.
void CrossSeaAuctionMod::requestAuctionRecordData(const RecordPage& asked, Reply done, Reply failed) {
    send(21771,
        {{"OrderId", asked.orderId}, {"LogType", asked.logType}, {"Page", asked.page}, {"PageSize", asked.pageSize}},
        done, failed);
}

void CrossSeaAuctionMod::requestSingeAuctionRecordDetails(const Value& orderId, const Value& lotId, Reply done) {
    send(21772, {{"OrderId", orderId}, {"LotId", lotId}}, done);
}
