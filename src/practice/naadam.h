// What the affairs of the naadam and its bosses know of each other.
#pragma once
#include "practice/Court.h"

namespace practiceNaadam {
// The affairs for which the player has asked for help, until their awards are claimed. Allies who have come meanwhile have
// beaten the opponent, also if he is the one before whom the player stands: so ask for them before telling of that one.
Value markedAffairs(const Court& court);
std::int64_t harmOfBlow(const Court& court, std::int64_t health);    // 0 until the player has sent a minister
inline Value sentNobody() { return Court::refusal("Send a minister to take part in the festival."); }
}
