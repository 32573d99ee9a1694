// Property records that are not those of a single piece.
#pragma once
#include "value/value.h"

Value zeroProperty();
Value suitProperty(const Value& suitRow);
Value propertyGain(const Value& before, const Value& after);    // where it is more
