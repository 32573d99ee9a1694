/*
 * Holds the stock of the falling-price auction, computes an item's price for a moment from its
 * table row, and sends purchases. Stock told by views and by purchases passes through one merge,
 * so a reply that comes late cannot raise a count again.
 */
#include "modules/expeditions/crossSeaAuction/DescendingAuctionMod.h"

#include "modules/player/item/ItemMod.h"
#include "modules/session/data/DataMod.h"
#include "modules/timed/lateReplies.h"

#include <algorithm>
#include <cmath>

using namespace crossSeaAuction;

namespace {
// A purchase that did not go through yields no award, by the same test that the bid's own callback
// uses.
const AwardFields ofPurchases({21768},
    [](const Value& reply) { return DescendingAuctionMod::wasNotBought(reply) ? Value() : reply["AwardList"]; });
}

// The sort works on a copy and leaves the store's order alone. Equal counts go by `LotId`.
Value DescendingAuctionMod::lots() const {
    const Value listed = joined({(*store)["ReduceList"].copy()});
    sortBy(listed, [](const Value& lot) { return std::pair(lot["LeftNum"].integer(), lot["LotId"].integer()); });
    return listed;
}

// What is sold does not come back, so of two counts the lower one is the newer.
void DescendingAuctionMod::takeStock(const Value& told) {
    for (const Value& lot : told["ReduceList"].items()) {
        const Value held = findRecord((*store)["ReduceList"], {{"OrderId", lot["OrderId"]}, {"LotId", lot["LotId"]}});
        // The lower count is written into the told list itself, because that list then replaces
        // the held one: held 4 and told 6 gives 4, told 3 stays 3.
        if (held && held["LeftNum"].integer() < lot["LeftNum"].integer()) lot.merge(picked(held, {"LeftNum"}));
    }
    CrossSeaAuctionMod::fill(*store, picked(told, {"ReduceList"}));
}

// With `MaxPrice` 800, `ReducePrice` 0.5, `ReduceTime` 60 and `MinPrice` 150, 150 seconds make two
// full steps and a price of 200; after 200 seconds the third step gives 100, which is lifted to
// 150. Time past the end does not count, so the last price stands.
std::optional<std::int64_t> DescendingAuctionMod::getDepreciateItemPriceByTime(
    const Value& itemCfg, const Value& timeSec, std::optional<std::int64_t> time) {
    if (!itemCfg) return std::nullopt;
    const std::int64_t elapsed =
        std::min(time.value_or(dataMod().getNowTime()), timeSec[2].integer()) - timeSec[1].integer();
    if (elapsed <= 0) return itemCfg["MaxPrice"].integer();
    // A row without a step time makes no steps, which also avoids a division by zero.
    const std::int64_t each = itemCfg["ReduceTime"].integer(), steps = each > 0 ? elapsed / each : 0;
    const double price = itemCfg["MaxPrice"].number() * std::pow(itemCfg["ReducePrice"].number(1), double(steps));
    return std::max(itemCfg["MinPrice"].integer(), saturated(std::ceil(price)));
}

// Steps of 60 seconds from 1000 give 30 at 1150, and a full 60 at 1120, exactly on a step.
std::int64_t DescendingAuctionMod::getNextReduceSec(
    std::int64_t start, std::optional<std::int64_t> time, const Value& itemCfg) {
    const std::int64_t elapsed = time.value_or(dataMod().getNowTime()) - start, each = itemCfg["ReduceTime"].integer();
    if (elapsed < 0) return -elapsed;
    return each > 0 ? each - elapsed % each : 0;
}

std::int64_t DescendingAuctionMod::getSelfDepreciateItemByNum(const Value& orderId, const Value& lotId) const {
    double bought = 0;
    for (const Value& count : ownRecord("AuctionReduceDict")[orRunning(orderId).text()][lotId.text()].items())
        bought += count.number();
    return saturated(bought);
}

void DescendingAuctionMod::requestDepreciateAuctionViewData(Reply done) {
    send(21767, {}, [this, done](const Value& reply) {
        // Without items `done` does not run, though the results in the reply have been taken.
        if (!takeView(reply, false, reply["ReduceList"].size() > 0)) return;
        reply.set("OrderId", reply["ReduceList"][1]["OrderId"]);
        takeStock(reply);
        done(reply);
    });
}

void DescendingAuctionMod::requestDepreciateAuctionBid(const Bid& bid, Reply done, Reply failed) {
    const auto answered = [this, done](const Value& reply) {
        if (!wasNotBought(reply)) {
            takeRole(reply);
            takeStock(reply);
            itemMod().saveAwardList(reply["AwardList"], itemsId());
        }
        done(reply);
    };
    const Value fields{{"OrderId", orRunning(bid.orderId)}, {"LotId", bid.lotId}, {"TradeMoney", bid.tradeMoney},
        {"LotNum", bid.lotNum}};
    sendFailingFirst(21768, fields, answered, failed);
}
