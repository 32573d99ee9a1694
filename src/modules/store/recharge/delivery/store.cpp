// Deliveries of gift packs, offers, the monthly passes and the month-end funds.
#include "modules/publisher/buriedPoint/BuriedPointMod.h"
#include "modules/session/archive/ArchiveMod.h"
#include "modules/session/updateTask/syncReply.h"
#include "modules/store/cashGiftShop/CashGiftShopMod.h"
#include "modules/store/givingGifts/GivingGiftsMod.h"
#include "modules/store/groupShopPack/GroupPurchaseMod.h"
#include "modules/store/groupShopPack/GroupShopPackMod.h"
#include "modules/store/limitShop/LimitShopMod.h"
#include "modules/store/monthEndFund/MonthEndFundMod.h"
#include "modules/store/monthlyPass/MonthlyPassMod.h"
#include "modules/store/newKingWarMakes/NewKingWarMakesMod.h"
#include "modules/store/recharge/delivery/delivery.h"
#include "modules/store/recharge/delivery/rows.h"
#include "modules/store/superValuePurchase/SuperValuePurchaseMod.h"
#include "modules/store/timeLimitCashAward/TimeLimitCashAwardMod.h"
#include "modules/store/weeklyCard/WeeklyCardMod.h"
#include "scene/store/purchaseBoxes.h"
#include "tools/text.h"

namespace delivery {
namespace {
using syncReply::tell;

// Cash gifts

bool isExclusive(const Value& reply) {
    return reply["CashGiftActivityRecord"]["ActivityType"] == CashGiftShopMod::exclusive;
}
void showCashGift(const Value& reply, Listeners&) { cashGifyShopDialog::getAwardPack(reply); }

// The flag is kept on the device for each role id. Only a flag that is set gets cleared and saved,
// so later purchases by the same role write nothing, and a role without a flag gets none.
void noteFirstBuy(const Value&) {
    const Value flags = archiveMod().getLocalData()["firstBuyFlag"];
    if (!flags[runtime().rid.text()]) return;
    flags.set(runtime().rid.text(), false);
    archiveMod().save();
}

// An exclusive gift also meets the condition of cashGiftBox, because both look at
// CashGiftActivityRecord. The two conditions alone do not tell them apart, so a change to either
// has to consider the other. Only this one clears the first-buy flag.
const Display exclusiveBox(Box::exclusiveGift, {.applies = isExclusive, .show = showCashGift, .after = noteFirstBuy});
const Display cashGiftBox(Box::cashGift, {.applies = has("CashGiftActivityRecord"), .show = showCashGift});

const Update cashGift(Step::cashGift, has("CashGiftActivityRecord"),
    [](const Value& reply) { cashGiftShopMod().setCashGiftRoleData(reply["CashGiftActivityRecord"]); });

// Gifts that the player's progress unlocked

// The product names the gift: "7_1".
void countMilestoneGift(const Value& reply) {
    // "7_1" splits into "7" and "1", and the second part finds the role's record. An id without an
    // underscore gives a single part, and then nothing is counted, nor is ids[1] read beyond the
    // end.
    const std::vector<std::string> ids = split(reply["ProductId"].text(), "_");
    if (ids.size() < 2) return;
    const Value record = timeLimitCashAwardMod().getRoleRecordByCashTimeLimitId(ids[1]);
    if (record) record.set("BuyCount", record["BuyCount"].integer() + 1);
}

void showMilestoneGift(const Value& reply, Listeners&) { timeLimitCashAwardDialog::getAwardPack(reply); }

// The purchase is counted in the step before the box, so the record already includes it when the
// box is shown.
const Display milestoneBox(
    Box::timeLimitCashAward, {.applies = ofKind(7), .before = countMilestoneGift, .show = showMilestoneGift});

// The super-value purchase and the festival cards

const Update superValue(Step::superValuePurchase, has("SuperWelfareRecord"),
    [](const Value& reply) { superValuePurchaseMod().updateRoleRecord(reply["SuperWelfareRecord"]); });

// The purchase record goes into the module first and the red point is worked out next. The events
// come last, because whoever hears them may read both.
const Update weeklyCard(Step::weeklyCard, hasEntries("FestivalCashRoleRecord"), [](const Value& reply) {
    const Value purchase = reply["FestivalCashRoleRecord"];
    weeklyCardMod().updateRechargeCfg(purchase);
    weeklyCardMod().getSummaryRed(false);
    tell({"update_group_shop_left_tab_red"}, WeeklyCardMod::tabKeyOf(purchase));
    tell({"ui_update_new_group_purchase_btn_point"});
    tell({"weekly_card_recharge_success"}, purchase["ActivityId"]);
});

// Offers that the player's actions opened

void countOffer(const Value& reply) {
    // The shortened list replaces the one in the reply itself, so that showOffer, which reads the
    // same reply later, shows no empty awards.
    if (reply["AwardList"]) reply.set("AwardList", withoutEmpty(reply["AwardList"]));
    givingGiftsMod().rechargeUpdaterGiftData(reply["PushGiftRole"]);
}

void showOffer(const Value& reply, Listeners&) {
    // The name that the module holds comes first. The reply's GiftName serves only when that one
    // is empty.
    const std::string& name = givingGiftsMod().getCurGiftName();
    givingGiftsDialog::getAwardPopup(name.empty() ? reply["GiftName"].text() : name, reply["AwardList"]);
}

void tellOfOffer(const Value&) { tell({"buy_listener", "show_givingGift_btn"}); }

const Display offerBox(
    Box::givingGift, {.applies = ofKind(24), .before = countOffer, .show = showOffer, .after = tellOfOffer});

// The shop's limited gifts

bool isBoundGift(const Value& reply) {
    // Kind 36 is not enough: the kind read from the product id must be the limited shop's, too.
    // Other replies of kind 36 are left to other rows.
    return ofKind(36)(reply) && kindOf(reply["ProductId"]) == limitShop::PRODUCT_ID;
}
void showBoundGift(const Value& reply, Listeners&) { limitShopDialog::showLimitGiftAwardBox(reply["AwardList"]); }

// This runs after the box, which needs nothing but AwardList. Without BoundGiftRole the award is
// still shown, and the shop's data stays as it was.
void countBoundGift(const Value& reply) {
    if (reply["BoundGiftRole"]) limitShopMod().updateResponseData(reply);
}

const Display boundGiftBox(Box::boundGift, {.applies = isBoundGift, .show = showBoundGift, .after = countBoundGift});

// The group purchase

const Update groupPurchase(Step::groupPurchase, hasEntries("GroupPurchasePayFeedBack"), [](const Value& reply) {
    // Counts and red dot are both stored before the two events, so that a tab or button that
    // redraws on them finds the new state. The first event carries the key of the group purchase
    // tab alone.
    const Value purchase = reply["GroupPurchasePayFeedBack"];
    groupPurchaseMod().takeCounts(purchase["GiftId"].integer(), purchase);
    groupPurchaseMod().setGroupShopRed(purchase["RedDot"]);
    tell({"update_group_shop_left_tab_red"}, GroupShopPackMod::keyOf(GroupShopPackMod::Tab::groupPurchase));
    tell({"ui_update_new_group_purchase_btn_point"});
});

// The passes

const Unlock monthlyPass({22, 23, 24}, [](const Value&, const Value& reply) {
    // Only MonthlyRepeatRole is handed on, so that the other fields of the reply, such as its
    // awards, do not end up among the module's values. The tabs are told after that, since they
    // show these values.
    monthlyPassMod().updateSpecValueTo(picked(reply, {"MonthlyRepeatRole"}));
    tell({"monthly_pass_recharge_success"});
    monthlyPassMod().tellTab(WeeklyTaskPass::levelTab);
    monthlyPassMod().tellTab(WeeklyTaskPass::repeatTab);
    buriedPointMod().sdkSendEvent("Imperial_War_Order");
});

// It follows the same order as the monthly pass: values first, then the success event, then the
// tabs. Here the level and task tabs are told, not the repeat tab.
const Update kingWarMakes(Step::kingWarMakes, has("NewMonthlyRole"), [](const Value& reply) {
    newKingWarMakesMod().updateSpecValueTo(picked(reply, {"NewMonthlyRole"}));
    tell({"king_war_makes_recharge_success"});
    newKingWarMakesMod().tellTab(WeeklyTaskPass::levelTab);
    newKingWarMakesMod().tellTab(WeeklyTaskPass::taskTab);
});

// The month-end funds

const Update monthEndFund(Step::monthEndFund, ofKind(30, "RoleMonthEndFundData"), [](const Value& reply) {
    // The fund's id is taken from the record itself, and all three updates below use it. Several
    // funds can thus be kept side by side without one purchase touching another.
    const Value record = reply["RoleMonthEndFundData"], id = record["ActivityId"];
    monthEndFundMod().updateRoleMonthEndFundData(id, record);
    // The activity is marked as bought apart from the role's record. Both are in place before the
    // red point is updated and before any event goes out.
    monthEndFundMod().updateMonthEndFundActivityData(id, {{"ActivityId", id}, {"IsPurchase", true}});
    monthEndFundMod().updateMonthEndFundRedPoint(id, true);
    tell({"month_end_fund_cancel_talk_box"});
    // These event names end in the fund's id: for id 5 the first is
    // "update_month_end_fund_main_dialog_event_5". Only listeners for that very fund hear them,
    // while the events told before and after this loop have no id.
    for (const char* event : {"update_month_end_fund_main_dialog_event_", "ui_update_month_end_fund_btn_visible_",
             "ui_update_month_end_fund_btn_point_"})
        eventManager().dispatchEvent(event + id.text());
    tell({"update_and_sort_month_end_fund_btn"});
});
}
}
