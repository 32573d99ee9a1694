// Looking into the packages and boxes of a list of awards.
#pragma once
#include "value/value.h"

// The awards in their keyed form, with what is inside in the place of each package or box of these item types. What
// comes out is not opened again.
Value unpacked(const Value& awards, std::initializer_list<int> itemTypes);
