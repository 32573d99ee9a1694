/*
 * Reads and writes two stores of marks, a lasting one and one that counts by the day, and hands
 * out the marquee's waiting lines. The stores differ in what an unset mark means, false in the
 * first and true in the second.
 */
#include "modules/expeditions/crossPatrol/CrossPatrolMemoMod.h"

namespace {
const char *const lasting = "CrossPatrol", *const daily = "CrossPatrolDaily";

Value valueOr(const Value& value, bool otherwise) { return value.isNone() ? Value(otherwise) : value; }
}

Value CrossPatrolMemoMod::getCrossPatrolMarqueeInfo() {
    // Taking the front of an empty deque is undefined, so this test must stay first.
    if (login->marquee.empty()) return {};
    const Value oldest = login->marquee.front();
    login->marquee.pop_front();
    return oldest;
}

Value CrossPatrolMemoMod::getCrossPatrolLocalData(Key mark) const { return valueOr(marks(lasting).get(mark), false); }

void CrossPatrolMemoMod::setCrossPatrolLocalData(Key mark, const Value& value) {
    marks(lasting).set(mark, valueOr(value, true));
}

Value CrossPatrolMemoMod::getCrossPatrolLLocalSaveData(Key mark, bool ever) const {
    // A mark set today gives back its stored value, so one set to true today still reads true.
    return ever ? Value(!marks(daily).get(mark)) : valueOr(marks(daily).getToday(mark), true);
}

void CrossPatrolMemoMod::setCrossPatrolLocalSaveData(Key mark, const Value& value) {
    marks(daily).setToday(mark, valueOr(value, false));
}
