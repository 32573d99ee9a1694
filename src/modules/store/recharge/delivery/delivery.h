// What the reply to a verified order does at once, ahead of the next sync: the role's totals, the awards and their box,
// and the records of the feature that sold it.
#pragma once
#include "value/value.h"

#include <vector>

struct OrderCheck;

namespace delivery {
// It is paid for: whatever fails in one step, the others follow. The note is the order's.
void apply(const Value& reply, const std::vector<OrderCheck>& callers, const Value& note = {});

Value kindOf(const Value& productId);    // "36" of "36_2_7"
}
