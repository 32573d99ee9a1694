// The siege on the page of the alliance war.
#pragma once
#include "scene/page/Page.h"

namespace allianceFight {
// Adds its tab, and lets the page hear what others do to the wall.
void addSiege(page::Page& war);

inline std::string text(Key key, const Value& values = {}) { return page::words("ALLIANCE", key, values); }
}
