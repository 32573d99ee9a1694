/*
 * Turns a type into its sort place, counted from 1: type 9 gives 1, type 17 gives 20, type 14
 * gives 100.
 */
#include "modules/activities/activity/typeOrder.h"

#include <algorithm>

int placeOfType(const Value& activityType) {
    static constexpr int order[] = {9, 1, 2, 12, 5, 26, 27, 18, 4, 6, 7, 8, 3, 13, 22, 23, 10, 11, 20, 17};
    const int* const found = std::ranges::find(order, activityType.integer());
    return found == std::end(order) ? unlistedTypePlace : int(found - order) + 1;
}
