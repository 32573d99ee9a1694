/*
 * Keeps the time that each side of a dish has had on the fire and derives from it how far that
 * side is done. Only the side that is down gains time: turn() banks it and starts the count of the
 * other.
 */
#include "modules/social/barbecue/Dish.h"

#include <algorithm>

namespace barbecue {
Doneness donenessAfter(Ms onFire) {
    if (onFire < goldenFrom) return Doneness::raw;
    if (onFire < darkFrom) return Doneness::golden;
    return onFire < burntFrom ? Doneness::dark : Doneness::burnt;
}

Ms Dish::timeOf(Side side, Ms now) const {
    // A moment before `since` adds nothing, rather than taking time away.
    return before[side - front] + (side == down ? std::max<Ms>(0, now - since) : 0);
}

bool Dish::isBurnt(Ms now) const {
    return donenessOf(front, now) == Doneness::burnt || donenessOf(verso, now) == Doneness::burnt;
}

bool Dish::isDone(Ms now) const {
    return donenessOf(front, now) != Doneness::raw && donenessOf(verso, now) != Doneness::raw && !isBurnt(now);
}

void Dish::turn(Ms now) {
    // The bank comes first, as timeOf() reads `down` and `since`. Put on at 0 and turned at 6000,
    // a dish has {6000, 0} banked, so at 12000 both sides are golden.
    before[down - front] = timeOf(down, now);
    down = otherSide(down);
    since = now;
}

Dish Dish::of(const Value& record) {
    // A SideType other than verso is read as front, so `before` can be indexed by it.
    return {.food = int(record["FoodId"].integer()),
        .down = record["SideType"] == verso ? verso : front,
        .since = record["AddTime"].integer(),
        .before = {record["FrontTime"].integer(), record["VersoTime"].integer()},
        .spices = numbersOf(record["SpiceList"])};
}

Value Dish::record(int stove) const {
    return {{"StoveId", stove}, {"FoodId", food}, {"SideType", int(down)}, {"AddTime", since}, {"FrontTime", before[0]},
        {"VersoTime", before[1]}, {"SpiceList", listOf(spices)}};
}

std::vector<int> numbersOf(const Value& list) {
    std::vector<int> numbers;
    for (const Value& number : list.items()) numbers.push_back(int(number.integer()));
    return numbers;
}

Value listOf(const std::vector<int>& numbers) {
    const Value list = Value::table();
    for (const int number : numbers) list.push(number);
    return list;
}
}
