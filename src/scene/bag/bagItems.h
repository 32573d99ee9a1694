// What lies in the bag, in the order in which it is shown.
#pragma once
#include "modules/player/item/ItemMod.h"

inline Value bagItems() {
    constexpr int shelves = 8;    // by `ShowTabId`
    const Value items = Value::table();
    for (int shelf = 1; shelf <= shelves; ++shelf)
        for (const Value& item : itemMod().getSortTbItem(shelf).items()) items.push(item);
    return items;
}
