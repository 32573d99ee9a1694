// Deliveries of what the patrol sells.
#include "modules/expeditions/crossPatrol/CrossPatrolGiftMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/store/recharge/delivery/rows.h"
#include "tools/lists.h"
#include "value/lists.h"

namespace delivery {
namespace {
// The delivery has saved all awards but those items of an event that name none.
void saveEventItems(const Value& reply) {
    // Both conditions are needed. Of two such items, one with an `ActivityId` and one without,
    // only the second is saved here; taking the first as well would count it twice.
    const auto namesNoEvent = [](const Value& award) {
        const Value type = ItemMod::getItemInfoDict(award)["ItemType"];
        return (type == ITEMTYPE::ITEM_ACTIVITY || type == ITEMTYPE::CROSS_PATROL_FEATURE) && !award["ActivityId"];
    };
    itemMod().saveAwardList(filter(reply["AwardList"], namesNoEvent), crossPatrolMod().itemsId());
}

const Update patrolShop(Step::patrolShop, ofKind(38), [](const Value& reply) {
    saveEventItems(reply);
    // Only this one field is passed on, so that the rest of the reply does not end up in the
    // shop's record.
    crossPatrolMod().setShopRoleRecord(picked(reply, {"AdvancedBuyStat"}));
});

// Sets the bought count to the one in the reply instead of adding to it, so a repeated reply does
// no harm to it.
const Update patrolGift(Step::patrolGift, ofKind(39), [](const Value& reply) {
    saveEventItems(reply);
    crossPatrolGiftMod().updateCrossPatrolSubGiftData(reply["AffairId"], reply["BuyCount"]);
});

// Both passes share the function, and the stored number tells which of them was paid for.
const Unlock patrolPass({29, 30}, [](const Value& unlockId, const Value&) {
    crossPatrolMod().setRoleData({{"RechargeUnlockType", unlockId}});
});
}
}
