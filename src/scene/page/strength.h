// What counts where ministers fight, for the notes of a picker.
#pragma once
#include "modules/ministers/minister/MinisterMod.h"
#include "scene/page/words.h"

namespace page {
inline std::string strengthOf(const Value& ministerId) {
    return amount(ministerMod().getMinisterInfo(ministerId)["FightPower"]);
}
}
