// The tasks of the talent showdown.
#pragma once
#include "value/value.h"

// With `outSide` it lies over the feature that the player came from, and goes back there.
void showCrossTalentPowerSecondDialog(const Value& params);
