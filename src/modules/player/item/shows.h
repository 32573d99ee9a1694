// Awards that are shown where they stand and do not fly into the bag.
#pragma once
#include "value/value.h"

void showAwards(const Value& awards);
