// What the affairs of the naadam and its bosses know of each other.
#pragma once
#include "practice/Court.h"

namespace practiceNaadam {
// The affairs for which the player has asked for help, until their awards are claimed. Allies who have come meanwhile have
// beaten the opponent, also if he is the one before whom the player stands: so ask for them before telling of that one.
Value markedAffairs(const Court& court);
}
