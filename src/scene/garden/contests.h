// The boxes of the tea garden: who sits at a table, and how earlier contests ended.
#pragma once
#include "scene/page/Page.h"

namespace gardenPieces {
inline std::string text(const char* key, const Value& values = {}) { return page::words("GARDEN", key, values); }
void openTable(const Value& table);
page::Action ownContestsButton();
page::Action rankingButton();
}
