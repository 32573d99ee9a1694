// What the practice server's alliances and their war know of each other.
#pragma once
#include "practice/Court.h"

namespace practiceAlliance {
inline constexpr int leader = 4;          // the highest post
Value ownDispatch(const Court& court);    // the soldiers whom the player has at sea; none if they are at home
void sailOut(const Court& court);         // once the player's soldiers are at sea, the next battle comes in a minute
}
