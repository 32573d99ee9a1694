/*
 * Builds the level tab and the task tab of a WeeklyTaskPass. A tab's show function reads the pass,
 * puts level and points near the top and fills the sheet with rows from levelRow or gearRow.
 * Claims go back to the same pass, which the lambdas hold by reference, so it must outlive the
 * tabs. Level claims wrap the page's Done in an award box, while task claims pass it on as it is.
 */
#include "scene/monthlyPass/passTabs.h"

#include "modules/activities/common/CommonMod.h"
#include "scene/page/boxes.h"
#include "scene/page/claimState.h"
#include "scene/page/price.h"
#include "scene/page/tabs.h"
#include "value/lists.h"

using namespace page;
using monthlyPass::text;

namespace {
using TaskState = WeeklyTaskPass::TaskState;

void showBanner(Sheet& sheet, const WeeklyTaskPass& pass) {
    sheet.status(common("PASS_LEVEL"), amount(pass.getPassCurLv().level));
    sheet.status(common("PASS_POINTS"), amount(pass.getRoleData()["TotalScore"]));
}

// With too little gold the run ends here and done is not passed on. The price shown and the amount
// checked come from the same value.
Action levelForGold(WeeklyTaskPass& pass, std::int64_t level, const Value& gold) {
    const auto buy = [=, &pass](const Done& done) {
        if (commonMod().checkGoldEnough(gold.integer())) pass.upPassLv(level, done);
    };
    return {.label = text("REACH_NOW"), .run = buy, .cost = goldPrice(gold)};
}

Row levelRow(WeeklyTaskPass& pass, const Value& row, int buyLv) {
    const std::int64_t level = row["Lv"].integer();
    const StepState state = claimState(pass.getLvRewardStatus(level, buyLv), pass.getLvCanReward(level, buyLv));
    const std::string track = monthlyPass::trackName(pass, buyLv);
    Row shown = taskRow(common("LEVEL", {{"{num}", level}}),
        {pass.getRoleData()["TotalScore"].integer(), row["NeedScore"].integer()}, pass.getCfgLvAward(level, buyLv),
        state, [=, &pass](const Done& done) { pass.getLvAward(level, Value::list({buyLv}), withAwardBox(done)); });
    shown.detail = track;
    // On a track that is not owned, the claim set up by taskRow gives way to a refusal that names
    // the track.
    if (!pass.owns(buyLv))
        shown.actions = {{.label = common("PASS_NOT_BOUGHT"), .refusal = text("UNLOCK_FIRST", {{"{name}", track}})}};
    // Only the next level can be bought: at level 4 the button is on level 5, in the free track's
    // row. Coming last, it replaces whatever action the row had.
    if (row["GoldCost"] && buyLv == pass.setup.freeBuyLv && level == pass.getPassCurLv().level + 1)
        shown.actions = {levelForGold(pass, level, row["GoldCost"])};
    return shown;
}

void showLevels(Sheet& sheet, WeeklyTaskPass& pass, const std::function<Action(int)>& offerOf,
    const std::string& highestAlsoBrings) {
    const int free = pass.setup.freeBuyLv, tracks = pass.setup.highestBuyLv - free + 1;
    const Value rows = joined({pass.getLevelRows()});
    sheet.countdown(common("ENDS_IN"), pass.getActivityData()["EndTime"]);
    showBanner(sheet, pass);
    for (int buyLv = free + 1; buyLv < free + tracks; buyLv++)
        if (!pass.owns(buyLv))
            sheet.row({.title = text("BRINGS", {{"{name}", monthlyPass::trackName(pass, buyLv)}}),
                .detail = buyLv == pass.setup.highestBuyLv ? highestAlsoBrings : "",
                .awards = pass.getMergeAward(Value::list({buyLv})),
                .actions = {offerOf(buyLv)}});
    // One flat list holds the tracks of a level side by side, and numbers and rows count from 1.
    // With 3 tracks and the free one at 1, number 5 gives row (5 - 1) / 3 + 1 = 2 and track 1 + 4
    // % 3 = 2.
    sheet.numberedRows(rows.size() * tracks, [=, &pass](int number) {
        return levelRow(pass, rows[(number - 1) / tracks + 1], free + (number - 1) % tracks);
    });
    sheet.button(claimAllButton(
        [&pass](const Done& done) { pass.oneKeyGetLvAward(withAwardBox(done)); }, pass.getRedPointStatus("LV_REWARD")));
}

Row gearRow(WeeklyTaskPass& pass, const Value& entry) {
    const Value type = entry["taskType"];
    const WeeklyTaskPass::Gears gears = pass.getTaskGearList(type);
    // With 3 gears, status 1 shows gear 2, while status 3 would ask for gear 4 and is held at the
    // last one.
    const int gear = std::min(pass.getTaskStatus(type) + 1, gears.targets.length());
    const std::int64_t goal = gears.targets[gear].integer();
    const StepState state = claimState(entry["status"] == TaskState::done, entry["status"] == TaskState::claimable);
    return taskRow(taskName(pass.getTaskTypeCfg(type), goal), {pass.getTaskCompleteCount(type), goal},
        gears.awards[gear], state,
        [&pass, type, id = gears.taskIds[gear]](const Done& done) { pass.getTaskAward(type, id, done); });
}

void showTasks(Sheet& sheet, WeeklyTaskPass& pass) {
    const Value entries = Value::table();
    for (const Value& row : pass.getTaskCfg().items())
        entries.push({{"taskType", row["TaskType"]}, {"status", pass.taskBtnStatus(row)}});
    if (const WeeklyTaskPass::Week week = pass.getPassCurWeek(); week.number > 0)
        sheet.countdown(text("WEEK_ENDS_IN"), week.end);
    showBanner(sheet, pass);
    sheet.rows(WeeklyTaskPass::sortTask(entries), [&pass](const Value& entry) { return gearRow(pass, entry); });
    sheet.button(claimAllButton([&pass](const Done& done) { pass.oneKeyGetTaskAward(done); }, pass.getTaskBtnStatus()));
}
}

Tab monthlyPass::levelTab(
    WeeklyTaskPass& pass, const std::function<Action(int buyLv)>& offerOf, const std::string& highestAlsoBrings) {
    // offerOf and highestAlsoBrings are copied because show runs after this call has returned,
    // when the caller's arguments may be gone.
    const auto show = [=, &pass](Sheet& sheet) { showLevels(sheet, pass, offerOf, highestAlsoBrings); };
    return {.label = text("REWARDS"), .show = show, .hasDot = [&pass] { return pass.getRedPointStatus("LV_REWARD"); }};
}

// The badge is kept as a bare pointer, so its characters must outlive the tab, as those of a
// string literal do.
Tab monthlyPass::taskTab(WeeklyTaskPass& pass, const char* badge) {
    return {.label = common("TASKS"),
        .show = [&pass](Sheet& sheet) { showTasks(sheet, pass); },
        .hasDot = [&pass, badge] { return pass.getRedPointStatus(badge); }};
}

// TRACKS counts from 1: the free track has entry 1, the next one entry 2.
std::string monthlyPass::trackName(const WeeklyTaskPass& pass, int buyLv) {
    return filled(textsOf("MONTHLY_PASS")["TRACKS"][buyLv - pass.setup.freeBuyLv + 1]);
}
