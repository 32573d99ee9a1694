#pragma once
#include "value/value.h"

#include <cmath>

// But not for the error of a binary fraction: 1.1 * 1000 is 1100. Six decimals count.
inline std::int64_t roundedUp(double number) { return saturated(std::ceil(number - 0.5e-6)); }
