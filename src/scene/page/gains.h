// What a step brings, told below its title before the player pays for it.
#pragma once
#include "scene/page/words.h"

namespace page {
// "The next level brings: Military +25"; nothing if there is nothing to tell. `step` is a text of the table PAGE.
inline std::string gainText(Key step, const std::string& gains) {
    return gains.empty() ? "" : common(step, {{"{gains}", gains}});
}
constexpr const char *nextLevel = "NEXT_LEVEL", *nextStage = "NEXT_STAGE", *nextQuality = "NEXT_QUALITY",
                     *nextRank = "NEXT_RANK", *allLevels = "ALL_LEVELS";

inline void addLine(std::string& text, const std::string& line) {
    if (!line.empty()) text += (text.empty() ? "" : "\n") + line;
}
}
