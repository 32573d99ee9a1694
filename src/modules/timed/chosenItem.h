// Which of an event's items is used next.
#pragma once
#include "value/value.h"

// The chosen one while the player has some, else the first of the rows {ItemId} that the player has, else 0.
Value chosenItem(const Value& chosen, const Value& rows, const Value& itemType, const Value& activityId = {});
