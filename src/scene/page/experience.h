#pragma once
#include "scene/page/words.h"

namespace page {
// "340/500" towards the next level; without a need, as at the last one, only the count.
inline std::string experienceText(const Value& held, const Value& need) {
    return amount(held) + (need ? "/" + amount(need) : "");
}
}
