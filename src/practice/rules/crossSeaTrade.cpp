// Every stronghold falls with three stars. On a voyage each port keeps its market, and the next voyage finds another there.
#include "enum/ITEMTYPE.h"
#include "enum/SEA_TRADE.h"
#include "modules/expeditions/crossSeaTrade/tables.h"
#include "practice/PracticeRule.h"
#include "practice/Till.h"
#include "practice/standings.h"
#include "tools/lists.h"
#include "tools/time.h"

#include <algorithm>
#include <cmath>

namespace {
// Lists and records are shared handles here, so a change made through what this returns is a
// change to the player's block itself. Rules call it afresh instead of keeping a copy.
Value own(const Court& court) { return court.block("TradeRoleData"); }
Value cityOf(const Court& court, const Value& id) { return findById(court.block("TradeCities"), "CityId", id); }
// The row of a game table whose key column holds this id. Lists in these tables count from 1, as
// do the other lists read below.
Value rowOf(const Court& court, const char* table, const char* key, const Value& id) {
    return findById(court.tables()[table], key, id);
}

// An award reads as type, id, count. Trade coins are kept in the player's trade block and not
// among the items, so they are added there; the others go through the court one by one. The same
// awards come back for the caller's reply.
Value give(const Court& court, const Value& awards) {
    for (const Value& award : awards.items())
        if (award[1] == ITEMTYPE::SEA_TRADE_HANG_COIN) own(court).add("TradeGold", award[3]);
        else court.give(Value::list({award}));
    return awards;
}

// Works the city's rate out anew, and the total with it.
Value rate(const Court& court, const Value& city) {
    constexpr int baseRate = 1000, ministersToDouble = 4;
    const std::int64_t base = rowOf(court, "TcTradeCityLv", "Lv", city["Lv"])["GameGold"].integer();
    // A city whose strongholds have not all fallen yields nothing. The product is taken before the
    // division, so that single ministers count: with a base of 100, three of them give 100 + 300 /
    // 4 = 175, and four give 200.
    const std::int64_t yield =
        city["CityStatus"] == 2 ? base + base * city["MinisterIdList"].size() / ministersToDouble : 0;
    const Value record{{"CityId", city["CityId"]}, {"CitySpeedSum", yield}}, rates = own(court).make("CitySpeedList");
    putRecord(rates, "CityId", record);
    std::int64_t total = 0;
    for (const Value& one : rates.items()) total += one["CitySpeedSum"].integer();
    // The base rate comes on top once, however many cities yield, and not at all while none does:
    // a total of 175 makes 1175, a total of 0 stays 0.
    own(court).set("SpeedSum", total > 0 ? baseRate + total : 0);
    return record;
}

Value conquest(const Court& court) { return picked(own(court), {"MaxCityId"}); }

const PracticeRule keepTeams(21703, [](Court& court, const Value& fields) {
    // The teams arrive as text and are stored parsed, in place of the former list.
    own(court).set("TeamList", Value::parse(fields["TeamList"].text()));
    return picked(own(court), {"TeamList"});
});

const PracticeRule attack(21704, [](Court& court, const Value& fields) -> Value {
    const Value city = cityOf(court, fields["CityId"]);
    if (!city) return Court::refusal("Unlock this city first.");
    // This is the city's own record of stars, not a copy, so setting a stronghold in it below
    // changes the city.
    const Value won = city["StrongholdStar"], reply{{"IsFinalWin", true}};
    // Must be asked before the stars are set, as a stronghold that is already in the record brings
    // no award a second time.
    if (!won[fields["StrongholdId"]]) reply.set("FirstPassAward", give(court, Value::parse("[[9054, 1, 100]]")));
    won.set(fields["StrongholdId"], 3);
    city.set("AllStar", 3 * won.size());
    // The city is complete when as many strongholds have fallen as the table lists for it.
    // Attacking one again adds no entry, so repeats cannot complete a city early.
    if (won.size() == filtered(court.tables()["TcTradeStronghold"], {{"CityId", city["CityId"]}}).size()) {
        city.set("CityStatus", 2);
        // Completing a lower city after a higher one must not bring the mark down.
        own(court).set("MaxCityId", std::max(own(court)["MaxCityId"].integer(), city["CityId"].integer()));
        // Only after the status is 2, for with any other status the rate would come out as 0.
        reply.set("CitySpeed", rate(court, city));
    }
    reply.merge({{"CityData", city}, {"TradeRoleData", conquest(court)}});
    return reply;
});

const PracticeRule unlock(21705, [](Court& court, const Value& fields) -> Value {
    if (cityOf(court, fields["CityId"])) return Court::refusal("You hold this city already.");
    // Status 1 means that the city is held but not complete. Its rate is therefore 0, yet it is
    // worked out below so that the city has its entry in the list of rates.
    const Value city{{"CityId", fields["CityId"]}, {"Lv", 1}, {"AllStar", 0}, {"CityStatus", 1},
        {"StarTaskStatus", Value::table()}, {"StrongholdStar", Value::record({})}};
    court.block("TradeCities").push(city);
    return {{"CityData", city}, {"CitySpeed", rate(court, city)}};
});

const PracticeRule appoint(21706, [](Court& court, const Value& fields) {
    const Value reply = Value::table();
    // The message maps city ids to their ministers. Ids of cities which the player does not hold
    // are passed over, and a reply without any known city stays empty.
    for (const auto& [id, staff] : Value::parse(fields["DispatchMsg"].text()).fields())
        if (const Value city = cityOf(court, id)) {
            // The new staff replaces the old, and it must be in place before the rate is worked
            // out, which counts it.
            city.set("MinisterIdList", staff);
            reply.make("NewCityData").push(city);
            reply.make("NewCitySpeed").push(rate(court, city));
        }
    return reply;
});

// The cities yield by the hour, and their stores hold eight hours of it.
const PracticeRule collect(21707, [](Court& court, const Value&) -> Value {
    constexpr std::int64_t hour = 3600, longest = 8 * hour;
    // Time beyond eight hours is lost. At a rate of 1175, two hours bring 1175 * 7200 / 3600 =
    // 2350 coins, and ten hours bring the 9400 of eight.
    const std::int64_t since = std::min(Court::now() - dateToSec(own(court)["TradeGoldStartTime"]), longest),
                       coins = own(court)["SpeedSum"].integer() * since / hour;
    // Refused before the start time moves, so asking too early costs nothing. At 1175 an hour,
    // three seconds still give 0 and four give 1.
    if (coins < 1) return Court::refusal("Your cities have no coins for you yet.");
    own(court).set("TradeGoldStartTime", secToDate(Court::now()));
    own(court).add("TradeGold", coins);
    return {{"TradeRoleData", picked(own(court), {"TradeGold", "TradeGoldStartTime"})}};
});

const PracticeRule build(21708, [](Court& court, const Value& fields) -> Value {
    const Value city = cityOf(court, fields["CityId"]),
                cost = rowOf(court, "TcTradeCityLv", "Lv", city["Lv"])["Cost"][1];
    // The price stands in the row of the present level. Where no cost is listed, nothing is taken
    // and the answer is the same as for a lack of goods. Otherwise the result is what remains of
    // the item, which the reply tells.
    const auto left = cost ? court.take(cost[1], cost[2], cost[3].integer()) : std::nullopt;
    if (!left) return Court::refusal("You don't have enough for this.");
    // The old data must be a copy, because the level rises afterwards. The new data is the city
    // itself and so shows the new level once it is set. The entries are evaluated in order, and
    // the old rate is worked out before the change.
    const Value reply{{"OldCityData", city.copy()}, {"OldCitySpeed", rate(court, city)}, {"NewCityData", city},
        {"ItemLeft", Value::list({Value::list({cost[1], cost[2], *left})})}};
    city.add("Lv", 1);
    // Besides filling the reply, this second call stores the higher yield in the player's total.
    reply.set("NewCitySpeed", rate(court, city));
    return reply;
});

const PracticeRule claimStars(21711, [](Court& court, const Value& fields) -> Value {
    const Value city = cityOf(court, fields["CityId"]), row = rowOf(court, "TcTradeCity", "CityId", fields["CityId"]);
    // The index in the request counts from 0 and the lists from 1, so index 0 means the first task
    // and the first award.
    const std::int64_t step = fields["Index"].integer() + 1;
    if (!city || containsId(city["StarTaskStatus"], fields["Index"]))
        return Court::refusal("You have had this already.");
    // An index past the end of the tasks finds no entry and is refused here, before it could be
    // marked as claimed.
    if (!row["StarTask"][step] || city["AllStar"].integer() < row["StarTask"][step].integer())
        return Court::refusal("There is nothing to claim.");
    city["StarTaskStatus"].push(fields["Index"]);
    return {{"CityData", city}, {"AwardList", give(court, row["StarAwardList"][step])}};
});

// Purchases are counted by shop type and then by shop id. As the gold is read here too, call this
// after paying and after giving the awards, or the reply tells an old sum.
Value countPurchase(const Court& court, const Value& row, std::int64_t count) {
    own(court).make("ShopDayBuyCount").make(row["ShopType"]).add(row["ShopId"], count);
    return picked(own(court), {"ShopDayBuyCount", "TradeGold"});
}

const PracticeRule buyInShop(21710, [](Court& court, const Value& fields) -> Value {
    // The awards are multiplied below. Without the copy, that would change the shop's table for
    // later purchases.
    const Value row = rowOf(court, "TcTradeShopCfg", "ShopId", fields["ShopId"]), awards = row["AwardList"].copy();
    const std::int64_t count = fields["BuyCount"].within(1, 9999), price = row["Cost"][1][3].integer() * count;
    // A price of 0 is refused as well, which also keeps goods without a listed cost from being
    // given away.
    if (price == 0 || own(court)["TradeGold"].integer() < price)
        return Court::refusal("You don't have enough for this.");
    own(court).add("TradeGold", -price);
    // Only the count grows: three purchases of a pack of 5 make an award of 15.
    for (const Value& award : awards.items()) award.set(3, award[3].integer() * count);
    // Entries in braces are evaluated from left to right, so trade coins among the awards are
    // already in the gold that the second entry reports.
    return {{"AwardList", give(court, awards)}, {"TradeRoleData", countPurchase(court, row, count)}};
});

// The second id names the shop row; unlike the game's lists, this vector counts from 0. With fewer
// ids or no such row, the reply is left as it is. No trade gold is charged here, only the purchase
// is counted.
const PracticeSale giftPack("29", [](Court& court, const std::vector<Value>& ids, const Value& reply) {
    if (const Value row = ids.size() < 2 ? Value() : rowOf(court, "TcTradeShopCfg", "ShopId", ids[1]))
        reply.set("TradeRoleData", countPurchase(court, row, 1));
});

// The voyage holds its records under the names by which replies bring them.
Value voyage(const Court& court) { return court.block("TradeVoyage"); }
// Made when absent, so that callers can write to it at once. It outlives the voyage and is
// replaced when the next one begins.
Value hand(const Court& court) { return voyage(court).make("CrossTradeSeaRoleHand"); }

bool isTradeOver(const Court& court) {
    // The second time is the end of trading, and that very second already counts as over.
    return dateToSec(court.block("TradeSea")["CrossTradeActivity"]["TradeOpenTime"][2]) <= Court::now();
}

// The mark of a ship at sea goes first. The callers look for it before they pay, so one voyage is
// not paid twice. The money counts both for the player's total and for the score of the group.
void payOut(const Court& court) {
    voyage(court).remove("TradeSeaHanding");
    own(court)["CrossTradeRole"].add("TradeMoney", hand(court)["TradeMoney"]);
    own(court).add("GroupScore", hand(court)["TradeMoney"]);
}

// A ship that is at sea when trading ends comes home, and her goods fetch what they have cost.
const PracticeEnd endOfTrade("seaTrade", [](const Court& court) {
    if (!voyage(court)["TradeSeaHanding"]) return;
    // Each entry holds a count and the average cost of one piece: 10 pieces at 12 add 120. The
    // goddess's gift costs 0 and adds nothing by itself.
    for (const Value& held : hand(court)["Items"].items())
        hand(court).add("TradeMoney", held[1].integer() * held[2].integer());
    payOut(court);
});

// Before this one.
std::int64_t voyagesMade(const Court& court) { return court.state("TradeVoyages")["Begun"].integer(1) - 1; }

Value marketOf(const Court& court, const Value& port) {
    const Value markets = court.state("TradeMarkets");
    // Moves each port on by one market per earlier voyage and wraps round. With 5 markets, port 4
    // has market 4 on the first voyage and, after two voyages, (3 + 2) % 5 + 1 = 1.
    return markets[(port.within(1, markets.size()) - 1 + voyagesMade(court)) % markets.size() + 1];
}

Value beginHand(const Court& court) {
    // Counted first, as the markets and the encounters of this voyage depend on the number.
    court.state("TradeVoyages").add("Begun", 1);
    voyage(court).clear();
    // The starting hand is copied, so that trading does not use up the pattern for later voyages.
    // The reply below is a copy too, and what a rule adds to it stays out of the records.
    voyage(court).merge({{"TradeSeaHanding", true}, {"CrossTradeSeaRoleHand", court.state("TradeHand").copy()}});
    return voyage(court).copy();
}

// A positive count buys and a negative one sells. Callers check money, goods and room beforehand;
// nothing is refused here.
void load(const Court& court, const Value& goodsId, std::int64_t count, std::int64_t price) {
    const Value held = hand(court).make("Items").make(goodsId);
    const std::int64_t before = held[1].integer(), after = before + count;
    // Buying mixes the costs, rounded down: 10 pieces at 0 and 10 at 7 give 70 / 20 = 3. Selling
    // leaves the average as it is, which also avoids a division by 0 when the last piece goes.
    const std::int64_t cost = count > 0 ? (before * held[2].integer() + count * price) / after : held[2].integer();
    hand(court)["Items"].set(goodsId, Value::list({after, cost}));
    // The sign turns with the count: selling 3 at 50 adds 150.
    hand(court).add("TradeMoney", -count * price);
}

const PracticeRule sail(21731, [](Court& court, const Value&) {
    // Whoever is at sea gets the running voyage back, even after trading has ended, and no further
    // voyage is counted.
    if (voyage(court)["TradeSeaHanding"]) return voyage(court);
    const Value hands = own(court)["CrossTradeRole"];
    if (isTradeOver(court)) return Court::refusal("This event has ended.");
    if (hands["CurrentHand"].integer() >= hands["TotalHand"].integer())
        return Court::refusal("No free voyage is left.");
    hands.add("CurrentHand", 1);
    return beginHand(court);
});

const PracticeRule sailAgain(21745, [](Court& court, const Value&) {
    if (voyage(court)["TradeSeaHanding"]) return voyage(court);
    if (isTradeOver(court)) return Court::refusal("This event has ended.");
    // Taken last, when nothing else can refuse the voyage. The item pays for it, so the count of
    // free voyages stays untouched.
    const auto left = court.take(ITEMTYPE::SPECIAL_ITEM, 149, 1);
    if (!left) return Court::refusal("You don't have enough for this.");
    const Value reply = beginHand(court);
    reply.set("RemainCount", *left);
    return reply;
});

const PracticeRule bless(21732, [](Court& court, const Value&) -> Value {
    // The gold is asked for only if there has been no blessing on this voyage, so a second prayer
    // costs nothing and gets the same refusal as an empty purse.
    const auto gold = hand(court)["IsBless"] == 0 ? court.take(ITEMTYPE::GAME_GOLD, 0, 20) : std::nullopt;
    if (!gold) return Court::refusal("The goddess does not hear you.");
    hand(court).set("IsBless", 1);
    // Ten pieces of goods 1 for nothing, which lowers the average cost of any already held.
    load(court, 1, 10, 0);
    return {{"GameGold", *gold}, {"IsBless", 1}, {"Items", hand(court)["Items"]}};
});

const PracticeRule answerBroker(21733, [](Court& court, const Value& fields) {
    // The choice is only noted; the prices read it when the next deal is made.
    voyage(court).make("CrossTradeSeaRoleEvent").set("EventStatus", fields["ChoiceType"]);
    return picked(voyage(court), {"CrossTradeSeaRoleEvent"});
});

void reach(const Court& court, const Value& port) {
    hand(court).set("CityId", port);
    // A port visited again is listed once.
    if (const Value seen = hand(court).make("CitySets"); !containsId(seen, port)) seen.push(port);
}

const PracticeRule enterPort(21734, [](Court& court, const Value& fields) {
    reach(court, fields["CityId"]);
    // Deals take their prices from this copy, so they follow the port last entered here.
    hand(court).set("CityItems", marketOf(court, fields["CityId"]).copy());
    return picked(hand(court), {"CityId", "CityItems", "TradeMoney"});
});

// Of the port, changed by a broker until he is sent away.
std::int64_t priceOf(const Court& court, const Value& goodsId, bool isBuying) {
    constexpr int declined = 2;
    const Value broker = voyage(court)["CrossTradeSeaRoleEvent"], listed = hand(court)["CityItems"][goodsId][1];
    const double percent = broker["EventStatus"] == declined ? 0 : broker["EventData"][isBuying ? 3 : 4].number();
    // Rounded up in both directions: at -10 percent, a listed 105 becomes 94.5 and then 95.
    // Without a broker, or once he is declined, it stays 105.
    return saturated(std::ceil(listed.number() * (1 + percent / 100)));
}

std::int64_t roomLeft(const Court& court) {
    std::int64_t room = hand(court)["Capacity"].integer();
    for (const Value& held : hand(court)["Items"].items()) room -= held[1].integer();
    return room;
}

// Buying with sign 1 and selling with sign -1 share the same checks, so that both follow one
// price.
template <int sign> Value deal(Court& court, const Value& fields) {
    const std::int64_t count = fields["ItemNum"].within(1, 9999), price = priceOf(court, fields["ItemId"], sign > 0);
    // The player must have seen the present price, which a broker may have changed. Goods that the
    // port does not list come out below 1 and are refused as well.
    if (price < 1 || fields["ItemPrice"] != price) return Court::refusal("The price has changed.");
    if (sign > 0 && roomLeft(court) < count) return Court::refusal("Your hold is full.");
    const bool can = sign > 0 ? hand(court)["TradeMoney"].integer() >= count * price
                              : hand(court)["Items"][fields["ItemId"]][1].integer() >= count;
    if (!can) return Court::refusal("You don't have enough for this.");
    load(court, fields["ItemId"], sign * count, price);
    // Sales alone are logged, with round, port, goods, count and proceeds, for the report at the
    // end of the voyage.
    if (sign < 0)
        voyage(court).make("Sales").push(
            Value::list({hand(court)["RoundId"], hand(court)["CityId"], fields["ItemId"], count, count * price}));
    return picked(hand(court), {"Items", "TradeMoney"});
}
const PracticeRule buyGoods(21735, deal<1>), sellGoods(21736, deal<-1>);

// Of the port behind the next one, and of the one in which morale is for sale.
void tellNews(const Court& court) {
    constexpr int moralePort = 3;
    const int ports = court.state("TradeMarkets").size();
    // The step after the last port leads to the first: with 5 ports, 5 % 5 + 1 = 1. The ship's
    // port must be set before this is called.
    const std::int64_t port = hand(court)["CityId"].within(1, ports) % ports + 1;
    for (const auto& [goodsId, price] : marketOf(court, port).fields())
        if (price[2] != 0)
            voyage(court).set("CrossTradeSeaRoleItemInfo",
                {{"CityId", port}, {"ItemId", goodsId.integer()}, {"PriceType", price[2]}});
    voyage(court).set("CrossTradeSeaRoleMoraleInfo", {{"CityId", moralePort}});
}

// The pirates take half of each kind of goods.
Value raid(const Court& court) {
    constexpr int pirates = 9004;
    const Value taken = Value::table();
    // An odd piece goes to the pirates: of 5 they take 3, and a single one is lost. Goods with
    // none left are not listed.
    for (const auto& [goodsId, held] : hand(court)["Items"].fields())
        if (const std::int64_t half = (held[1].integer() + 1) / 2; half > 0) {
            held.set(1, held[1].integer() - half);
            taken.push(Value::list({goodsId.integer(), half}));
        }
    // The third and fourth numbers are the percentages that prices look up, so with 0 in both a
    // raid leaves the prices alone.
    return {{"EventType", pirates}, {"EventId", 1}, {"EventStatus", 1},
        {"EventData", Value::list({0, 0, 0, 0, Value::list({taken})})}};
}

// Each voyage meets a broker on one of its crossings, and pirates on the one after it or, if there is none, on the first.
Value meet(const Court& court, std::int64_t crossing) {
    constexpr int crossings = 4;
    // On the first voyage crossing 1 gives turn 1 and crossing 2 gives turn 2. On the second,
    // crossing 4 brings the broker (5 % 4 = 1) and crossing 1 the pirates.
    const std::int64_t turn = (crossing + voyagesMade(court)) % crossings;
    if (turn == 2) return raid(court);
    if (turn != 1) return Value::table();
    // Both percentages are -10, so he makes buying cheaper and selling poorer, and status 0 leaves
    // him in force until he is declined.
    return {{"EventType", SEA_TRADE::EVENT_ID_CFG::PINCE_PENNIES}, {"EventId", 1}, {"EventStatus", 0},
        {"EventData", Value::list({0, 0, -10, -10})}};
}

// The crew's morale lasts for three crossings, unless it is cheered up.
const PracticeRule sailOn(21737, [](Court& court, const Value& fields) -> Value {
    constexpr int lastRound = 5, lostMorale = 35;
    const std::int64_t morale = hand(court)["Morale"].integer();
    if (!voyage(court)["TradeSeaHanding"]) return Court::refusal("Your ship has come home already.");
    // The voyage ends when the player has marked it, after the last round or without morale. Then
    // there is no crossing, and only the money is paid; goods still in the hold bring nothing.
    if (hand(court)["IsConcludeHand"] == 1 || hand(court)["RoundId"] == lastRound || morale <= 0) {
        payOut(court);
        return {{"CrossTradeSeaRoleSellLog", voyage(court).make("Sales")},
            {"CrossTradeRole", own(court)["CrossTradeRole"]}};
    }
    reach(court, fields["CityId"]);
    // Reads the round before it is raised; the other way round, each encounter would come one
    // crossing early.
    const Value event = meet(court, hand(court)["RoundId"].integer());
    hand(court).add("RoundId", 1);
    // Also set when nothing happens, as the empty event ends the last broker's prices.
    voyage(court).set("CrossTradeSeaRoleEvent", event);
    if (event["EventType"])
        hand(court).make("EventStats").add(event["EventType"].text() + "-" + event["EventId"].text(), 1);
    // Morale never falls below 0: with 30 left the loss is 30, and the next call ends the voyage
    // unless the crew is cheered up.
    const std::int64_t lost = std::min<std::int64_t>(lostMorale, morale);
    hand(court).merge({{"ReduceMorale", lost}, {"Morale", morale - lost}});
    tellNews(court);
    return voyage(court);
});

const PracticeRule markEnd(21738, [](Court& court, const Value&) {
    // Pays nothing yet. The next attempt to sail on finds the mark and closes the voyage.
    hand(court).set("IsConcludeHand", 1);
    return picked(hand(court), {"IsConcludeHand", "CitySets"});
});

const PracticeRule cheerCrew(21740, [](Court& court, const Value& fields) -> Value {
    const std::int64_t count = fields["Num"].within(1, 9999),
                       price = count * crossSeaTrade::getConstantValue("MORALE_BUY_PRICE").integer();
    // The port must be the one named in the news of the last crossing.
    if (!isSameId(voyage(court)["CrossTradeSeaRoleMoraleInfo"]["CityId"], hand(court)["CityId"]))
        return Court::refusal("Nobody here can cheer your crew.");
    if (hand(court)["TradeMoney"].integer() < price) return Court::refusal("You don't have enough for this.");
    hand(court).add("TradeMoney", -price);
    hand(court).add("Morale", count);
    return picked(hand(court), {"Morale", "TradeMoney"});
});

const PracticeRule enlargeHold(21739, [](Court& court, const Value&) {
    const Value larger = court.tables()["TcCrossTradeSeaLvCapacityCfg"][2];
    // There is one larger size, the second row of the table, and a hold that has it already is
    // refused before any money is asked.
    if (hand(court)["Capacity"] == larger["Capacity"]) return Court::refusal("Your hold cannot be larger.");
    if (hand(court)["TradeMoney"].integer() < larger["Cost"].integer())
        return Court::refusal("You don't have enough for this.");
    hand(court).set("Capacity", larger["Capacity"]);
    hand(court).add("TradeMoney", -larger["Cost"].integer());
    return picked(hand(court), {"Capacity", "TradeMoney"});
});
}
