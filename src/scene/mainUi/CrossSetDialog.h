// The hub's page: the cross-server events that there are, and the way into each.
#pragma once
#include "value/unbuilt.h"
#include "value/value.h"

inline void showCrossSetDialog(const Value& /*xPos*/) { unbuilt(); }
