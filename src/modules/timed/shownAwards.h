// Award lists as the boxes of an event show them. None of these is ever saved.
#pragma once
#include "value/value.h"

// The awards {type, id, count} of several lists, each of them once. The same item with another count is another award.
Value distinctAwards(const Value& lists);

// What an event gives besides items, such as its score. The type is one of the event's own `NUM_TYPE_ITEM`.
struct Gain {
    int specType;
    Value count;
};
// A new list with the gains above 0 in front, as {SpecType, Count}. None without a list.
Value withGains(std::initializer_list<Gain> gains, const Value& awards);

void showVitalityGain(double amount);
