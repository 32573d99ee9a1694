// The tasks of the talent showdown.
#pragma once
#include "value/unbuilt.h"
#include "value/value.h"

inline void showCrossTalentPowerSecondDialog(const Value& /*params*/) { unbuilt(); }
