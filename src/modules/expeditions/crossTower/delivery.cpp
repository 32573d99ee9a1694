/*
 * Ties the tower's purchases to the delivery of recharges. A limited gift shows its awards and is
 * then counted off the offers; a pass unlock is written into the role record and reported for
 * advertising.
 */
#include "configs/CfgManager.h"
#include "modules/expeditions/crossTower/CrossTowerMod.h"
#include "modules/expeditions/crossTower/TowerGiftMod.h"
#include "modules/publisher/adExt/AdExtMod.h"
#include "modules/store/recharge/delivery/rows.h"
#include "scene/crossTower/CrossTowerUi.h"
#include "tools/firstOf.h"

namespace delivery {
namespace {
void showTowerGift(const Value& reply, Listeners&) {
    crossTowerUi().createTowerRedPopups("get_limit_gift_award_event", {{"awardList", reply["AwardList"]}});
}

void countGift(const Value& reply) {
    // A reply without BuyCount counts as one purchase. The removal precedes the event, so
    // listeners find the offers already updated.
    towerGiftMod().removeCrossTowerLimitGift(reply["AffairId"], firstOf({reply["BuyCount"], 1}));
    eventManager().dispatchEvent("update_limit_gift_status", reply["AffairId"]);
}

const Display towerGift(180,
    {.applies = ofKind(TowerGiftMod::productKind), .event = crossTowerMod, .show = showTowerGift, .after = countGift});

const Unlock towerPass({20, 21}, crossTowerMod, [](const Value& unlockId, const Value&) {
    const Value held = crossTowerMod().getCrossTowerRoleData()["RechargeUnlockType"];
    // The new unlock is weighed against the one already held instead of simply replacing it.
    crossTowerMod().updateCrossTowerRoleData({{"RechargeUnlockType", betterUnlock(unlockId, held)}});
    adExtMod().sendAdExt(cfgManager()["enum"]["AD_EXT_BURIED"]["CROSS_TOWER_ACTIVE_BUY"],
        Value::list({crossTowerMod().getTowerLocalData()["enterType"]}));
});
}
}
