// Writing into the consorts' records what replies bring. A field that the reply lacks stays as it is.
#pragma once
#include "value/value.h"

// The consort's record. What is written for one whom the player does not have goes nowhere.
Value consortOf(const Value& concubineId);
