// The order in which time-limited activities are listed.
#pragma once
#include "value/value.h"

constexpr int unlistedTypePlace = 100;    // behind all types that have a place of their own

int placeOfType(const Value& activityType);
