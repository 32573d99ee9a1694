#include "modules/expeditions/crossSiegeLord/SiegeLordGiftMod.h"
#include "modules/expeditions/crossSiegeLord/SiegeLordShopMod.h"
#include "modules/store/recharge/delivery/rows.h"
#include "value/lists.h"

namespace delivery {
namespace {
const Update siegeLordGift(210, ofKind(21), [](const Value& reply) {
    siegeLordGiftMod().updateCrossSiegeLordLimitCashListBuyCount(reply["AffairId"], reply["BuyCount"]);
    crossSiegeLordMod().setRoleData(picked(reply, {"VitData"}));
});

const Update siegeLordShop(220, has("RoleShopGiftBuyStat"),
    [](const Value& reply) { siegeLordShopMod().setSiegeShopCfg(picked(reply, {"RoleShopGiftBuyStat"})); });

const Unlock siegeLordPass({15, 16}, crossSiegeLordMod, [](const Value& unlockId, const Value&) {
    crossSiegeLordMod().setRoleData({{"SpecialType", unlockId}});
});
}
}
