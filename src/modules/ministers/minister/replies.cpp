/*
 * Carries values from replies into the records of ministers and items, and tells listeners about
 * used items.
 */
#include "modules/ministers/minister/replies.h"

#include "event/EventManager.h"
#include "modules/ministers/minister/MinisterMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/session/music/MusicMod.h"
#include "value/lists.h"

// With a table in every case, callers can write without first testing whether the player has the
// minister.
Value recordOf(const Value& ministerId) { return tableOr(ministerMod().getMinisterInfo(ministerId)); }

void take(const Value& minister, const Value& reply, std::initializer_list<Taken> fields) {
    for (const auto& [field, from] : fields)
        if (const Value value = reply[from]) minister.set(field, value);
}

void takeUsed(const Value& itemsLeft) {
    for (Value left : itemsLeft.items()) {
        // The count is set before the event goes out, so listeners that ask for it get the new
        // one. The event reports one item used, whatever number is left.
        itemMod().takeLeft(left);
        const Value item = ItemMod::getItemInfoDict(left);
        eventManager().dispatchEvent(
            "item_use", {{"ItemType", item["ItemType"]}, {"ItemId", item["ItemId"]}, {"ItemNum", 1}});
    }
}

void playAcademy(int sound) { musicMod().play("academy", sound); }
