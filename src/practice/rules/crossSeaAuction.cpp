// All three auctions run all day. An ascending item comes up when the player looks. Sealed bids are settled when he next
// enters the house. In both a rival bids as well, and pays more for some items than for others.
#include "enum/ITEMTYPE.h"
#include "practice/PracticeRule.h"
#include "practice/day.h"
#include "tools/lists.h"
#include "tools/time.h"

namespace {
// However soon the trading ends, the house keeps its hours.
const PracticeHourglass hours([](const Court& court) {
    // The hours are set to the whole of the current day, from 00:00:00 to 23:59:59. A player
    // without a running sea trade is left as he is.
    const std::int64_t now = Court::now();
    if (const Value sea = court.account()["TradeSea"]["CrossTradeActivity"])
        sea.set("AuctionOpenTime", Value::list({secToDate(now, "00:00:00"), secToDate(now, "23:59:59")}));
});

// These numbers serve as OrderId, as AuctionType and, less one, as the index of the table in
// lotRow, so all three uses have to change together.
constexpr int ascending = 1, sealed = 2, descending = 3;    // the orders, and their types

Value purse(const Court& court) { return court.block("TradeRoleData").make("CrossTradeRole"); }
Value hall(const Court& court) { return court.state("AuctionHall"); }
// Open bids, from LotId to price. The money for them stays in the purse until enter settles them,
// which is why canPay has to count them.
Value sealedBids(const Court& court) { return court.block("AuctionSealDict").make(sealed); }

Value lotRow(const Court& court, int order, const Value& lotId) {
    // The tables stand in the order of the auction types, from 1 to 3.
    const char* tables[] = {"TcCrossTradeAuctionIncrease", "TcCrossTradeAuctionSeal", "TcCrossTradeAuctionReduce"};
    return findById(court.tables()[tables[order - 1]], "LotId", lotId);
}

// Reads the purse and the bids as they are at this moment, so rules call it last, after all
// payments.
Value withRole(const Court& court, const Value& reply) {
    reply.set(
        "AuctionRole", {{"TradeMoney", purse(court)["TradeMoney"]}, {"AuctionSealDict", court.block("AuctionSealDict")},
                           {"AuctionReduceDict", court.block("AuctionReduceDict")}});
    return reply;
}

bool canPay(const Court& court, double price) {
    if (price < 0) return false;
    // Sealed bids that are not settled yet count as spent. With 1000 in the purse and bids of 300
    // and 500, a price of 200 passes and 201 does not. Otherwise the player could promise the same
    // money twice.
    for (const Value& bound : sealedBids(court).items()) price += bound.number();
    return price <= purse(court)["TradeMoney"].number();
}

Value ownId(const Court& court) { return court.block("TbRole")["RoleGuid"]; }

// The price at place 2 and the bidder's id at place 4 are read by bidOpenly and settle.
// rivalBidding has to keep the same layout.
Value playerBidding(const Court& court, const Value& price) {
    return Value::list({court.block("TbRole")["NickName"], price, 1, ownId(court), 1});
}

Value rivalBidding(const Value& price) { return Value::list({"Lady Fan", price, 1, 2133, 2}); }

// What the rival would pay for the item, of those that this auction has offered so far.
std::int64_t rivalsLimit(const Court& court, int order, const Value& lotId, std::int64_t offered) {
    // The percentages go round with the number of items offered: at a MinPrice of 200, an offered
    // of 3 gives 180 % and so 360, and 5 starts again at 100 %. None is below 100, so her limit is
    // not under the minimum price.
    constexpr int percents[] = {100, 150, 120, 180, 135};
    return lotRow(court, order, lotId)["MinPrice"].integer() * percents[offered % std::ssize(percents)] / 100;
}

// Of the item on show, or of a sale: the highest is the last.
Value highest(const Value& bids) { return bids[bids.length()]; }

// Adds the sale to the records and to the reply, and hands over what the player has won.
void settle(const Court& court, int order, const Value& lotId, const Value& bids, const Value& reply) {
    // The bids must come in rising order, since the last one is taken for the winner. Money is not
    // touched here; the callers charge the player themselves.
    const Value winner = highest(bids);
    hall(court).make("Sales").push({{"OrderId", order}, {"LotId", lotId}, {"RoleInfo", winner}, {"Bids", bids}});
    reply.set("IsGetAward", true);
    // The key joins auction and item, such as 2_7 for item 7 of the sealed auction, so that
    // several results fit into one reply.
    reply.make("AuctionRankInfo").set(std::to_string(order) + "_" + lotId.text(), Value::list({winner}));
    if (winner[4] == ownId(court))
        reply.make("LotAwardList").push({{"AwardList", court.give(lotRow(court, order, lotId)["AwardList"])}});
}

bool isBiddingOver(const Court& court) { return dateToSec(hall(court)["Lot"]["EndTime"]) <= Court::now(); }

Value settleAscending(const Court& court) {
    const Value reply = Value::table(), lot = hall(court)["Lot"];
    // Both viewAscending and tellResult come through here, so IsAccount makes sure that an item is
    // settled and handed over only once.
    if (!lot || !isBiddingOver(court) || lot["IsAccount"] == 1) return reply;
    lot.set("IsAccount", 1);
    // The list starts with the rival's opening bid. If that is still the only one, the player has
    // not bid and no sale is recorded.
    if (const Value bids = hall(court)["Bids"]; bids.size() > 1) settle(court, ascending, lot["LotId"], bids, reply);
    return reply;
}

const PracticeRule enter(21760, [](Court& court, const Value&) {
    const Value reply = Value::table();
    for (const auto& [lotId, price] : sealedBids(court).fields()) {
        // Counted anew for each bid, because settle adds a sale every time. The rival's percentage
        // therefore moves on from one item to the next.
        const std::int64_t rivals =
            rivalsLimit(court, sealed, lotId, filtered(hall(court)["Sales"], {{"OrderId", sealed}}).size());
        const Value own = playerBidding(court, price), rival = rivalBidding(rivals);
        // At equal bids the player wins.
        const bool isWon = price.integer() >= rivals;
        // Only a bid that has won is paid, and at the player's own price. A lost one merely stops
        // binding his money.
        if (isWon) purse(court).add("TradeMoney", -price.integer());
        // The winner is put last, where settle looks for him.
        settle(court, sealed, lotId, isWon ? Value::list({rival, own}) : Value::list({own, rival}), reply);
    }
    // Only after the loop, which is still reading them. Once cleared, the bids are not settled
    // again and no longer weigh on canPay.
    sealedBids(court).clear();
    return withRole(court, reply);
});

const PracticeRule viewAscending(21761, [](Court& court, const Value&) {
    // The old item has to be settled before a new one replaces it and its bids below, or the sale
    // would be lost.
    const Value reply = settleAscending(court);
    if (isBiddingOver(court)) {
        const Value rows = court.tables()["TcCrossTradeAuctionIncrease"];
        // Offered counts from 1 and goes round the table: with 3 rows, the fourth item is (4 - 1)
        // % 3 + 1 = 1, the first row again.
        const Value row = rows[(hall(court).add("Offered", 1).integer() - 1) % rows.size() + 1];
        const Value lot{{"OrderId", ascending}, {"AuctionType", ascending}, {"LotId", row["LotId"]},
            {"StartTime", secToDate(Court::now())},
            {"EndTime", secToDate(Court::now() + row["DurationTime"].integer())}};
        // The rival opens at the minimum price, so there is a leader from the start and the player
        // has to bid more than that.
        hall(court).merge({{"Lot", lot}, {"Bids", Value::list({rivalBidding(row["MinPrice"])})}});
    }
    reply.merge(
        {{"OrderId", ascending}, {"LotId", hall(court)["Lot"]["LotId"]}, {"LotList", Value::list({hall(court)["Lot"]})},
            {"FirstRoleInfo", highest(hall(court)["Bids"])}, {"SeatList", hall(court)["Seats"]}});
    return withRole(court, reply);
});

// The rival's higher bid, which the player hears of a little later, but before the bidding ends. None above her limit.
Value outbid(const Court& court, std::int64_t price) {
    constexpr int stepsInPrice = 20, longestWait = 3000;
    const Value lot = hall(court)["Lot"];
    // Offered already includes the item on show, while rivalsLimit wants the number offered before
    // it, hence the 1 taken off.
    const std::int64_t limit = rivalsLimit(court, ascending, lot["LotId"], hall(court)["Offered"].integer() - 1),
                       left = dateToSec(lot["EndTime"]) - Court::now();
    // An empty result tells bidOpenly that the player's bid stands and has to be paid.
    if (price >= limit) return {};
    // She goes a twentieth higher and 1 more, but not past her limit: a bid of 200 is answered
    // with 200 + 10 + 1 = 211. The 1 makes sure that even a small price is topped.
    const Value bid = rivalBidding(std::min(limit, price + price / stepsInPrice + 1));
    // The wait is half of the time left, at most 3000 milliseconds: with 4 seconds to go it is
    // 2000, with 10 it is 3000.
    court.push(21763, {{"OrderId", ascending}, {"LotId", lot["LotId"]}, {"FirstRoleInfo", bid}},
        std::min<double>(longestWait, 500. * double(left)));
    return bid;
}

// The leading bid is paid at once.
const PracticeRule bidOpenly(21763, [](Court& court, const Value& fields) -> Value {
    const Value price = fields["TradeMoney"], leader = highest(hall(court)["Bids"]);
    // The item is compared as well, so that a late bid for the previous one does not count for its
    // successor.
    if (isBiddingOver(court) || fields["LotId"] != hall(court)["Lot"]["LotId"])
        return Court::refusal("The bidding has ended.");
    if (price.integer() <= leader[2].integer()) return Court::refusal("Somebody has bid more.");
    // A leading bid has been paid already, so raising it costs only the difference: from 300 to
    // 350 that is 50.
    const std::int64_t due = price.integer() - (leader[4] == ownId(court) ? leader[2].integer() : 0);
    if (!canPay(court, double(due))) return Court::refusal("You don't have enough for this.");
    const Value bid = playerBidding(court, price), higher = outbid(court, price.integer());
    // A bid that is topped at once costs nothing. No refund is ever due either: the player leads
    // only with a bid that has reached her limit, and any higher one reaches it too.
    if (!higher) purse(court).add("TradeMoney", -due);
    // The player's bid goes in before the rival's answer, so that the last entry stays the
    // highest. His reply names only his own bid; hers arrives through the push in outbid.
    hall(court)["Bids"].push(bid);
    if (higher) hall(court)["Bids"].push(higher);
    return withRole(court, {{"FirstRoleInfo", bid}});
});

const PracticeRule tellResult(
    21773, [](Court& court, const Value&) { return withRole(court, settleAscending(court)); });

const PracticeRule viewSealed(21765, [](Court& court, const Value&) {
    const Value lots = Value::table();
    for (const Value& row : court.tables()["TcCrossTradeAuctionSeal"].items())
        lots.push({{"OrderId", sealed}, {"AuctionType", sealed}, {"LotId", row["LotId"]}});
    return withRole(court, {{"SealList", lots}, {"SealInfo", lots[1]}});
});

const PracticeRule bidSealed(21766, [](Court& court, const Value& fields) {
    // One sealed bid for each item; it cannot be raised or taken back before enter has settled it.
    if (sealedBids(court)[fields["LotId"]]) return Court::refusal("You have bid on this already.");
    if (!canPay(court, fields["TradeMoney"].number())) return Court::refusal("You don't have enough for this.");
    // The bid is only noted here. It counts in canPay from now on, but leaves the purse in enter,
    // and only if it wins.
    sealedBids(court).set(fields["LotId"], fields["TradeMoney"]);
    return withRole(court, Value::table());
});

Value stock(const Court& court) {
    // Made at the first look and then kept, so that the pieces sold in buy stay sold when the
    // player looks again.
    if (!hall(court)["Stock"])
        hall(court).set("Stock", {{"OrderId", descending}, {"AuctionType", descending}, {"LotId", 1}, {"LeftNum", 5},
                                     {"StartTime", secToDate(Court::now())}, {"EndTime", Court::timeOf("now+3600")}});
    return hall(court)["Stock"];
}

const PracticeRule viewDescending(21767, [](Court& court, const Value&) {
    return withRole(court, {{"ReduceList", Value::list({stock(court)})}});
});

const PracticeRule buy(21768, [](Court& court, const Value& fields) -> Value {
    const int count = fields["LotNum"].within(1, 9999);
    // Reckoned as a double, so that a high price times up to 9999 pieces does not overflow before
    // canPay has judged it.
    const double price = fields["TradeMoney"].number() * count;
    // Asking for more than is left is answered with a BuyStat of 1 instead of a refusal, and
    // nothing is sold, not even the remaining pieces.
    if (count > stock(court)["LeftNum"].integer()) return {{"BuyStat", 1}};
    if (!canPay(court, price)) return Court::refusal("You don't have enough for this.");
    // A copy, since the count is multiplied next and the table's row must keep the award for one
    // piece.
    const Value award = lotRow(court, descending, stock(court)["LotId"])["AwardList"][1].copy();
    award.set(3, award[3].integer() * count);
    stock(court).add("LeftNum", -count);
    // Counts pieces by item and by price, so purchases of the same item at different prices are
    // kept apart.
    court.block("AuctionReduceDict").make(descending).make(fields["LotId"]).add(fields["TradeMoney"], count);
    purse(court).add("TradeMoney", -saturated(price));
    const Value paid = playerBidding(court, fields["TradeMoney"]);
    // The sale is recorded here and not through settle, which would hand over the row's award for
    // a single piece.
    hall(court).make("Sales").push(
        {{"OrderId", descending}, {"LotId", fields["LotId"]}, {"RoleInfo", paid}, {"Bids", Value::list({paid})}});
    return withRole(
        court, {{"AwardList", court.give(Value::list({award}))}, {"ReduceList", Value::list({stock(court)})}});
});

const PracticeRule tellRecords(21771, [](Court& court, const Value& fields) -> Value {
    return {{"LogList", filtered(hall(court)["Sales"], {{"OrderId", fields["OrderId"]}})}};
});

const PracticeRule takeSeat(21762, [](Court& court, const Value& fields) -> Value {
    const Value seat = findById(hall(court)["Seats"], "SeatId", fields["SeatId"]), price = fields["Gold"];
    // A seat goes only to someone who pays more than its present holder did; the same amount is
    // not enough. A seat that does not exist gets the same answer.
    if (!seat || price.integer() <= seat["Gold"].integer()) return Court::refusal("Somebody has paid more.");
    // The full price is due, not the difference to what the seat cost before. The seat changes
    // hands only after this has succeeded.
    const auto left = court.take(ITEMTYPE::GAME_GOLD, 0, price.integer());
    if (!left) return Court::refusal("You don't have enough for this.");
    seat.merge({{"Gold", price}, {"RoleGuid", ownId(court)}, {"NickName", court.block("TbRole")["NickName"]}});
    return {{"SeatList", Value::list({seat})}, {"RemainItemList", Value::list({Value{{"GameGold", *left}}})}};
});

const PracticeRule tellBids(21772, [](Court& court, const Value& fields) -> Value {
    const Value told = Value::table(), sales = hall(court)["Sales"];
    // The bids are stored in rising order and read from the end, so each sale is told with its
    // winning bid first.
    for (const Value& sale : filtered(sales, {{"OrderId", fields["OrderId"]}, {"LotId", fields["LotId"]}}).items())
        for (int bid = sale["Bids"].length(); bid > 0; bid--) told.push(sale["Bids"][bid]);
    return {{"BidList", told}};
});
}
