// What the rules of the fortune board have in common.
#pragma once
#include "practice/Court.h"

namespace practiceMonopoly {
Value ownOf(const Court& court);    // the player's record

// Books the gains, and tells in the reply how the player stands then.
Value scored(const Court& court, const Value& gains, const Value& reply);

// Ends the stop on a cell of this type as the fixed reply says. It is refused if he stands elsewhere or has ended it.
Value finish(const Court& court, int action, const Value& cellType, const Value& fields);
}
