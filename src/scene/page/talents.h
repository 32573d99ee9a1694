// What star ministers add in a line-up. Nothing is said where they add nothing.
#pragma once
#include "modules/timed/StarBonus.h"
#include "scene/page/words.h"

#include <functional>

namespace page {
std::string bonusText(double fraction);              // "+25%"
std::string ownTalent(const StarBonus& bonus);       // as such, behind his name or below his picture
std::string sharedTalent(const StarBonus& bonus);    // "Wei Zhong's talent gives the whole team +10%."

// A team's ministers with their own, and on a line of its own what they share.
std::string teamWithTalents(const Value& ministerIds, const std::function<StarBonus(const Value& id)>& bonusOf);
}
