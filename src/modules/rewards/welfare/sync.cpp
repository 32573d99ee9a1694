/*
 * Hands the welfare parts of a sync reply to the modules that keep them and then tells the buttons
 * and red points that depend on them. The blocks hang on either the entrances or the state part of
 * the sync, and work independently of each other.
 */
#include "modules/rewards/welfare/FirstRechargeMod.h"
#include "modules/rewards/welfare/GeneralFundMod.h"
#include "modules/rewards/welfare/GrowthPlanMod.h"
#include "modules/rewards/welfare/LimitFundMod.h"
#include "modules/rewards/welfare/VipPackMod.h"
#include "modules/session/updateTask/syncReply.h"

namespace {
const SyncBlock growthPlan(syncReply::entrances, 110, [](const Value& reply) {
    const Value isLit = reply["NewGrowthPlanRedDot"];
    growthPlanMod().setGrowthPlanAwardRed(isLit.integer() != 0);
    // This event gets both dots, though only the new plan's is stored above.
    syncReply::tell({"ui_update_welfare_btn_point"}, Value::list({reply["GrowthPlanRedDot"], isLit}));
    syncReply::tell({"ui_update_new_growth_plan_btn_visible"}, isLit);
    syncReply::tell({"ui_update_vip_info_btn_point", "ui_update_vip_info_btn_visible"});
});
const SyncBlock limitFunds(syncReply::entrances, 170, "LimitFundData", [](const Value& funds, const Value&) {
    using enum LimitFundMod::Missing;
    // An empty table means that the funds are over. If it has entries, a kind missing from it
    // stays as it is.
    limitFundMod().updateNewLimitFundData(funds, funds.size() == 0 ? isOver : stays);
    syncReply::tell({"ui_update_welfare_btn_point"});
});
const SyncBlock fundButtons(syncReply::entrances, 180, [](const Value& reply) {
    syncReply::tell({"update_emperor_red_point_visible", "update_emperor_fund_btn_visible",
                        "update_concubine_red_point_visible", "update_concubine_fund_btn_visible"},
        reply);
});
const SyncBlock vipOffers(
    syncReply::entrances, 280, "VipLimitGiftRed",
    [](const Value& offers, const Value&) {
        // Since the block is marked always, it must itself stop a reply without offers, which
        // would otherwise overwrite the stored ones.
        if (offers.isNone()) return;
        vipPackMod().setLimitPurchseRed(offers);
        syncReply::tell({"ui_update_welfare_btn_point"});
    },
    SyncBlock::always);
const SyncBlock ministerFund(syncReply::entrances, 320, "MinisterFund",
    [](const Value& fund, const Value&) { generalFundMod().updateMinisterFund(fund); });
const SyncBlock firstRecharge(syncReply::state, 150, "SpecialFirstRechargeCfg",
    [](const Value& offer, const Value&) { firstRechargeMod().updateSpecialFirstRechargeCfg(offer); });
}
