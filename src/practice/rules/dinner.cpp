// A guest's seat at a banquet, and the shop in which banquet points are spent.
#include "enum/ITEMTYPE.h"
#include "practice/PracticeRule.h"
#include "practice/consorts.h"
#include "practice/fixedReply.h"
#include "value/lists.h"

namespace {
// Seats a guest at a banquet for a price, counts the points that this and calls on palaces bring,
// and spends them on goods or on gifts to consorts. The rules meet in the stored Banquets block:
// DinnerPoint rises in sitDown and callOn and falls in paidGoods, through which both shop rules
// go. A Value serves as a handle, so a change made through a const one still reaches the stored
// state. Checks stand before payment, so that a refused request costs nothing.
Value banquets(const Court& court) { return court.block("Banquets"); }

Value invitations(const Court& court) {
    return findRecord(court.tables()["ConfigEnvSet"], {{"EnvKey", "DinnerHavingNums"}})["EnvValue"];
}

Value sitDown(Court& court, const Value& fields) {
    const Value seats = banquets(court)["Rooms"][fields["DinnerId"]], player = banquets(court)["Player"];
    const Value way = findRecord(court.tables()["TcDinnerAttend"], {{"HavingDinnerType", fields["HavingDinnerWay"]}});
    if (!seats || !way) return Court::refusal("This banquet is over.");
    // The count must still be below the table's number: if that is 3, a guest with two banquets
    // behind him may sit down, and one with three is refused.
    if (player["HavingDinnerNum"].integer() >= invitations(court).integer())
        return Court::refusal("You have no invitation left today.");
    if (findRecord(seats, {{"Seat", fields["Seat"]}})) return Court::refusal("Somebody has taken this seat.");
    const Value cost = way["Cost"];
    // Paying is the last step that can fail. The count, the points and the seat change after it,
    // so none of them moves when the price cannot be met.
    const auto left = court.take(cost[1], cost[2], cost[3].integer());
    if (!left) return Court::refusal("You don't have enough for this.");
    player.add("HavingDinnerNum", 1);
    player.add("DinnerPoint", way["DinnerScore"]);
    const Value guest = picked(court.block("TbRole"), {"RoleGuid", "NickName", "SmallHeadId"});
    guest.merge({{"Seat", fields["Seat"]}, {"DinnerScore", way["DinnerScore"]}});
    seats.push(guest);
    // Awards are handed out before the silver is counted, so the total has both the price and any
    // silver won in it.
    const Value awards = court.give(way["AwardList"]),
                silver{{"ItemType", ITEMTYPE::SILVER}, {"ItemId", 0}, {"Count", court.count(ITEMTYPE::SILVER, 0)}};
    const Value totals = Value::list({Value{{"GameGold", court.count(ITEMTYPE::GAME_GOLD, 0)}}, silver});
    if (cost[1] == ITEMTYPE::SPECIAL_ITEM) totals.push({{"ItemType", cost[1]}, {"ItemId", cost[2]}, {"Count", *left}});
    return {{"HavingDinnerInfo", seats}, {"HavingDinnerNum", player["HavingDinnerNum"]}, {"AwardList", awards},
        {"ItemLeft", totals}};
}
const PracticeRule attend[] = {{15105, sitDown}, {15152, sitDown}, {15130, sitDown}, {15153, sitDown}};

// The player's calls on the palaces of this banquet's host.
Value callsAt(const Court& court, const Value& dinnerId) {
    const Value made = tableOr(banquets(court)["MyCalls"][dinnerId]);
    std::int64_t points = 0;
    // Summed anew from the list on each request, so the score cannot drift from the calls: two
    // calls of 50 give 100, and no calls give 0.
    for (const Value& call : made.items()) points += call["VisitAddPoint"].integer();
    return {{"VisitRoleInfo", banquets(court)["Calls"]}, {"MyVisitInfoList", made}, {"VisitAddScore", points}};
}

const PracticeRule tellOfCalls(
    15141, [](Court& court, const Value& fields) { return callsAt(court, fields["DinnerId"]); });

// What the calls have added belongs to the banquet's score.
template <int action> Value lookIn(Court& court, const Value& fields) {
    const Value reply = fixedReplies::booked(court, action, fields), id = reply["DinnerInfo"]["DinnerId"];
    // The banquet that the reply has found goes before the one asked for. A reply without
    // DinnerInfo goes out as booked, with no calls added.
    if (reply["DinnerInfo"]) reply.merge(callsAt(court, id ? id : fields["DinnerId"]));
    return reply;
}
const PracticeRule lookAtOne(15103, lookIn<15103>), find(15104, lookIn<15104>), findAnywhere(15157, lookIn<15157>);

const PracticeRule callOn(15140, [](Court& court, const Value& fields) {
    constexpr int points = 50;
    const Value reply = fixedReplies::booked(court, 15140, fields), dinnerId = fields["DinnerId"];
    if (reply["Stat"].integer() != 0) return reply;
    // The 50 points go to two places: DinnerPoint, which can be spent, and the record of the call,
    // from which callsAt sums the score. Spending the one leaves the other as it is.
    banquets(court)["Player"].add("DinnerPoint", points);
    banquets(court)
        .make("MyCalls")
        .make(dinnerId.text())
        .push({{"PalaceId", fields["PalaceId"]}, {"VisitAddPoint", points}});
    return callsAt(court, dinnerId);
});

// What is on sale at this place now, paid in points; none if it cannot be had.
Value paidGoods(const Court& court, const Value& place) {
    const Value goods = banquets(court)["Goods"][place], player = banquets(court)["Player"];
    const Value row =
        findRecord(court.tables()["TcDinnerPointExchange"], {{"ItemType", goods[1]}, {"ItemId", goods[2]}});
    // All conditions are tested before anything is taken. With two pieces left, 100 points and a
    // price of 30, one piece and 70 points remain; with 29 points neither changes.
    if (!row || goods[3].integer() < 1 || player["DinnerPoint"].integer() < row["Point"].integer()) return {};
    goods.add(3, -1);
    player.add("DinnerPoint", -row["Point"].integer());
    return row;
}

Value afterPurchase(const Court& court) {
    return {{"PointLeft", banquets(court)["Player"]["DinnerPoint"]}, {"ItemLeft", banquets(court)["Goods"]}};
}

const PracticeRule buy(15109, [](Court& court, const Value& fields) {
    const Value row = paidGoods(court, fields["ItemIndex"]);
    if (!row) return Court::refusal("You cannot buy this now.");
    const Value reply = afterPurchase(court);
    reply.set("AwardList", court.give(Value::list({Value::list({row["ItemType"], row["ItemId"], 1})})));
    return reply;
});

// Whoever has been given enough joins the court.
Value newcomer(const Court& court, const Value& consort) {
    const Value id = consort["CfgId"],
                needed = findRecord(court.tables()["TcConcubine"], {{"Id", id}})["FavorabilityMax"];
    // Favorability may go on rising past the maximum, so the search in TbConcubine is what keeps a
    // consort from being admitted again with each later gift.
    if (!needed || consort["Favorability"].integer() < needed.integer() ||
        findRecord(court.block("TbConcubine"), {{"CfgId", id}}))
        return {};
    const Value award = court.fixedReply(15802)["Award"];    // as if she had been recruited
    practiceConsorts::admit(court, award["Extra"]);
    return Value::list({award});
}

const PracticeRule giveToConsort(15121, [](Court& court, const Value& fields) {
    const Value who = Value::parse(fields["ExtraData"].text())["ConcubineId"],
                consort = findRecord(banquets(court)["Consorts"], {{"CfgId", who}});
    // paidGoods takes the points as soon as it is called, so the consort must be found first; a
    // gift to an unknown one costs nothing.
    const Value row = consort ? paidGoods(court, fields["ItemIndex"]) : Value();
    if (!row) return Court::refusal("You cannot buy this now.");
    // This must come before newcomer, which compares the raised value: at a maximum of 100, a gift
    // of 15 to a consort at 90 makes 105, and she joins with this same reply.
    consort.add("Favorability", row["Favorability"]);
    const Value reply = afterPurchase(court);
    reply.merge({{"ConcubineInfoList", banquets(court)["Consorts"]}, {"AwardList", newcomer(court, consort)}});
    return reply;
});
}
