/*
 * Finds a head's unlock record, tells whether the head is owned for good, and stores a bought one.
 * takeHead skips what is permanent, saves what is not held, and otherwise only renews the time.
 */
#include "modules/player/role/headUnlocks.h"

#include "enum/ITEMTYPE.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/item/validity.h"
#include "modules/session/data/DataMod.h"
#include "value/lists.h"

namespace {
Value ownedHead(const Value& headId) { return itemMod().getItemInfo(ITEMTYPE::HEAD_ITEM, headId); }
}

// A record without an ItemType counts as a head, through the default.
Value unlocksOfHead(const Value& headId) {
    // Items of other types are counted in the same list, and may have the same id.
    for (const Value& record : filtered(dataMod().getRoleData("TbItemUnlockTimes"), {{"ItemId", headId}}).items())
        if (record["ItemType"].integer(ITEMTYPE::HEAD_ITEM) == ITEMTYPE::HEAD_ITEM) return record;
    return {};
}

bool isHeadOwnedForGood(const Value& headId) {
    return itemMod().getItemNum(ITEMTYPE::HEAD_ITEM, headId) > 0 && isForGood(ownedHead(headId));
}

void takeHead(const Value& award) {
    const Value headId = award["ItemId"];
    if (!headId || isHeadOwnedForGood(headId)) return;
    // Only the two time fields are merged, so the count stays the same.
    if (itemMod().getItemNum(ITEMTYPE::HEAD_ITEM, headId) <= 0) itemMod().saveAward(award);
    else ownedHead(headId).merge(picked(award, {"ExpireTime", "IsTimeLimit"}));
}
