// The player's pending orders, each of which can be checked again.
#pragma once
#include "engine/Callback.h"
#include "value/value.h"

namespace orderListBox {
void open(const Value& firstPage);
// Those that stand in the way of a purchase. With `buyAnother` the player may pay all the same; `more` is what else he
// has to know for that.
void openWaiting(const Value& orders, const Callback<>& buyAnother, const std::string& more = {});
}
