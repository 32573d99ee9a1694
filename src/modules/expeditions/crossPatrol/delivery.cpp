/*
 * Registers what happens in the patrol when a purchase is delivered: shop and gift counts are
 * taken from the reply, and a pass purchase raises the unlock type.
 */
#include "modules/expeditions/crossPatrol/CrossPatrolGiftMod.h"
#include "modules/store/recharge/delivery/rows.h"
#include "value/lists.h"

namespace delivery {
namespace {
const Update patrolShop(320, ofKind(38), crossPatrolMod,
    [](const Value& reply) { crossPatrolMod().setShopRoleRecord(picked(reply, {"AdvancedBuyStat"})); });

const Update patrolGift(330, ofKind(39), crossPatrolMod, [](const Value& reply) {
    crossPatrolGiftMod().updateCrossPatrolSubGiftData(reply["AffairId"], reply["BuyCount"]);
});

const Unlock patrolPass({29, 30}, crossPatrolMod, [](const Value& unlockId, const Value&) {
    // The bought id is weighed against the held one instead of simply replacing it, so the order
    // of purchases need not decide the result.
    const Value held = crossPatrolMod().getRoleData()["RechargeUnlockType"];
    crossPatrolMod().setRoleData({{"RechargeUnlockType", betterUnlock(unlockId, held)}});
});
}
}
