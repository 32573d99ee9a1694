/*
 * Hooks cash gifts into the handling of purchase replies: the update passes the purchase to the
 * module's records, and the displays show the awards, with a further step after exclusive gifts.
 */
#include "modules/session/archive/ArchiveMod.h"
#include "modules/store/cashGiftShop/CashGiftShopMod.h"
#include "modules/store/recharge/delivery/rows.h"
#include "scene/store/purchaseBoxes.h"

namespace delivery {
namespace {
bool isExclusive(const Value& reply) {
    return reply["CashGiftActivityRecord"]["ActivityType"] == CashGiftShopMod::exclusive;
}

void showCashGift(const Value& reply, Listeners&) { cashGifyShopDialog::getAwardPack(reply); }

void noteFirstBuy(const Value&) {
    const Value flags = archiveMod().getLocalData()["firstBuyFlag"];
    // The flag is kept per role. Once it is down nothing is written, which spares a save on later
    // purchases.
    if (!flags[runtime().rid.text()]) return;
    flags.set(runtime().rid.text(), false);
    archiveMod().save();
}

const Display exclusiveBox(30, {.applies = isExclusive, .show = showCashGift, .after = noteFirstBuy});
const Display cashGiftBox(40, {.applies = has("CashGiftActivityRecord"), .show = showCashGift});

const Update cashGift(90, has("CashGiftActivityRecord"),
    [](const Value& reply) { cashGiftShopMod().setCashGiftRoleData(reply["CashGiftActivityRecord"]); });
}
}
