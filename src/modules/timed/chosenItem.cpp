/*
 * Counts are asked anew at each call, so a choice that has run out gives way to the first owned
 * row.
 */
#include "modules/timed/chosenItem.h"

#include "modules/player/item/ItemMod.h"

Value chosenItem(const Value& chosen, const Value& rows, const Value& itemType, const Value& activityId) {
    const auto isOwned = [&](const Value& itemId) { return itemMod().getItemNum(itemType, itemId, activityId) > 0; };
    if (chosen && isOwned(chosen)) return chosen;
    for (const Value& row : rows.items())
        if (isOwned(row["ItemId"])) return row["ItemId"];
    return 0;
}
