// What the screens of the celadon event have in common.
#pragma once
#include "scene/dailyEvent/Look.h"

namespace crossCeladon {
dailyEvent::Look look();

inline std::string text(Key key, const Value& values = {}) { return page::words("CROSS_CELADON", key, values); }
std::string affairName(const Value& affairClass);
std::string aboutAffairs(const Value& affairClass);
std::string affairText(const Value& affair);    // how one stands for which allies were called, else the same

// The outcome of a fight of that team against whoever stood in the affair or mark.
void showFight(const Value& reply, const Value& affair, int team);
}
