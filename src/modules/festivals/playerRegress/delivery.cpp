/*
 * Hooks the returning player's gifts into the delivery of purchases through static objects, so
 * there is nothing to call. The two updates pass the records in a reply on to
 * playerRegressGiftMod(), and the display shows the award box for reply kinds 10 and 11.
 */
#include "modules/festivals/playerRegress/PlayerRegressGiftMod.h"
#include "modules/store/recharge/delivery/rows.h"
#include "scene/store/purchaseBoxes.h"

namespace delivery {
namespace {
bool isOfReturningPlayer(const Value& reply) { return ofKind(10)(reply) || ofKind(11)(reply); }
// Writes into the reply itself, which showReturnerGift then hands to the box.
void nameGift(const Value& reply) { reply.set("cashName", reply["PlayerRegressGiftName"]); }
void showReturnerGift(const Value& reply, Listeners&) { cashGifyShopDialog::getAwardPack(reply); }

const Display regressBox(60, {.applies = isOfReturningPlayer, .before = nameGift, .show = showReturnerGift});

const Update regressCashGift(100, has("PlayerRegressCashGiftRecord"), [](const Value& reply) {
    playerRegressGiftMod().updatePlayerRegressCashBuyTimes(reply["PlayerRegressCashGiftRecord"]);
});

const Update regressLimitGift(110, has("PlayerRegressLimitGiftRecord"), [](const Value& reply) {
    playerRegressGiftMod().updatePlayerRegressRoleLimitGiftimes(reply["PlayerRegressLimitGiftRecord"]);
});
}
}
