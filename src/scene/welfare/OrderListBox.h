// The player's pending orders, each of which can be checked again.
#pragma once
#include "value/unbuilt.h"

namespace orderListBox {
inline void open(const Value& /*orders*/) { unbuilt(); }
}
