// Items that are no items: what the player has of them is a total in the role's resources.
#pragma once
#include "value/value.h"

const char* resourceOf(const Value& itemType);    // its name, null for every other type
