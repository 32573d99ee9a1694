/*
 * Keeps the state of one auction order and works out from it which item is on show and what stage
 * its bidding is in. A view request loads the order, and replies to bids go through takeBid. Both
 * end in setters that ignore news older than what is held, unless forced, so replies may arrive
 * out of order. Leaders and extension counts are kept by lot id alone, which is why data of
 * another order must be kept out.
 */
#include "modules/expeditions/crossSeaAuction/AscendingAuctionMod.h"

#include "modules/player/role/RoleMod.h"
#include "modules/session/data/DataMod.h"
#include "net/Traffic.h"
#include "tools/displayNames.h"
#include "tools/lists.h"

using namespace crossSeaAuction;

namespace {
bool isSettled(const Value& lot) { return lot["IsAccount"] == 1; }
}

Value AscendingAuctionMod::lots() const {
    const Value timed = timedLots(state->order["LotList"]);
    for (const auto& [index, lot] : timed.fields()) {
        // An item without an AuctionType is looked up as NORMAL. NormalSec is the end of bidding
        // before any extension: a start at 1000 and a duration of 60 give 1060.
        const Value row = getAuctionItemLotCfg(lot["AuctionType"].integer(AUCTION_TYPE::NORMAL), lot["LotId"]);
        lot.merge({{"LotCfg", row}, {"NormalSec", lot["StartSec"].integer() + row["DurationTime"].integer()},
            {"SortIndex", index}});
        if (index == timed.size()) lot.set("IsLastOne", true);
    }
    return timed;
}

Value AscendingAuctionMod::getCurrentShowAuctionItem(const Value& lots, std::optional<std::int64_t> time) {
    const int begun = lastReached(lots, "StartSec", time.value_or(dataMod().getNowTime()));
    // Positions count from 1. Before the first start the first item is shown, and a settled item
    // gives way to the next: with 3 of 5 begun and the third settled, the fourth is shown. The
    // last item stays even when settled.
    return lots[begun == 0 || (begun < lots.size() && isSettled(lots[begun])) ? begun + 1 : begun];
}

AscendingAuctionMod::LotState AscendingAuctionMod::getAuctionItemStatus(
    const Value& lot, std::optional<std::int64_t> time) {
    using Status = NORMAL_AUCTION_STATUS;
    const std::int64_t now = time.value_or(dataMod().getNowTime());
    const std::int64_t start = lot["StartSec"].integer(), end = lot["EndSec"].integer();
    const Value counts = store().make("DelayTimeList");
    const std::int64_t extensions = counts[lot["LotId"].text()].integer();
    counts.set(lot["LotId"].text(), extensions);    // from here on bids may raise it
    // The order of the checks matters. A settled item is final whatever its times say, and
    // FinalEndSec is tested before EndSec because an item past both would otherwise stay at
    // WAIT_TASK.
    if (isSettled(lot)) return {Status::FINAL_END};
    if (now < start) return {Status::WAIT_OPEN, start - now};
    if (now >= lot["FinalEndSec"].integer()) return {Status::FAIL_END};
    if (now >= end) return {Status::WAIT_TASK};
    const double each = dataMod().getEnvCfg("CrossTradeAuctionIncreaseDelayTime").number();
    // With NormalSec 1060 and 2 extensions of 10 seconds, bidding ends at 1080; at 1065 there are
    // 15 seconds left. EndSec was tested above, so extensions cannot keep bidding open beyond it.
    const std::int64_t biddingEnd = lot["NormalSec"].integer() + saturated(double(extensions) * each);
    if (now < biddingEnd) return {Status::IS_AUCTION, biddingEnd - now, extensions};
    return {Status::WAIT_PACK, end - now};
}

void AscendingAuctionMod::setNormalAuctionDelayTimeByLotId(const Value& lotId, const Value& count, bool force) {
    const Value counts = store().make("DelayTimeList"), held = counts[lotId.text()];
    // With 3 held, a count of 2 is dropped and 4 is taken. Only a forced call can lower a count or
    // create one.
    if (force || (held && count.integer() > held.integer())) counts.set(lotId.text(), count.integer());
}

void AscendingAuctionMod::setFirstRoleInfo(const Value& info, bool force, const Value& lotId) {
    const Value offered = info[bidder::price], leading = state->leaders[keyOf(lotId)][bidder::price];
    // An equal price does not replace the leader, so the first to be recorded at that price stays.
    if (force || (offered && (!leading || offered.number() > leading.number()))) state->leaders.set(keyOf(lotId), info);
}

Value AscendingAuctionMod::getFirstRoleInfo(const Value& lotId) const {
    const Value leader = state->leaders[keyOf(lotId)], name = leader[bidder::nickName];
    // A leader without a price counts as none.
    if (!leader[bidder::price]) return {};
    return {{"NickName", name ? getServerName(leader[bidder::serverId], name) : ""}, {"Money", leader[bidder::price]},
        {"SmallHead", leader[bidder::smallHead]}, {"RoleGuid", leader[bidder::roleId]}};
}

std::int64_t AscendingAuctionMod::getCurrentNormalAuctionPrice(const Value& lotRow) const {
    // Until someone leads, the price is the row's MinPrice.
    return state->leaders[keyOf(lotRow["LotId"])][bidder::price].integer(lotRow["MinPrice"].integer());
}

std::int64_t AscendingAuctionMod::getSelfBidPriceByLotId(const Value& orderId, const Value& lotId) const {
    return ownRecord("AuctionIncreaseDict")[orderId.text()][lotId.text()].integer();
}

void AscendingAuctionMod::takeBid(const Value& orderId, const Value& lotId, const Value& told) {
    if (!isSameId(orderId, state->order["OrderId"])) return;
    setFirstRoleInfo(told["FirstRoleInfo"], false, lotId);
    setNormalAuctionDelayTimeByLotId(lotId, told["LotDelayTime"]);
}

bool AscendingAuctionMod::setVipSeatData(const Value& seat, bool force) {
    if (!seat["SeatId"]) return false;
    const Value held = getVipSeatDataBySeatId(seat["SeatId"]);
    if (!held) store().make("SeatList").push(seat);
    else if (force || seat["Gold"].number() >= held["Gold"].number()) held.merge(seat);
    else return false;
    return true;
}

bool AscendingAuctionMod::setVipSeatDataList(const Value& seats, bool reset) {
    if (reset) store().set("SeatList", Value::table());
    bool hasChanged = reset;
    // The seat is set before the results are combined, so a change found early does not stop later
    // seats from being taken. A reset alone already counts as a change.
    for (const Value& seat : seats.items()) hasChanged |= setVipSeatData(seat);
    return hasChanged;
}

Value AscendingAuctionMod::getVipSeatDataBySeatId(const Value& seatId) const {
    return findById(state->order["SeatList"], "SeatId", seatId);
}

Value AscendingAuctionMod::getSelfVipSeatId() const {
    return findById(state->order["SeatList"], "RoleGuid", roleMod().getRid())["SeatId"];
}

void AscendingAuctionMod::requestNormalAuctionViewData(Reply done, Viewing how) {
    send(21761, {{"IsPush", how.isPush}}, [this, how, done](const Value& reply) {
        // If takeView declines the reply, nothing is stored and the callback is not run.
        if (!takeView(reply, how.withRanks, reply["LotList"].size() > 0)) return;
        // A different order drops everything held, including leaders and extension counts.
        if (reply["OrderId"] && !isSameId(reply["OrderId"], state->order["OrderId"])) *state = {};
        // Has to run before the merge below, while the store still names the previous item, whose
        // leader is dropped here.
        if (reply["LotId"] && !isSameId(reply["LotId"], store()["LotId"]))
            state->leaders.set(store()["LotId"].text(), {});
        store().merge(picked(reply, {"LotList", "OrderId", "LotId", "SuccessLotCount"}));
        setVipSeatDataList(reply["SeatList"]);
        // Given without a lot id, so it relies on the LotId merged just above.
        setFirstRoleInfo(reply["FirstRoleInfo"]);
        // A view from before a newer bid may not take back the time that the bid has won.
        const bool mayLower = !traffic().isOvertaken() || !state->order["DelayTimeList"][store()["LotId"].text()];
        // If no count is held yet the call is forced too, because an unforced one would not create
        // it.
        setNormalAuctionDelayTimeByLotId(store()["LotId"], reply["LotDelayTime"], mayLower);
        done(reply);
    });
}

void AscendingAuctionMod::requestNormalAuctionBid(const Bid& bid, Reply done, Reply failed) {
    const Value fields{{"OrderId", state->order["OrderId"]}, {"BidType", bid.bidType}, {"LotId", bid.lotId},
        {"TradeMoney", bid.tradeMoney}};
    const auto placed = [this, done](const Value& reply, const Value& sent) {
        takeRole(reply);
        // Uses the ids that were sent, since the view may have moved to another order before the
        // reply came.
        takeBid(sent["OrderId"], sent["LotId"], reply);
        done(reply);
    };
    send(21763, fields, placed, failed);
}

void AscendingAuctionMod::requestEntranceVipSeat(const Value& seatId, std::int64_t gold, Reply done) {
    const Value fields{{"OrderId", state->order["OrderId"]}, {"SeatId", seatId}, {"Gold", gold}};
    send(21762, fields, [this, done](const Value& reply, const Value& sent) {
        takeLeft(reply["RemainItemList"]);
        takeRole(reply);
        // Items and role data are taken in any case, but seats only if the order is still the one
        // asked about.
        if (sent["OrderId"] == state->order["OrderId"]) setVipSeatDataList(reply["SeatList"]);
        done(reply);
    });
}

void AscendingAuctionMod::requestNormalAuctionSendMsg(const Value& phraseId, Reply done) {
    send(21764, {{"OrderId", state->order["OrderId"]}, {"MsgId", phraseId}}, done);
}
