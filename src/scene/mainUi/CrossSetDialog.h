// The hub's page: the cross-server events that there are, and the way into each.
#pragma once
#include "value/value.h"

void showCrossSetDialog(const Value& xPos);    // the number of the event that is to be in sight; none: the first
std::string crossEventName(const Value& activityType);
