/*
 * Takes over what the reply to a purchase brings for the cards, the first recharge, the growth
 * plan, the funds and the VIP packs. A Display pairs a test of the reply with the box to show, an
 * Update pairs a test with a write into the module that keeps the data. Where an Update also tells
 * events it stores first, so that buttons and red points redrawn on them find the new values. The
 * blocks do not call each other; what they share is the reply.
 */
#include "modules/player/role/RoleMod.h"
#include "modules/publisher/buriedPoint/BuriedPointMod.h"
#include "modules/rewards/welfare/FirstRechargeMod.h"
#include "modules/rewards/welfare/GeneralFundMod.h"
#include "modules/rewards/welfare/GrowthPlanMod.h"
#include "modules/rewards/welfare/LimitFundMod.h"
#include "modules/rewards/welfare/NationalFundMod.h"
#include "modules/rewards/welfare/PlanCardMod.h"
#include "modules/rewards/welfare/VipPackMod.h"
#include "modules/rewards/welfare/WelfareMod.h"
#include "modules/session/updateTask/syncReply.h"
#include "modules/store/recharge/delivery/rows.h"
#include "scene/store/purchaseBoxes.h"
#include "ui/GameUi.h"
#include "value/successors.h"

namespace delivery {
namespace {
using syncReply::tell;
using Recharge = GameUi::Recharge;

// For blocks that have no single telling field: takeValues then picks out what the reply does
// hold, perhaps nothing.
bool always(const Value&) { return true; }

// A name that the reply lacks is passed over, so the stored value survives a reply that brings
// only some of the fields.
void takeValues(const Value& reply, std::initializer_list<const char*> names) {
    for (const char* name : names)
        if (reply[name]) welfareMod().updateWelfareData(name, reply[name]);
}

// The cards

// Without awards there is no box behind which the buyer could be told.
template <Recharge card> void showCard(const Value& reply, Listeners& listeners) {
    if (reply["AwardList"].size() == 0) return;
    gameUi().rechargeAwardBox(card, reply["AwardList"], [success = listeners.success, reply] { success(reply); });
    // The box now holds its own copy and calls it with the reply. Clearing this one keeps the
    // buyer from being told a second time, and it must come after the capture, or the box would
    // hold an empty listener.
    listeners.success = {};
}

// The card also names the pet that is now current, so buying the other card later replaces it.
void bringPet(PlanCardMod::Card card, const char* trackedAs) {
    welfareMod().updateWelfareData("CurrentAnimal", card);
    tell({"change_monthCard_or_yearCard_Image", "update_map_tips_for_cat"});
    buriedPointMod().sdkSendEvent(trackedAs);
}

const Display monthCardBox(10, {.applies = has("MonthPlanExpireTime"), .show = showCard<Recharge::monthCard>});
const Display yearCardBox(20, {.applies = has("YearPlanExpireTime"), .show = showCard<Recharge::yearCard>});

const Update monthCard(10, has("MonthPlanExpireTime"), [](const Value& reply) {
    takeValues(reply, {"MonthPlanExpireTime", "MonthPlanCatStage", "FirstAdoptCatDay", "CatAccompanyDay", "Unlock",
                          "CurrentCat", "ChangeCatNextTime"});
    bringPet(PlanCardMod::month, "Month_Card");
});

const Update monthCardAwards(20, always, [](const Value& reply) {
    takeValues(reply, {"MonthPlanDayStatus", "MonthPlanWeekStatus"});
});

const Update yearCard(30, has("YearPlanExpireTime"), [](const Value& reply) {
    takeValues(reply, {"YearPlanExpireTime", "FirstAdoptDogDay", "DogAccompanyDay"});
    bringPet(PlanCardMod::year, "Year_Card");
});

const Update yearCardAwards(40, always, [](const Value& reply) {
    takeValues(reply, {"YearPlanDayStatus", "YearPlanWeekStatus"});
});

// The first recharge

const Update firstRechargeTime(50, has("FirstRechargeTime"),
    [](const Value& reply) { roleMod().updateRoleInfo("FirstRechargeTime", reply["FirstRechargeTime"]); });

// Writes a plain 1 because the condition lets no other value through. A reply without the flag
// leaves the role info as it was.
const Update specialFirstRecharge(
    60, isOne("IsSpecialFirstRecharge"), [](const Value&) { roleMod().updateRoleInfo("IsSpecialFirstRecharge", 1); });

const Update specialTiers(70, has("SpecialFirstRechargeStatus"), [](const Value& reply) {
    firstRechargeMod().getFirstRechargeGetStatus(reply["SpecialFirstRechargeStatus"]);
    tell({"ui_update_first_recharge_btn", "ui_update_vip_info_btn_visible"});
});

// The growth plan

void showPlan(const Value& reply, Listeners&) { welfareDialog::buyNewGrowthPlanSuccess(reply["AwardList"]); }

// The box takes its awards from the reply and not from the module, so it does not depend on
// growthPlanBought having run.
const Display growthPlanBox(70, {.applies = has("RoleNewGrowthPlanData"), .show = showPlan});

const Update growthPlanBought(80, has("RoleNewGrowthPlanData"),
    [](const Value& reply) { growthPlanMod().updateNewGrowthPlanData(reply["RoleNewGrowthPlanData"]); });

// The funds

bool isNationalFund(const Value& reply) { return ofKind(6)(reply) && reply["FundType"].integer() >= 1; }

const Update nationalFund(150, isNationalFund, [](const Value& reply) {
    const Value kind = reply["FundType"], steps = reply["AchieveStatus"];
    // Step 1 is left out. With five entries in AchieveStatus the loop hands on steps 2 to 5, each
    // with its own status.
    for (int step = 2; step <= steps.length(); step++) nationalFundMod().setGetNationalFunRed(kind, step, steps[step]);
    nationalFundMod().setFundBuyStatus(reply["HasPurchase"], kind);
    // The event name carries the kind, so for kind 2 only the listeners of
    // "update_national_fund_visible_2" hear of it.
    eventManager().dispatchEvent("update_national_fund_visible_" + kind.text());
    tell({"ui_update_welfare_btn_point"});
    buriedPointMod().sdkSendEvent("National_Strength_Fund");
});

void showLimitFund(const Value& reply, Listeners&) { gameUi().rechargeAwardBox(Recharge::plain, reply["AwardList"]); }

const Display limitFundBox(80, {.applies = has("LimitFundData"), .show = showLimitFund});

// Meanwhile the next fund may have taken its place.
void takeLimitFunds(const Value& bought) {
    const Value present = Value::table();
    for (const auto& [kind, fund] : bought.fields()) {
        // Compares by kind what was bought with what is stored now. If the reply brings kinds 1
        // and 2 and the stored fund of kind 2 has already moved on, only kind 1 enters the table,
        // and the newer fund is not overwritten by the older one.
        const Value known = limitFundMod().getLimitFundData(LimitFundMod::Kind(kind.integer()))["FundId"];
        if (!isSuccessor(fund["FundId"], known)) present.set(kind, fund);
    }
    limitFundMod().updateNewLimitFundData(present);
}

const Update limitFund(160, hasEntries("LimitFundData"), [](const Value& reply) {
    takeLimitFunds(reply["LimitFundData"]);
    tell({"update_emperor_red_point_visible", "update_emperor_fund_btn_visible", "update_concubine_red_point_visible",
             "update_concubine_fund_btn_visible"},
        reply);
    tell({"ui_update_welfare_btn_point"});
});

// MinisterFundData alone decides whether this runs; the other two fields are handed on as they
// come, present or not.
const Update generalFund(280, has("MinisterFundData"), [](const Value& reply) {
    generalFundMod().setGenralFund(reply["MinisterFundData"], reply["MinisterFundRedData"], reply["RealActiveness"]);
});

const Update vipPack(
    270, has("RoleRecord"), [](const Value& reply) { vipPackMod().setRoleRecord(reply["RoleRecord"]); });
}
}
