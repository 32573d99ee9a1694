/*
 * Registers what follows a purchase for the event: for a gift, its popup and the update of the
 * records; for the pass, the better unlock and a report to the ad module.
 */
#include "configs/CfgManager.h"
#include "modules/expeditions/crossCeladon/CeladonAffairMod.h"
#include "modules/expeditions/crossCeladon/CrossCeladonMod.h"
#include "modules/publisher/adExt/AdExtMod.h"
#include "modules/store/recharge/delivery/rows.h"
#include "scene/crossCeladon/CrossCeladonEventUi.h"

namespace delivery {
namespace {
void showCeladonGift(const Value& reply, Listeners&) {
    const std::int64_t forAlliance = reply["AlliesAwardVit"].integer();
    // The amount is captured by value, so the callback does not depend on the reply still being
    // there. Without vitality for the alliance no effect is played.
    crossCeladonEventUi().createCeladonGiftRedPopups(reply["AwardList"], forAlliance, [forAlliance] {
        if (forAlliance > 0) eventManager().dispatchEvent("play_allies_gift_effect");
    });
}

void takeCeladonGift(const Value& reply) {
    eventManager().dispatchEvent("close_gift_view_for_recharge");
    // The records are updated before the vitality event, so that listeners who read them find the
    // new amount.
    crossCeladonMod().updateCeladonPartialRoleDate(reply);
    eventManager().dispatchEvent("update_celadon_vit");
}

const Display celadonGift(160, {.applies = ofKind(CeladonAffairMod::giftProductKind),
                                   .event = crossCeladonMod,
                                   .show = showCeladonGift,
                                   .after = takeCeladonGift});

const Unlock celadonPass({17, 18}, crossCeladonMod, [](const Value& unlockId, const Value&) {
    // The new unlock is weighed against the one already held instead of simply replacing it.
    const Value held = crossCeladonMod().getCrossCeladonRoleDate()["RechargeUnlockType"];
    crossCeladonMod().updateCrossCeladonRoleDate({{"RechargeUnlockType", betterUnlock(unlockId, held)}});
    adExtMod().sendAdExt(cfgManager()["enum"]["AD_EXT_BURIED"]["CROSS_CELADON_ACTIVE_BUY"],
        Value::list({crossCeladonMod().getCeladonLocalData()["enterType"]}));
});
}
}
