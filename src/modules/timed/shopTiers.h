// The rows of an exchange shop as its shelves hold them.
#pragma once
#include "value/value.h"

inline constexpr int goodsInLine = 4;

Value shopTiersOf(const Value& rows);    // one for each `Score` that unlocks rows, ascending; each by `ShopId`
int shopLinesOf(const Value& tiers);     // every tier begins a new line
