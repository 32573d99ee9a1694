// Awards of an event that come after the next one has begun. They say whose they are, as some items are otherwise counted
// for the one that runs now.
#pragma once
#include "modules/player/item/ItemMod.h"

inline Value awardsOfLastEvent(const Value& awards, const Value& itemsId) {
    const Value named = Value::table();
    for (const Value& award : awards.items()) {
        if (!award.isTable()) continue;
        const Value item = ItemMod::getItemInfoDict(award).copy();
        item.set("LastEvent", itemsId);
        named.push(item);
    }
    return named;
}
