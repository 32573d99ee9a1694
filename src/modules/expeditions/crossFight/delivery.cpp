/*
 * Hands the ShopRole of an update 230 to the shop, then tells the views and works the vote's red
 * dot out anew.
 */
#include "modules/expeditions/crossFight/CrossFightShopMod.h"
#include "modules/expeditions/crossFight/schedule.h"
#include "modules/store/recharge/delivery/rows.h"

namespace delivery {
namespace {
const Update crossFightShop(230, hasEntries("ShopRole"), crossFightMod, [](const Value& reply) {
    crossFightShopMod().takeShopRole(reply["ShopRole"]);
    eventManager().dispatchEvent("update_cross_fight_cash_gift_Limit");
    crossFight::getVoteRed();
});
}
}
