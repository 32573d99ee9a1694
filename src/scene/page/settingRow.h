// What the player has set, and the button that changes it.
#pragma once
#include "scene/page/Row.h"
#include "scene/page/words.h"

namespace page {
inline Row settingRow(const std::string& title, const std::string& present, const Deed& change) {
    return {.title = title, .detail = present, .actions = {{common("CHANGE"), change, Action::plain}}};
}
}
