// The pages that the inner palace leads to.
#pragma once
#include "scene/page/Page.h"

namespace haremPages {
inline std::string text(const char* key, const Value& values = {}) { return page::words("HAREM", key, values); }

page::Page household();    // the consorts, the goals that bring more, and the rewards of their battles
page::Page consort(const Value& concubineId);
page::Page palaces();

// What their red dots tell
bool hasNewsOfHousehold();
bool hasNewsOfPalaces();

std::string titleOf(const Value& concubine);
Value heldItems(int itemType);    // {ItemType, ItemId, Count} each
}
