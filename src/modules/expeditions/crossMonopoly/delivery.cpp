/*
 * Registers what a paid delivery of the board event does, as file-level constants. A reply is
 * matched by its kind; `before` brings it into the player's record, `show` opens the popup if
 * there is one, and `after` tells the open views. The steps share the reply itself, so what
 * `before` writes into it can be read by `show`. The event is named by its function rather than
 * its object, so the constants don't fetch the module themselves.
 */
#include "configs/CfgManager.h"
#include "enum/CROSS_MONOPOLY_ACTIVITY.h"
#include "enum/ITEMTYPE.h"
#include "modules/expeditions/crossMonopoly/CrossMonopolyMod.h"
#include "modules/expeditions/crossMonopoly/MonopolyDiceMod.h"
#include "modules/expeditions/crossMonopoly/gains.h"
#include "modules/expeditions/crossMonopoly/tables.h"
#include "modules/player/item/ItemMod.h"
#include "modules/store/recharge/delivery/rows.h"
#include "modules/timed/shownAwards.h"
#include "scene/crossMonopoly/CrossMonopolyUi.h"
#include "scene/crossMonopoly/MonopolyGridUi.h"
#include "tools/lists.h"

namespace delivery {
namespace {
void tellVitality() {
    eventManager().dispatchEvent("update_monopoly_vit");
    eventManager().dispatchEvent("update_battle_ui_vit");
}

// Keeps one record per gift. If gift 7 is held with 1 purchase and the reply says 2, the held row
// is changed to 2; an unknown gift is added as it came. A reply without such a record changes
// nothing.
void countPurchase(const Value& bought) {
    if (!bought.isTable()) return;
    const Value records = crossMonopolyMod().role().make("ActivityCashGiftRecords");
    if (const Value known = findById(records, "CashGiftId", bought["CashGiftId"]))
        known.merge(picked(bought, {"DailyPurchaseTimes"}));
    else records.push(bought);
}

// Adds up the vitality among the awards: with 20 remaining, awards of 5 and 10 make 25, then 35.
// The new sum is stored before the views are told, as they would otherwise draw the old one. The
// purchase is counted even if the gift holds no vitality.
void takeCashGift(const Value& reply) {
    for (const Value& award : filtered(reply["AwardList"], {{"ItemType", ITEMTYPE::MONOPOLY_VIT}}).items()) {
        const Value vitality = crossMonopolyMod().role().make("Vit");
        vitality.set("Remaining", vitality["Remaining"].integer() + award["Count"].integer());
        tellVitality();
        showVitalityGain(award["Count"].number());
    }
    countPurchase(reply["ActivityCashGiftRoleRecord"]);
    eventManager().dispatchEvent("update_monopoly_vit_buy");
}

// For deliveries that need no popup from here: vitality has been shown by takeCashGift already.
void showNothing(const Value&, Listeners&) {}

const Display vitality(120, {.applies = ofKind(crossMonopoly::cashGift),
                                .event = crossMonopolyMod,
                                .before = takeCashGift,
                                .show = showNothing});

// Other events sell their figures as such gifts, too. A new figure shows itself.
bool bringsFigure(const Value& reply) {
    // The kind is taken from what getItemInfoDict finds for the award, not from the award's own
    // `ItemType` as in takeCashGift.
    const auto isFigure = [](const Value& award) {
        return ItemMod::getItemInfoDict(award)["ItemType"] == ITEMTYPE::MONOPOLY_IMAGE_ITEM;
    };
    return ofKind(crossMonopoly::cashGift)(reply) && filter(reply["AwardList"], isFigure).size() > 0;
}
// Unlike the other displays here it is tied to no event. A reply that fits it is of the same kind
// as those for `vitality`.
const Display figure(125, {.applies = bringsFigure, .show = showNothing});

void unlockPool(const Value&) { crossMonopolyMod().updateCrossMonopolyRoleDate({{"IsUnlockAwardPool", 1}}); }

void showPool(const Value& reply, Listeners&) { crossMonopolyUi().createMonopolyRedPopups("bai_bao_award_pop", reply); }
void tellPool(const Value&) { eventManager().dispatchEvent("update_bai_bao_bag_status"); }

const Display pool(130, {.applies = ofKind(crossMonopoly::awardPool),
                            .event = crossMonopolyMod,
                            .before = unlockPool,
                            .show = showPool,
                            .after = tellPool});

// The dice module gets the new figures first, so that whoever hears the event finds them in place.
void takeInvestment(const Value& reply) {
    monopolyDiceMod().updateInvestData(reply);
    eventManager().dispatchEvent("clean_starting_grid_popups");
}

// The discount is looked up with the lap held to the limit, while the number shown is the lap of
// the reply. With a limit of 21, lap 25 shows the ratio of lap 21 and the number 25.
void showInvestment(const Value& reply, Listeners&) {
    const Value row = crossMonopoly::getStartGridInvestCfgData(crossMonopoly::cashInvestment, reply["Laps"]);
    const Value shown = {{"strs", cfgManager().contents("CROSS_MONOPOLY")["STARTING_GRID"][8][3]},
        {"discount", row["InvestRatio"]}, {"num", reply["Laps"]}};
    monopolyGridUi().startingGridRedPopups(reply, shown, [] {
        // Asked when the callback runs, not when the popup opens: the player may have left the
        // board by then.
        if (crossMonopolyMod().getLocalData()["InSecondView"]) monopolyGridUi().turnsUpgradeDialog();
    });
}

const Display investment(140, {.applies = ofKind(crossMonopoly::paidInvestment),
                                  .event = crossMonopolyMod,
                                  .savesAwards = true,
                                  .before = takeInvestment,
                                  .show = showInvestment});

// `double` must be set before the reply goes into the record, and showMonopolyGift passes the same
// reply on to the popup. Looking up the buff also notes it in the local data.
void takeMonopolyGift(const Value& reply) {
    reply.set(
        "double", crossMonopoly::checkUseBuffType(reply["UseBuffDict"], CROSS_MONOPOLY_ACTIVITY::GRID_TYPE::GIFT));
    crossMonopolyMod().updatePartialRoleDate(reply);
    tellVitality();
}

void showMonopolyGift(const Value& reply, Listeners&) {
    // The amount is kept from the reply, but the cell is read when the callback runs. On cell 12
    // the event's name ends in `_12`; without a cell or with an amount of 0 nothing is sent.
    monopolyGridUi().giftGridRedPopups(reply, [lanterns = reply["AllianceAwardVit"].integer()] {
        const Value cell = crossMonopolyMod().ownToken()["OldGridId"];
        if (lanterns > 0 && cell)
            eventManager().dispatchEvent("get_vit_play_effect_with_push_3104_" + cell.text(), lanterns);
    });
}

void closeGiftView(const Value&) { eventManager().dispatchEvent("close_gift_view_for_recharge"); }

const Display monopolyGift(150, {.applies = ofKind(crossMonopoly::paidGift),
                                    .event = crossMonopolyMod,
                                    .before = takeMonopolyGift,
                                    .show = showMonopolyGift,
                                    .after = closeGiftView});

// What is stored is betterUnlock's choice between the new unlock and the one held, so the new one
// does not simply replace it.
const Unlock monopolyPass({13, 14}, crossMonopolyMod, [](const Value& unlockId, const Value&) {
    const Value held = crossMonopolyMod().role()["RechargeUnlockType"];
    crossMonopolyMod().updateCrossMonopolyRoleDate({{"RechargeUnlockType", betterUnlock(unlockId, held)}});
});
}
}
