/*
 * Gives WeeklyTaskPass the block names, action numbers and badge rules of this pass. Its tables
 * are fetched for the event at hand before the main screen opens, while the premium and poster
 * rows come in the pass's own blocks and are kept apart, to be shown before those tables exist.
 */
#include "modules/store/newKingWarMakes/NewKingWarMakesMod.h"

#include "enum/envset.h"
#include "modules/session/serverTbData/ServerTbDataMod.h"

NewKingWarMakesMod::NewKingWarMakesMod()
    : WeeklyTaskPass({.loginBlock = "NewMonthlyActivityData",
          .activityBlock = "NewMonthlyActivity",
          .id = "ActivityId",
          .roleBlock = "NewMonthlyRole",
          .experienceEvent = "update_king_war_makes_experience",
          .tabEvent = "update_king_war_makes_tab_red",
          .actions = 22100,
          .taskClass = 40,
          .freeBuyLv = envset::KING_WAR_MAKES_BUY_LV_CFG::FREE,
          .highestBuyLv = envset::KING_WAR_MAKES_BUY_LV_CFG::NORMAL}) {}

void NewKingWarMakesMod::forgetEvent() {
    kept.clear();
    WeeklyTaskPass::forgetEvent();
}

void NewKingWarMakesMod::takeOwnBlocks(const Value& record) {
    updatePremiumCfgData(record);
    updateLoginPosterCfgData(record);
}

void NewKingWarMakesMod::reqNewKingWarMakesEnterTBActivity(Callback<> done) {
    const Value id = getActivityData()["ActivityId"];
    const auto enter = [=, this](const Value&) { enterMainDialog(done); };
    serverTbDataMod().updateServerTbData(22107, life.whileAlive(enter), {}, {{"ActivityId", id ? id : ""}});
}

Value NewKingWarMakesMod::getFragmentLordTbData(std::string_view table) const {
    return tableOr(serverTbDataMod().getServerTbDataWithTbName(table));
}

Value NewKingWarMakesMod::getTemplateId() const {
    const Value id = getActivityData()["TemplateId"];
    return id ? id : "";
}

void NewKingWarMakesMod::activityEndOperation() {
    // Without a status nothing is written, so a record that never got one still has none.
    if (getActivityData()["ActivityStatus"]) getActivityData().set("ActivityStatus", 0);
}

bool NewKingWarMakesMod::getRedPointStatus(std::string_view kind) const {
    if (kind == "Cross_set") return bool(getActivityData()["RedDot"]);
    if (kind == "LV_REWARD") return hasLevelAward();
    // With a claimable task at the top level TASK is true and TASKRED false; a kind unknown here
    // gives false.
    return (kind == "TASK" || (kind == "TASKRED" && !getPassCurLv().isTop)) && getTaskBtnStatus();
}

// Replaces the server's RedDot by what the local records say. It asks for TASKRED and not TASK, so
// at the top level a claimable task alone does not light the entrance.
void NewKingWarMakesMod::setMainViewBtnRed() {
    getActivityData().set("RedDot", getRedPointStatus("LV_REWARD") || getRedPointStatus("TASKRED"));
}
