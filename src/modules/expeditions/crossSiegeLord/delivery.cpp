/*
 * Registers what the conquest does when a purchase is delivered: how its gift box is shown, which
 * records change, and how its pass is unlocked. The objects register by being constructed, and
 * their functions run later, when a delivery matches.
 */
#include "modules/expeditions/crossSiegeLord/SiegeLordGiftMod.h"
#include "modules/expeditions/crossSiegeLord/SiegeLordShopMod.h"
#include "modules/store/recharge/delivery/rows.h"
#include "value/lists.h"

namespace delivery {
namespace {
void showGiftWithStamina(const Value& reply, Listeners& listeners) {
    const Value stamina = {{"ItemType", "VIT"}, {"Count", reply["AddVit"]}};    // only shown: it is no item
    // The stamina is put behind the real awards in the reply itself, because showPlainAwards()
    // reads the list from there.
    reply.set("AwardList", joined({reply["AwardList"], Value::list({stamina})}));
    showPlainAwards(reply, listeners);
}

const Display siegeLordGiftBox(155, {.applies = ofKind(21), .event = crossSiegeLordMod, .show = showGiftWithStamina});

const Update siegeLordGift(210, ofKind(21), crossSiegeLordMod, [](const Value& reply) {
    siegeLordGiftMod().updateCrossSiegeLordLimitCashListBuyCount(reply["AffairId"], reply["BuyCount"]);
    crossSiegeLordMod().setRoleData(picked(reply, {"VitData"}));
});

const Update siegeLordShop(220, has("RoleShopGiftBuyStat"), crossSiegeLordMod,
    [](const Value& reply) { siegeLordShopMod().setSiegeShopCfg(picked(reply, {"RoleShopGiftBuyStat"})); });

const Unlock siegeLordPass({15, 16}, crossSiegeLordMod, [](const Value& unlockId, const Value&) {
    // The new unlock is weighed against the one held, so that betterUnlock() decides which stays
    // rather than the order of purchase.
    const Value held = crossSiegeLordMod().getRoleData()["SpecialType"];
    crossSiegeLordMod().setRoleData({{"SpecialType", betterUnlock(unlockId, held)}});
});
}
}
