// The outfits, heads, emoticons and the like that awards hold, also inside boxes and as vouchers.
#pragma once
#include "scene/page/Sheet.h"

namespace store {
// `skinsOf` gives those of an item type, as records or as ids. Without any nothing is shown.
void showSkins(page::Sheet& sheet, const std::function<Value(int itemType)>& skinsOf, const std::string& when = {});
}
