/*
 * Shows bought island gifts and records bought pass unlocks in the player's island data. The
 * display takes a reply that `isGift` accepts, strips its award list and opens a popup, with an
 * event to follow it as a callback.
 */
#include "modules/store/recharge/delivery/delivery.h"
#include "modules/expeditions/island/IslandAwardMod.h"
#include "modules/expeditions/island/tables.h"
#include "modules/store/recharge/delivery/rows.h"
#include "scene/island/IslandUi.h"

namespace delivery {
namespace {
bool isGift(const Value& reply) {
    return reply["BuffList"] || kindOf(reply["ProductId"]) == island::getIslandConstant("gift_product_id");
}

void showIslandGift(const Value& reply, Listeners&) {
    // The stripped list is written into the reply itself, so the event sent by the callback
    // carries the same awards as the popup.
    reply.set("AwardList", withoutEmpty(reply["AwardList"]));
    islandUi().getChargeGiftAwardPopups(
        {{"CashGiftLv", reply["CashGiftLv"].integer(1)}, {"BuffList", tableOr(reply["BuffList"])},
            {"AwardList", reply["AwardList"]}},
        [reply] { eventManager().dispatchEvent("island_second_dialog_check_gift_event_order", reply); });
}

const Display islandGift(110, {.applies = isGift, .event = islandMod, .show = showIslandGift});

const Unlock islandPass({IslandAwardMod::purchases.upToLevel, IslandAwardMod::purchases.everyRow}, islandMod,
    [](const Value& unlockId, const Value&) {
        // `betterUnlock` gets the type already held along with the bought one, so the held type
        // has a say in what is stored.
        const Value held = islandMod().getIslandRoleData()["SpecialType"];
        islandMod().setIslandRoleData({{"SpecialType", betterUnlock(unlockId, held)}});
    });
}
}
