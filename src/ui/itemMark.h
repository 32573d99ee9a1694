// The picture of the skin that stands for an item.
#pragma once
#include "value/value.h"

const char* itemMark(const Value& itemType, const Value& itemId);    // null if the skin has none for its type
