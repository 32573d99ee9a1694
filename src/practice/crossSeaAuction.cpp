// All three auctions run all day. An ascending item comes up when the player looks, and a rival opens its bidding.
// Sealed bids all win, and are settled when he next enters the house. An open bid is paid at once: nobody outbids him.
#include "enum/ITEMTYPE.h"
#include "practice/PracticeRule.h"
#include "tools/lists.h"
#include "tools/time.h"

namespace {
// `lotRow` also finds the table by these numbers, less one, so its list of tables must keep this
// order.
constexpr int ascending = 1, sealed = 2, descending = 3;    // the orders, and their types

Value purse(const Court& court) { return court.block("TradeRoleData").make("CrossTradeRole"); }
Value hall(const Court& court) { return court.state("AuctionHall"); }
Value sealedBids(const Court& court) { return court.block("AuctionSealDict").make(sealed); }

Value lotRow(const Court& court, int order, const Value& lotId) {
    const char* tables[] = {"TcCrossTradeAuctionIncrease", "TcCrossTradeAuctionSeal", "TcCrossTradeAuctionReduce"};
    return findById(court.tables()[tables[order - 1]], "LotId", lotId);
}

// Call this after all changes to money and bids, since the reply takes the amount in the purse as
// it is now.
Value withRole(const Court& court, const Value& reply) {
    reply.set(
        "AuctionRole", {{"TradeMoney", purse(court)["TradeMoney"]}, {"AuctionSealDict", court.block("AuctionSealDict")},
                           {"AuctionReduceDict", court.block("AuctionReduceDict")}});
    return reply;
}

// Sealed bids stay in the purse until they are settled, so they are added to the price here. With
// 1000 in the purse and sealed bids of 300 and 400, a price of 300 can be paid and 301 can't. A
// negative price is turned down, as paying it would add money.
bool canPay(const Court& court, double price) {
    if (price < 0) return false;
    for (const Value& bound : sealedBids(court).items()) price += bound.number();
    return price <= purse(court)["TradeMoney"].number();
}

Value ownId(const Court& court) { return court.block("TbRole")["RoleGuid"]; }

// The price is second and the role id fourth. `bidOpenly` and `settleAscending` read the leader by
// these places.
Value playerBidding(const Court& court, const Value& price) {
    return Value::list({court.block("TbRole")["NickName"], price, 1, ownId(court), 1});
}

// Hands the item over to the player, and adds the sale to the records and to the reply.
void settle(const Court& court, int order, const Value& lotId, const Value& winner, const Value& reply) {
    hall(court).make("Sales").push({{"OrderId", order}, {"LotId", lotId}, {"RoleInfo", winner}});
    reply.set("IsGetAward", true);
    reply.make("AuctionRankInfo").set(std::to_string(order) + "_" + lotId.text(), Value::list({winner}));
    reply.make("LotAwardList").push({{"AwardList", court.give(lotRow(court, order, lotId)["AwardList"])}});
}

bool isBiddingOver(const Court& court) { return dateToSec(hall(court)["Lot"]["EndTime"]) <= Court::now(); }

// Gives an empty table when there is no item, when its bidding still runs or when it was settled
// before. Otherwise the item goes to the player if he leads; his bid was paid when he made it.
Value settleAscending(const Court& court) {
    const Value reply = Value::table(), lot = hall(court)["Lot"];
    if (!lot || !isBiddingOver(court) || lot["IsAccount"] == 1) return reply;
    // Marked even if a rival has won, so that the item is settled just once, whichever request
    // comes first.
    lot.set("IsAccount", 1);
    if (const Value leader = hall(court)["Leader"]; leader[4] == ownId(court))
        settle(court, ascending, lot["LotId"], leader, reply);
    return reply;
}

const PracticeRule enter(21760, [](Court& court, const Value&) {
    const Value reply = Value::table();
    // No check of the purse is needed here, as `canPay` has kept the sum of these bids back from
    // other purchases.
    for (const auto& [lotId, price] : sealedBids(court).fields()) {
        purse(court).add("TradeMoney", -price.integer());
        settle(court, sealed, lotId, playerBidding(court, price), reply);
    }
    // Cleared after the loop that walks them and before `withRole`, so that the bids are neither
    // paid again nor shown as open.
    sealedBids(court).clear();
    return withRole(court, reply);
});

const PracticeRule viewAscending(21761, [](Court& court, const Value&) {
    // Must come first: a new item replaces both the old one and its leader, and with them the
    // player's win.
    const Value reply = settleAscending(court);
    if (isBiddingOver(court)) {
        const Value rows = court.tables()["TcCrossTradeAuctionIncrease"];
        // The count goes up with each new item and wraps round the table. With 3 rows, the fourth
        // item is the first row again.
        const Value row = rows[(hall(court).add("Offered", 1).integer() - 1) % rows.size() + 1];
        const Value lot{{"OrderId", ascending}, {"AuctionType", ascending}, {"LotId", row["LotId"]},
            {"StartTime", secToDate(Court::now())},
            {"EndTime", secToDate(Court::now() + row["DurationTime"].integer())}};
        // The rival leads at the lowest price, so the player's first bid must be above it.
        hall(court).merge({{"Lot", lot}, {"Leader", Value::list({"Lady Fan", row["MinPrice"], 1, 2002, 2})}});
    }
    reply.merge(
        {{"OrderId", ascending}, {"LotId", hall(court)["Lot"]["LotId"]}, {"LotList", Value::list({hall(court)["Lot"]})},
            {"FirstRoleInfo", hall(court)["Leader"]}, {"SeatList", hall(court)["Seats"]}});
    return withRole(court, reply);
});

const PracticeRule bidOpenly(21763, [](Court& court, const Value& fields) -> Value {
    const Value price = fields["TradeMoney"], leader = hall(court)["Leader"];
    if (isBiddingOver(court) || fields["LotId"] != hall(court)["Lot"]["LotId"])
        return Court::refusal("The bidding has ended.");
    if (price.integer() <= leader[2].integer()) return Court::refusal("Somebody has bid more.");
    // Who leads already pays only the difference: raising 500 to 700 costs 200. Who doesn't lead
    // pays all 700.
    const std::int64_t due = price.integer() - (leader[4] == ownId(court) ? leader[2].integer() : 0);
    if (!canPay(court, double(due))) return Court::refusal("You don't have enough for this.");
    purse(court).add("TradeMoney", -due);
    hall(court).set("Leader", playerBidding(court, price));
    return withRole(court, {{"FirstRoleInfo", hall(court)["Leader"]}});
});

// Settles a finished item without bringing up the next, which only viewing does.
const PracticeRule tellResult(
    21773, [](Court& court, const Value&) { return withRole(court, settleAscending(court)); });

const PracticeRule viewSealed(21765, [](Court& court, const Value&) {
    const Value lots = Value::table();
    for (const Value& row : court.tables()["TcCrossTradeAuctionSeal"].items())
        lots.push({{"OrderId", sealed}, {"AuctionType", sealed}, {"LotId", row["LotId"]}});
    return withRole(court, {{"SealList", lots}, {"SealInfo", lots[1]}});
});

// One bid for each lot. It is only noted here: the money leaves the purse in `enter`, and until
// then `canPay` holds it back.
const PracticeRule bidSealed(21766, [](Court& court, const Value& fields) {
    if (sealedBids(court)[fields["LotId"]]) return Court::refusal("You have bid on this already.");
    if (!canPay(court, fields["TradeMoney"].number())) return Court::refusal("You don't have enough for this.");
    sealedBids(court).set(fields["LotId"], fields["TradeMoney"]);
    return withRole(court, Value::table());
});

// Made at the first look or purchase, with 5 pieces and an hour to run. Later calls return the
// same record, so what `buy` takes off stays off.
Value stock(const Court& court) {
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
    // A double, as the product of two large numbers might not fit an integer. It is brought back
    // into range when it is paid.
    const double price = fields["TradeMoney"].number() * count;
    // Too few pieces left is answered by a BuyStat and not by a refusal, and nothing has changed
    // by then.
    if (count > stock(court)["LeftNum"].integer()) return {{"BuyStat", 1}};
    if (!canPay(court, price)) return Court::refusal("You don't have enough for this.");
    // Copied from the table before its third number, the amount, is multiplied: 20 each and 3
    // pieces give 60. Changing the row itself would raise the award of later purchases.
    const Value award = lotRow(court, descending, stock(court)["LotId"])["AwardList"][1].copy();
    award.set(3, award[3].integer() * count);
    stock(court).add("LeftNum", -count);
    // Counted by order, lot and price, so that purchases at the same price add up.
    court.block("AuctionReduceDict").make(descending).make(fields["LotId"]).add(fields["TradeMoney"], count);
    purse(court).add("TradeMoney", -saturated(price));
    hall(court).make("Sales").push({{"OrderId", descending}, {"LotId", fields["LotId"]},
        {"RoleInfo", playerBidding(court, fields["TradeMoney"])}});
    return withRole(
        court, {{"AwardList", court.give(Value::list({award}))}, {"ReduceList", Value::list({stock(court)})}});
});

const PracticeRule tellRecords(21771, [](Court& court, const Value& fields) -> Value {
    return {{"LogList", filtered(hall(court)["Sales"], {{"OrderId", fields["OrderId"]}})}};
});

const PracticeRule takeSeat(21762, [](Court& court, const Value& fields) -> Value {
    const Value seat = findById(hall(court)["Seats"], "SeatId", fields["SeatId"]), price = fields["Gold"];
    if (!seat || price.integer() <= seat["Gold"].integer()) return Court::refusal("Somebody has paid more.");
    // Seats cost gold and not trade money. It is taken before the seat changes hands, so a player
    // who can't pay leaves the seat as it was.
    const auto left = court.take(ITEMTYPE::GAME_GOLD, 0, price.integer());
    if (!left) return Court::refusal("You don't have enough for this.");
    seat.merge({{"Gold", price}, {"RoleGuid", ownId(court)}, {"NickName", court.block("TbRole")["NickName"]}});
    return {{"SeatList", Value::list({seat})}, {"RemainItemList", Value::list({Value{{"GameGold", *left}}})}};
});

// Built from the finished sales, so a bid that still leads or is sealed doesn't show here.
const PracticeRule tellBids(21772, [](Court& court, const Value& fields) -> Value {
    const Value bids = Value::table(), sales = hall(court)["Sales"];
    for (const Value& sale : filtered(sales, {{"OrderId", fields["OrderId"]}, {"LotId", fields["LotId"]}}).items())
        bids.push(sale["RoleInfo"]);
    return {{"BidList", bids}};
});
}
