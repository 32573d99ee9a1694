/*
 * Each function takes or picks out the award list, finds the pack's name in a source of its own
 * and leaves the box to showPack.
 */
#include "scene/store/purchaseBoxes.h"

#include "configs/CfgManager.h"
#include "modules/social/love/LoveTables.h"
#include "modules/store/cashGiftShop/CashGiftShopMod.h"
#include "ui/GameUi.h"

namespace {
// An empty name leads to the plain award box, which takes none; showLimitGiftAwardBox relies on
// that.
void showPack(const Value& awards, const std::string& name) {
    name.empty() ? gameUi().getAwardBox(awards) : gameUi().getAwardPack(awards, name);
}
}

void cashGifyShopDialog::getAwardPack(const Value& reply) {
    const CashGiftShopMod& gifts = cashGiftShopMod();
    // The gift's name is looked up even if the reply has a `cashName`, as it is an argument of
    // text().
    showPack(reply["AwardList"], reply["cashName"].text(gifts.getName(gifts.getGift(reply["CashGiftActivityRecord"]))));
}

void timeLimitCashAwardDialog::getAwardPack(const Value& reply) {
    showPack(reply["AwardList"], cfgManager().contents("SHOP")["MILESTONES"].text());
}

void loveUi::createFeastGiftSuccessBox(const Value& reply) {
    showPack(reply["AwardList"], loveTables().getTcCrossCoupleFeastById(reply["GiftId"])["Name"].text());
}

void givingGiftsDialog::getAwardPopup(const std::string& name, const Value& awards) { showPack(awards, name); }

void welfareDialog::buyNewGrowthPlanSuccess(const Value& awards) {
    showPack(awards, cfgManager().contents("PAYMENT")["GROWTH_PLAN"].text());
}

void limitShopDialog::showLimitGiftAwardBox(const Value& awards) { showPack(awards, {}); }
