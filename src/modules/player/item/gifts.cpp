/*
 * Keeps the list of gifts for this login and hands out those still waiting. The first use fills it
 * from the role data; later ones work on the same list.
 */
#include "modules/player/item/ItemMod.h"
#include "modules/session/data/DataMod.h"
#include "value/lists.h"

namespace {
constexpr int waiting = 1, received = 2;
}

Value ItemMod::useGiftItemData(GiftUse use, const Value& argument) {
    Value& gifts = login.gifts;
    if (!gifts) gifts = tableOr(dataMod().getRoleData("GiftItemData")["GiftItem"]);
    if (use == markReceived) {
        // The gift stays in the list, so that its GiftId still blocks a second add.
        if (Value gift = findRecord(gifts, {{"GiftId", argument}})) gift.set("HasReceive", received);
    } else if (use == add) {
        if (!argument["HasReceive"]) argument.set("HasReceive", waiting);
        if (findRecord(gifts, {{"GiftId", argument["GiftId"]}})) return gifts;
        gifts.push(argument);
        eventManager().dispatchEvent("update_gift_btn_status");
    }
    return gifts;
}

std::pair<Value, int> ItemMod::getGiftItemData() {
    const Value all = filtered(useGiftItemData(), {{"HasReceive", waiting}});
    return {all[1], all.size()};
}
