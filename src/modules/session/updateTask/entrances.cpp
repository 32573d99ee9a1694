// What the main scene offers: its buttons with their badges, and the events, funds and shops behind them.
#include "modules/activities/activity/WebActivityMod.h"
#include "modules/court/drill/DrillMod.h"
#include "modules/expeditions/ancientSeal/AncientSealMod.h"
#include "modules/expeditions/crossSeaTrade/CrossSeaTradeMod.h"
#include "modules/family/harem/HaremMod.h"
#include "modules/festivals/annualFootstep/AnnualFootstepMod.h"
#include "modules/festivals/calendarActivity/CalendarActivityMod.h"
#include "modules/festivals/celebration/CelebrationMod.h"
#include "modules/festivals/greetingCard/GreetingCardMod.h"
#include "modules/festivals/sakuraGarden/SakuraGardenMod.h"
#include "modules/games/jigsawPuzzle/JigsawPuzzleMod.h"
#include "modules/games/manHanFeast/ManHanFeastMod.h"
#include "modules/games/queenJewelry/QueenJewelryMod.h"
#include "modules/player/redDot/RedDotMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/rewards/welfare/GeneralFundMod.h"
#include "modules/rewards/welfare/GrowthPlanMod.h"
#include "modules/rewards/welfare/LimitFundMod.h"
#include "modules/rewards/welfare/VipPackMod.h"
#include "modules/session/data/DataMod.h"
#include "modules/session/updateTask/syncReply.h"
#include "modules/social/recruitFriend/RecruitFriendMod.h"
#include "modules/store/cashGiftShop/CashGiftShopMod.h"
#include "modules/store/monthEndFund/MonthEndFundMod.h"
#include "modules/store/monthlyPass/MonthlyPassMod.h"
#include "modules/store/newKingWarMakes/NewKingWarMakesMod.h"
#include "modules/store/superValuePurchase/SuperValuePurchaseMod.h"
#include "modules/store/weeklyCard/WeeklyCardMod.h"

using syncReply::tell;

namespace {
// Turns a missing flag into a real false, so that a setter or record gets a definite value and an
// old red mark can be cleared.
Value orFalse(const Value& flag) { return flag ? flag : Value(false); }

// Only tells events and changes no module. It runs first in takeEntrances, before the modules have
// their blocks, so the new data is in the payload alone at this point.
void tellButtons(const Value& reply) {
    tell({"ui_update_rank_btn"}, reply["ShowRankActivity"]);
    // Entry 1 of ShowActivity goes to the button's visibility and entry 2 to its badge. Both
    // events go out for every reply, whether or not the list came.
    tell({"ui_update_timelimit_btn_visible"}, reply["ShowActivity"][1]);
    tell({"ui_update_timelimit_btn_point"}, reply["ShowActivity"][2]);
    tell({"ui_update_top_up_btn_point", "ui_update_top_up_btn_visible", "ui_update_punish_corrupt_btn_point",
             "ui_update_punish_corrupt_btn_visible", "ui_update_ancient_seal_btn_point",
             "ui_update_ancient_seal_btn_visible", "ui_update_twisted_egg_btn_point",
             "ui_update_twisted_egg_btn_visible"},
        reply);
    // The listener gets these three by position, so their order is part of the event and must not
    // change on one side alone.
    tell({"update_qing_btns_status"},
        Value::list({reply["FamousMinisterActivity"], reply["ConcubineActivity"], reply["FamousMinisterIconStatus"]}));
    tell({"ui_update_gambling_btn_visible", "ui_update_gambling_btn_point", "ui_update_queen_jewelry_btn_visible",
             "ui_update_queen_jewelry_visible"},
        reply);
}

// Without RedDot the whole block is passed over, RuinsActivityData included.
void takeRuins(const Value& block) {
    const Value flags = block["RedDot"];
    if (!flags) return;
    ancientSealMod().setRuinsRed(flags);
    ancientSealMod().getSetRuinsActivityData(block["RuinsActivityData"]);
    // The first match decides, and entry 3 goes before entry 4. With 3 and 4 both set, the group
    // and award points light up and the report point is not told; with only 4 set, it is the group
    // and report points. Entries 1 and 2 count only when neither 3 nor 4 is set, and if none of
    // the four is, the three points are switched off.
    if (flags[3] || flags[4]) {
        tell({"updateEnterGroupRedPoint", flags[3] ? "updateAwardRedPoint" : "updateReportRedPoint"}, true);
    } else if (flags[1] || flags[2]) {
        tell({"updateRankRedPoint"}, true);
    } else {
        tell({"updateEnterGroupRedPoint", "updateAwardRedPoint", "updateReportRedPoint"}, false);
    }
}

void takeEvents(const Value& reply) {
    const Value jewelry = reply["QueenJewelryActivity"];
    // One flag is enough for both setters to run, so the rank without an award gets its current
    // value as well and does not keep an older one.
    if (jewelry["HistoryRankRed"] || jewelry["ActiveRankRed"]) {
        queenJewelryMod().ranks.setOneScoreRankAwardRedRot(jewelry["HistoryRankRed"]);
        queenJewelryMod().ranks.setALLScoreRankAwardRedRot(jewelry["ActiveRankRed"]);
        tell({"update_queen_jewelry_rank_redPoint"});
    }
    if (const Value feast = reply["ManHanBanquet"]; feast.size() > 0) {
        manHanFeastMod().updateManHanFeastActivity(feast);
        tell({"ui_update_man_han_btn_visible", "ui_update_man_han_red_point_visible"});
    }
    takeRuins(reply["RuinsActivityData"]);
    const Value role = dataMod().getTbData()["RoleData"];
    // Writes into the stored role data only what the reply brings; an activity that is missing
    // keeps its stored value.
    for (const char* name : {"FamousMinisterActivity", "ConcubineActivity"})
        if (reply[name]) role.set(name, reply[name]);
    // This badge comes as a number and is compared with 0, so 0 means no badge whatever a bare
    // test of the value would say.
    growthPlanMod().setGrowthPlanAwardRed(reply["NewGrowthPlanRedDot"].integer() != 0);
    // Both growth plans share the welfare button, so their badges travel together: the older entry
    // first, the new plan second.
    tell({"ui_update_welfare_btn_point"}, Value::list({reply["GrowthPlanRedDot"], reply["NewGrowthPlanRedDot"]}));
    tell({"ui_update_new_growth_plan_btn_visible"}, reply["NewGrowthPlanRedDot"]);
    tell({"ui_update_vip_info_btn_point", "ui_update_vip_info_btn_visible"});
    // One block of gifts refreshes several entrances: those of cash gifts, group purchases and
    // exclusive gifts.
    if (const Value gifts = reply["CashGiftActivity"]) {
        cashGiftShopMod().setCashGiftData(gifts);
        tell({"ui_update_cash_gift_btn_visible", "ui_update_new_group_purchase_btn_show",
            "ui_update_exclusive_gift_btn_show", "ui_update_exclusive_gift_btn_point"});
    }
    // Not tested for presence, so the module is also called when the reply has no
    // DrillRankActivity.
    drillMod().updateDirllRankActivityStatus(reply["DrillRankActivity"]);
}

void takeFunds(const Value& reply) {
    if (const Value renaming = reply["RenameAuditRecord"]) roleMod().updateReviewRename(renaming);
    // Goes out for every reply and with the whole of it, while takeEvents tells the same two
    // without payload and only when ManHanBanquet has content.
    tell({"ui_update_man_han_red_point_visible", "ui_update_man_han_btn_visible"}, reply);
    if (const Value funds = reply["LimitFundData"]) {
        using enum LimitFundMod::Missing;
        // Three cases differ here. Without LimitFundData nothing happens; an empty block is passed
        // on with isOver; one with entries is passed on with stays, so funds it doesn't list are
        // not taken for ended.
        limitFundMod().updateNewLimitFundData(funds, funds.size() == 0 ? isOver : stays);
        tell({"ui_update_welfare_btn_point"});
    }
    tell({"update_emperor_red_point_visible", "update_emperor_fund_btn_visible", "update_concubine_red_point_visible",
             "update_concubine_fund_btn_visible"},
        reply);
}

void takeFestivals(const Value& reply) {
    if (const Value recruiting = reply["RecruitFriendActivity"]) {
        tell({"ui_update_recruit_friend_btn_point"}, recruiting["HasRedDot"]);
        recruitFriendMod().updataRecruitFriendActivity(recruiting);
    }
    // Stands outside the test above, so the button is also looked at again when the reply has no
    // recruiting block.
    tell({"ui_update_recruit_friend_btn_show"}, reply);
    // Called with or without a block, so updateMod has to cope with a missing one.
    calendarActivityMod().updateMod(reply["CalendarActivity"]);
    tell({"ui_update_calendar_activity_btn", "ui_update_calendar_activity_point"});
    if (const Value anniversary = reply["Anniversary"]) {
        celebrationMod().updateCelebrationActivityCfg(anniversary);
        tell({"ui_update_celebration_btn_show", "ui_update_celebration_btn_point"}, reply);
    }
    if (const Value welfare = reply["SuperWelfare"]) {
        superValuePurchaseMod().updateSuperWelfareActivityCfg(welfare);
        tell({"ui_update_super_value_purchase_btn_show", "ui_update_super_value_purchase_btn_point"}, reply);
    }
    if (const Value cards = reply["ChristmasCards"]) {
        greetingCardMod().updateCardData(cards);
        tell({"update_greeting_btn_num"});
    }
    if (const Value shop = reply["FestivalCashActivity"]; shop.size() > 0) {
        // The new block goes in first, as the two calls after it work on the module's own data.
        // Their results are not used here.
        weeklyCardMod().updateSpecCfg(shop);
        weeklyCardMod().getActivityList();
        weeklyCardMod().getSummaryRed(false);
        tell({"ui_update_new_group_purchase_btn_show"});
    }
}

// An open pass screen closes when the event is over.
void takePasses(const Value& reply) {
    if (const Value pass = reply["MonthlyActivityData"]) {
        monthlyPassMod().updateSpecValueTo(pass);
        tell({"ui_update_monthly_pass_btn_point", "ui_update_monthly_pass_btn_visible"});
        // The status is read back from the module, not from the block, so the update has to come
        // first. Any status other than 1 closes the screen.
        if (monthlyPassMod().getActivityData()["ActivityStatus"] != 1) tell({"monthly_pass_out_side_close"});
    }
    if (const Value pass = reply["NewMonthlyActivityData"]) {
        newKingWarMakesMod().updateSpecValueTo(pass);
        tell({"ui_update_king_war_makes_btn_point", "ui_update_king_war_makes_btn_visible"});
        if (newKingWarMakesMod().getActivityData()["ActivityStatus"] != 1) tell({"king_war_makes_out_side_close"});
    }
    // Asks whether the value is there, not whether it is true: a false has to get through as well,
    // or the badge would never go out. Only a missing entry is skipped.
    if (const Value offers = reply["VipLimitGiftRed"]; !offers.isNone()) {
        vipPackMod().setLimitPurchseRed(offers);
        tell({"ui_update_welfare_btn_point"});
    }
}

// Both modules are called for every reply, also with missing blocks, and the two events follow
// without payload.
void takeWebActivities(const Value& reply) {
    roleMod().setLiveActivity(reply["LiveActivity"]);
    webActivityMod().setWebActivityData(reply["WebActivity"]);
    tell({"ui_update_man_H5_btn_visible", "ui_update_man_H5_btn_point"});
}

void takeHaremTargets(const Value& reply) {
    // A reply without TargetConcubineRed counts as false and clears the mark.
    haremMod().setHaremTargetRed(orFalse(reply["TargetConcubineRed"]));
    tell({"ui_update_harem_target_red_visible"});
}

void takeTrade(const Value& reply) {
    if (const Value city = reply["TradeCity"])
        crossSeaTradeMod().updateSpecValueTo(
            {{"TradeOpenTime", city["TradeOpenTime"]}, {"TradeRed", city["TradeCityRed"]}});
    if (const Value sea = reply["TradeSea"]; sea.size() > 0) {
        // The whole block is synced first, then the red marks are set from three of its entries.
        // Only WorshipRed is turned into false when it is missing; the other two are passed on as
        // they came.
        crossSeaTradeMod().syncSeaTradeData(sea);
        crossSeaTradeMod().setRedPointStvaluesetatus({{"HaveTradeSeaHand", sea["HaveTradeSeaHand"]},
            {"HaveRankAward", sea["HaveRankAward"]}, {"WorshipRed", orFalse(sea["WorshipRed"])}});
    }
}

void takeMonthEndFund(const Value& reply) {
    if (const Value funds = reply["MonthEndFundActivity"]) {
        monthEndFundMod().syncMonthEndFundActivityData(funds);
        tell({"update_and_sort_month_end_fund_btn"});
    }
}

void takeAnnualReview(const Value& reply) {
    if (const Value years = reply["YearsInfoActivity"]) {
        if (const Value activity = years["Activity"]; activity && activity != "")
            annualFootstepMod().setAnnualActivity(activity);
        // The years are taken and told even if the block brings no activity to set.
        annualFootstepMod().updateTbYearsInfo(years);
        tell({"set_annual_show", "update_foot_step_scene_red"}, years);
    }
}

void takeSakuraGarden(const Value& reply) {
    if (const Value garden = reply["GardenActivity"]) {
        sakuraGardenMod().setGardenLoginData(garden);
        tell({"ui_update_sakura_garden_btn_point", "ui_update_sakura_garden_btn_visible"});
    }
}
}

// The button events go first and the modules take their blocks afterwards. Most steps skip what is
// missing, but DrillRankActivity, CalendarActivity, LiveActivity and WebActivity are passed on
// untested, so a reply without them still reaches their modules.
void syncReply::takeEntrances(const Value& reply) {
    tellButtons(reply);
    takeEvents(reply);
    redDotMod().syncRedDotFlag(reply);
    takeFunds(reply);
    takeFestivals(reply);
    takePasses(reply);
    takeWebActivities(reply);
    if (const Value puzzle = reply["PuzzleActivity"]) jigsawPuzzleMod().updataActivityInfoCfg(puzzle);
    if (const Value fund = reply["MinisterFund"]) generalFundMod().updateMinisterFund(fund);
    takeHaremTargets(reply);
    takeTrade(reply);
    takeMonthEndFund(reply);
    takeAnnualReview(reply);
    takeSakuraGarden(reply);
}
