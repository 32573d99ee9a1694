#pragma once
#include "scene/page/words.h"

namespace page {
// Of a player: "Level 12 · National Power 19,416". What the record does not tell is left out.
inline std::string standingOf(const Value& player) {
    std::string standing;
    if (const Value level = player["RoleLv"]) standing = common("LEVEL", {{"{num}", amount(level)}});
    if (const Value power = player["Comprehensive"])
        standing += (standing.empty() ? "" : " · ") + words("UI_BOXES", "POWER") + " " + amount(power);
    return standing;
}
}
