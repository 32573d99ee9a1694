// What requests take from the player, for the client to tell it beforehand: the setting "RequestPrices", by request.
// A rule's price stands under "Prices" of the practice files, a fixed reply's among its costs.
#pragma once
#include "value/value.h"

namespace practicePrices {
Value among(const Value& known);    // {type, id, count} by request
void tell(const Value& known);      // adds the setting
}
