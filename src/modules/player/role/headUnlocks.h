// How often a head was unlocked: after enough times one that is held for a while stays for good.
#pragma once
#include "enum/ITEMTYPE.h"
#include "modules/session/data/DataMod.h"
#include "value/lists.h"

// Its record {ItemId, UnlockTimes}. Items of other types are counted in the same list, and may have the same id.
inline Value unlocksOfHead(const Value& headId) {
    for (const Value& record : filtered(dataMod().getRoleData("TbItemUnlockTimes"), {{"ItemId", headId}}).items())
        if (record["ItemType"].integer(ITEMTYPE::HEAD_ITEM) == ITEMTYPE::HEAD_ITEM) return record;
    return {};
}
