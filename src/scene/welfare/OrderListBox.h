// The player's pending orders, each of which can be checked again.
#pragma once
#include "value/value.h"

namespace orderListBox {
void open(const Value& firstPage);
}
