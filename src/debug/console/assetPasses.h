// Which files each kind of cosmetic needs.
#pragma once
#include "debug/console/AssetCheck.h"

namespace console {
struct AssetPass {
    AssetKind kind;
    const char *phase, *skipKey;    // what the window calls it; its list in the table "assetCheckSkips"
    Value itemType, ids;
    void (*test)(AssetCheck& check, const Value& id);
};

AssetPass passOf(AssetKind kind);    // of the harem's buildings the banquet halls
AssetPass palacePass();              // once the harem's map has come
}
