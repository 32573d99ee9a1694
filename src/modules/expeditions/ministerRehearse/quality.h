// Some awards of the rehearsal are no items: they raise the minister who rehearses.
#pragma once
#include "value/value.h"

namespace ministerRehearse {
bool isQualityAward(const Value& award);
// What the award's `Extra` tells becomes that of the minister who rehearsed for it. Without one nobody changes.
void applyQuality(const Value& award);

// Applies the quality awards and saves the others. For the screens the reply gets both lists: `attributeT`, in which the
// quality awards stand one by one or merged into one with their `AddAptitude`, and `itemWardT`.
enum class Shown { oneByOne, merged };
void takeAwards(const Value& awards, const Value& reply, Shown shown);
}
