// Who stands where in a battle of the alliance war.
#pragma once
#include "value/value.h"

namespace allianceFight {
inline constexpr int battleLines = 3;

// {self, enemy}, each {name, queue, totalSoliders, totalPlayerNum}: a queue and a total for every line of ships, with the
// members in the order in which they fight.
Value convertFightData(const Value& battle);
}
