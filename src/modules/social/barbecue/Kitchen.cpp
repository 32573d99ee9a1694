/*
 * Holds the rules of the kitchen: which moves a cook may make, what a served dish earns and how
 * the state is turned into records and back. play() finds the cook and the stove, then hands the
 * move to playOn() or reserve(), which check everything before they change anything. Accepted
 * moves are counted, and that count travels with the cook's record.
 */
#include "modules/social/barbecue/Kitchen.h"

#include <algorithm>

namespace barbecue {
namespace {
constexpr int plainPoints = 10, goldenPoints = 5, spicePoints = 5, promptPoints = 5;

bool isWithin(int number, int most) { return number >= 1 && number <= most; }
}

Order Order::of(const Value& record) {
    return {.id = int(record["OrderId"].integer()),
        .food = int(record["FoodId"].integer()),
        .spices = numbersOf(record["SpiceList"]),
        .start = record["StartTime"].integer(),
        .end = record["EndTime"].integer(),
        .cook = record["RoleGuid"].text(),
        .points = int(record["Score"].integer())};
}

Value Order::record() const {
    return {{"OrderId", id}, {"FoodId", food}, {"SpiceList", listOf(spices)}, {"StartTime", start}, {"EndTime", end},
        {"RoleGuid", cook}, {"Score", points}};
}

Cook Cook::of(const Value& record) {
    Cook cook{.points = int(record["Score"].integer()), .moves = int(record["MoveNum"].integer())};
    // The number becomes an index into a fixed array, so an entry outside 1 to 3 is skipped.
    // Stoves without an entry stay empty, which is how record() leaves them out.
    for (const Value& dish : record["StoveList"].items())
        if (const int stove = dish["StoveId"].within(0, stoveCount + 1); isWithin(stove, stoveCount))
            cook.stoves[stove - 1] = Dish::of(dish);
    return cook;
}

Value Cook::record() const {
    const Value dishes = Value::table();
    for (int stove = 1; stove <= stoveCount; stove++)
        if (on(stove)) dishes.push(on(stove)->record(stove));
    return {{"Score", points}, {"MoveNum", moves}, {"StoveList", dishes}};
}

int pointsFor(const Dish& dish, const Order& order, Ms now) {
    // The first spice is part of the plain points. Two spices, both sides golden and served 10000
    // into a patience of 30000 make 10 + 5 + 10 + 5 = 30; at 15000 exactly the prompt points are
    // gone. The sum is never 0, so 0 points can mean that an order is not served.
    int points = plainPoints + spicePoints * std::max(0, int(order.spices.size()) - 1);
    for (const Side side : {front, verso})
        if (dish.donenessOf(side, now) == Doneness::golden) points += goldenPoints;
    return points + (now - order.start < (order.end - order.start) / 2 ? promptPoints : 0);
}

const Order* Kitchen::find(int order) const {
    const auto found = std::ranges::find(orders, order, &Order::id);
    // The pointer leads into `orders` and holds only until that list changes.
    return found == orders.end() ? nullptr : &*found;
}

int Kitchen::stoveFor(const std::string& who, const Order& order, Ms now) const {
    const auto own = cooks.find(who);
    if (own == cooks.end() || !order.isOpen(now) || !order.isFor(who)) return 0;
    int best = 0;
    Ms longest = -1;
    for (int stove = 1; stove <= stoveCount; stove++) {
        const auto& dish = own->second.on(stove);
        // Among the dishes that fit, the one whose lower side has had the most time wins: 8000 on
        // stove 3 beats 6000 on stove 1. On a tie the lower stove stays.
        if (!dish || !order.wants(*dish) || !dish->isDone(now) || dish->timeOf(dish->down, now) <= longest) continue;
        best = stove;
        longest = dish->timeOf(dish->down, now);
    }
    return best;
}

bool Kitchen::play(const std::string& who, const Move& move) {
    const auto own = cooks.find(who);
    if (own == cooks.end()) return false;
    Cook& cook = own->second;
    // A reservation has no stove, so only the other moves have theirs checked before it is used as
    // an index.
    const bool isDone = move.kind == Move::reserve
                            ? reserve(who, move)
                            : isWithin(move.stove, stoveCount) && playOn(cook.stoves[move.stove - 1], who, move);
    if (isDone) cook.moves++;
    return isDone;
}

bool Kitchen::playOn(std::optional<Dish>& dish, const std::string& who, const Move& move) {
    if (move.kind == Move::cook) {
        if (dish || !isWithin(move.what, foodCount)) return false;
        dish = Dish{.food = move.what, .since = move.at};
        return true;
    }
    if (!dish) return false;
    if (move.kind == Move::season) return season(*dish, move.what);
    if (move.kind == Move::serve) return serve(dish, who, move);
    if (move.kind == Move::turn) {
        // The same turn may come twice, and must not put the food back.
        if (move.what != otherSide(dish->down) || move.at < dish->since) return false;
        dish->turn(move.at);
        return true;
    }
    // Only a discard gets here, as the other kinds have returned and play() keeps reservations
    // away. It works on a dish in any state, burnt or raw.
    dish.reset();
    return true;
}

bool Kitchen::season(Dish& dish, int spice) {
    if (!isWithin(spice, spiceCount)) return false;
    // The search needs the list ascending, and inserting at the place found keeps it so: 2 goes
    // into {1, 3} as {1, 2, 3}. A spice that is there already is refused.
    const auto place = std::ranges::lower_bound(dish.spices, spice);
    if (place != dish.spices.end() && *place == spice) return false;
    dish.spices.insert(place, spice);
    return true;
}

bool Kitchen::serve(std::optional<Dish>& dish, const std::string& who, const Move& move) {
    const auto order = std::ranges::find(orders, move.what, &Order::id);
    if (order == orders.end() || !order->isOpen(move.at) || !order->isFor(who)) return false;
    if (!order->wants(*dish) || !dish->isDone(move.at)) return false;
    // The points are worked out while the order is still open and the dish still there. Setting
    // them closes the order, since isOpen() asks for 0.
    order->points = pointsFor(*dish, *order, move.at);
    order->cook = who;
    cooks[who].points += order->points;
    dish.reset();
    return true;
}

// A cook keeps one order at a time: the next one sets the last free.
bool Kitchen::reserve(const std::string& who, const Move& move) {
    const auto order = std::ranges::find(orders, move.what, &Order::id);
    if (order == orders.end() || !order->isOpen(move.at) || !order->cook.empty()) return false;
    // Served orders keep their cook, as that tells who served them. The loop runs before the new
    // reservation is written, or it would clear that too.
    for (Order& other : orders)
        if (other.points == 0 && other.cook == who) other.cook.clear();
    order->cook = who;
    return true;
}
}
