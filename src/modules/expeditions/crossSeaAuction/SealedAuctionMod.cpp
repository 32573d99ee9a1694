/*
 * Holds the viewed sealed lots and sends bids on them, while the player's own bids are read from
 * the role record of the auction house, by order and lot. A reply is stored before the caller's
 * callback runs, so both sources are up to date by then.
 */
#include "modules/expeditions/crossSeaAuction/SealedAuctionMod.h"

using namespace crossSeaAuction;

Value SealedAuctionMod::lots() const {
    const Value listed = joined({(*store)["SealList"].copy()});
    sortBy(listed, [](const Value& lot) { return lot["LotId"].integer(); });
    return listed;
}

std::int64_t SealedAuctionMod::getSelfBidUnknownLotPrice(const Value& lotId, const Value& orderId) const {
    return ownRecord("AuctionSealDict")[orRunning(orderId).text()][lotId.text()].integer();
}

Value SealedAuctionMod::getSelfBidUnknownLotList(const Value& orderId) const {
    const Value bids = Value::table();
    // The record is keyed by the lot's id as text, so the id is turned back into a number for the
    // list.
    for (const auto& [lotId, price] : ownRecord("AuctionSealDict")[orRunning(orderId).text()].fields())
        bids.push({{"LotId", lotId.integer()}, {"Price", price}});
    return bids;
}

void SealedAuctionMod::requestUnknownAuctionViewData(
    Reply done, Reply failed, const Value& orderId, const Value& lotId, Viewing how) {
    const auto viewed = [this, how, done](const Value& reply) {
        const Value shown = reply["SealInfo"];
        // A zero id in `SealInfo` counts as nothing on sale, just like an empty list; then nothing
        // is stored and `done` does not run.
        const bool hasItems =
            shown["OrderId"].integer() != 0 && shown["LotId"].integer() != 0 && reply["SealList"].size() > 0;
        if (!takeView(reply, how.withRanks, hasItems)) return;
        reply.set("OrderId", shown["OrderId"]);
        setUnknownAuctionData(picked(reply, {"SealList", "SealInfo", "OrderId"}));
        done(reply);
    };
    sendFailingFirst(21765, {{"OrderId", orderId}, {"LotId", lotId}, {"IsPush", how.isPush}}, viewed, failed);
}

void SealedAuctionMod::requestUnknownAuctionBid(const Bid& bid, Reply done, Reply failed) {
    const auto placed = [this, done](const Value& reply) {
        takeRole(reply);
        // A bid renews the lot on view and leaves the list as it was.
        setUnknownAuctionData(picked(reply, {"SealInfo"}));
        done(reply);
    };
    sendFailingFirst(
        21766, {{"OrderId", bid.orderId}, {"LotId", bid.lotId}, {"TradeMoney", bid.tradeMoney}}, placed, failed);
}
