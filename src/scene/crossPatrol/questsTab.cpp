/*
 * Builds the quests' tab: vitality, quest level, the current task and one row for each quest. A
 * quest is dispatched for vitality, runs for a time that speed-ups can shorten, and is then
 * collected alone or with all others. Dispatching several and speeding up first ask for a count
 * through a picker. Collecting shows an award box in which the coins are worked out from the
 * role's total before and after.
 */
#include "engine/HeldBack.h"
#include "enum/CLASS_TASK_TYPE_CFG.h"
#include "enum/CROSS_PATROL.h"
#include "modules/expeditions/crossPatrol/CrossPatrolEntryMod.h"
#include "modules/expeditions/crossPatrol/CrossPatrolQuestMod.h"
#include "modules/expeditions/crossPatrol/CrossPatrolTaskMod.h"
#include "modules/expeditions/crossPatrol/Subject.h"
#include "scene/crossPatrol/patrolTabs.h"
#include "scene/page/pickers.h"
#include "scene/page/tabs.h"
#include "scene/page/vitality.h"
#include "tools/time.h"

using namespace page;

namespace patrolPage {
namespace {
using Quests = CrossPatrolQuestMod;

// The replies tell only the new total of the coins.
Done showingHaul(const Done& done) {
    // The old total is taken when the callback is wrapped and the new one when the reply is in:
    // 500 before and 530 after tell of 30 coins. So the wrapping has to happen as the button is
    // pressed, since a total taken while drawing the page could be out of date.
    return done.after([before = own()["Coin"].integer()](const Value& reply) {
        const Value coins = Value::list({own()["Coin"].integer() - before});
        awardBox(boxOf(Quests::getCrossPatrolQuestAwardList(Value::list({reply["AwardList"]}), coins)));
    });
}

std::string dispatchPrice(std::int64_t quests) { return text("DISPATCH_COSTS", {{"{num}", amount(quests)}}); }

// The end of play comes first, so that the player is not told to find vitality when it would no
// longer help.
std::string whyNoDispatch() {
    if (std::string ended = whyNotNow(); !ended.empty()) return ended;
    return own()["Vit"]["Remaining"].integer() > 0 ? "" : common("LACK", {{"{name}", text("VITALITY")}});
}

// Shows one quest by its status: finished ones can be collected, and those waiting or under way
// tell the time left. Of the rest, only the next in line for dispatch gets a button and its price;
// the others show just title and awards.
Row questRow(const Value& quest) {
    using namespace CROSS_PATROL::QUEST_STATUS;
    const Value id = quest[Quests::id], cfg = Quests::getCrossPatrolQuestCfg(quest[Quests::type], quest[Quests::level]);
    Row row{.title = text("QUEST", {{"{num}", id}, {"{name}", cfg["Name"].text(text("SOME_QUEST"))}}),
        .awards = cfg["AwardList"]};
    const auto [status, left] = crossPatrolQuestMod().getCrossPatrolQuestStatus(id);
    const auto collect = [id](Done done) { crossPatrolQuestMod().getCrossPatrolSubQuestAward(id, showingHaul(done)); };
    const auto dispatch = [](Done done) { crossPatrolQuestMod().getCrossPatrolDispatchInfo(1, done); };
    if (status == END_AWARD) row.actions = {{text("COLLECT"), collect}};
    else if (status == ON_LINE || status == DOING)
        row.note = text(status == DOING ? "BACK_IN" : "LEAVES_IN", {{"{time}", formatTime(left)}});
    else if (id.integer() == crossPatrolQuestMod().getCrossPatrolNowDispatchIndex()) {
        row.detail = dispatchPrice(1);
        row.actions = {{.label = text("DISPATCH"), .run = dispatch, .refusal = whyNoDispatch()}};
    }
    return row;
}

// Serves both the task's row and the tab's dot, so the two agree. Once all tasks are complete it
// is false, whatever the award flag says.
bool canClaimTask() {
    return !crossPatrolTaskMod().getCrossPatrolCompleteTaskFlag() && crossPatrolTaskMod().getCrossPatrolTaskAwardFlag();
}

// One task is shown at a time, and none after the last is complete.
void showTask(Sheet& sheet) {
    const CrossPatrolTaskMod& tasks = crossPatrolTaskMod();
    if (tasks.getCrossPatrolCompleteTaskFlag()) return;
    const auto [reached, target] = tasks.shownProgress();
    const std::int64_t number = tasks.getCrossPatrolNowShowTaskId();
    // Two steps lead to the wording: the task's number gives its TaskType, and that type within
    // the patrol's class gives the record from which taskName makes the title with the target.
    const Value type =
        tasks.getCrossPatrolTaskTypeCfg(crossPatrol::getCrossPatrolCfg("TcCrossPatrolTask", number)["TaskType"],
            CLASS_TASK_TYPE_CFG::CROSS_PATROL_TASK_CLASSID);
    sheet.row(taskRow(text("TASK", {{"{num}", number}, {"{name}", taskName(type, target)}}), {reached, target},
        tasks.getCrossPatrolTaskCfg(number)["AwardList"], canClaimTask() ? StepState::claimable : StepState::ahead,
        [](Done done) { crossPatrolTaskMod().getCrossPatrolQuestTaskAward(done); }));
}

// Called once to draw the counter, and also handed to the vitality button as a function, so that
// the button can read the current values for itself.
Vitality vitalityOfPatrol() {
    return {.counter = own()["Vit"],
        .isOfUse = !crossPatrolMod().questTimes().areOver(),
        .type = Quests::vitalityType,
        .bought = own()["VitBuyCountStat"],
        .activityId = crossPatrolMod().itemsId(),
        .refusal = whyNotNow(),
        .buy = [](int vitId, std::int64_t, const Done& done) {
            crossPatrolQuestMod().getCrossPatrolGoldByVit(vitId, 1, done);
        }};
}

// An empty text means that at least one quest is still out and a speed-up has something to act on.
std::string whyNoHaste() { return crossPatrolQuestMod().getCrossPatrolNoOverNum() > 0 ? "" : text("NONE_UNDER_WAY"); }

// All may have come back while the player was choosing.
void useSpeedUps(std::int64_t count, const Done& done) {
    if (!whyNoHaste().empty()) return Module::toast(whyNoHaste());
    // The request has no parameter for the number, so it is stored in the role's data first.
    crossPatrolMod().setRoleData({{"useSpeedNum", count}});
    // The new times arrive held back and have to be applied before done is called, or whatever
    // done redraws would still show the old ones.
    crossPatrolQuestMod().getCrossPatrolUseSpeedUpItem([done](Value, Value, HeldBack newTimes) {
        newTimes.apply();
        done();
    });
}

// Runs in three steps: ask how many speed-ups may be used, let the player choose a number, and
// then use them. A reply without CanUseNum counts as 1, while one below 1 ends with a message and
// no picker.
void speedUp(const Done& done) {
    const auto choose = [done](const Value& reply) {
        const std::int64_t most = reply["CanUseNum"].integer(1);
        if (most < 1) return Module::toast(text("NO_SPEED_UPS"));
        const std::int64_t seconds = crossPatrol::getCrossPatrolConstantValue("ACCELERATOR_CAR_ADD").integer();
        // The time saved grows evenly with the count: at 600 seconds each, 3 speed-ups are told as
        // 1800 seconds.
        const auto gain = [seconds](std::int64_t count) {
            return text("QUICKER_BY", {{"{num}", count}, {"{time}", formatTime(seconds * count)}});
        };
        pickCount({gain, Icon::picture("mark_scroll"), most, text("SPEED_UP")},
            [done](std::int64_t count) { useSpeedUps(count, done); });
    };
    crossPatrolQuestMod().getCrossPatrolCanUseSpeedCarNum(done.after(choose));
}

Action dispatchButton() {
    // A quest costs one vitality, so what remains is also the largest number that can be sent: 8
    // left allow up to 8 quests.
    const std::int64_t most = own()["Vit"]["Remaining"].integer();
    const auto choose = [most](const Done& done) {
        const auto quests = [](std::int64_t count) { return text("QUESTS_SENT", {{"{num}", amount(count)}}); };
        pickCount({quests, Icon::picture("mark_scroll"), most, text("DISPATCH_SEVERAL")},
            [done](std::int64_t count) { crossPatrolQuestMod().getCrossPatrolDispatchInfo(count, done); });
    };
    return {.label = text("DISPATCH_SEVERAL"), .run = choose, .style = Action::plain, .refusal = whyNoDispatch()};
}

// At the full level there is no next goal, so the level stands alone without experience.
void showQuestLevel(Sheet& sheet) {
    const Quests& quests = crossPatrolQuestMod();
    const std::string level = amount(quests.getCrossPatrolQuestLv());
    const Value values = {{"{level}", level}, {"{num}", amount(quests.getCrossPatrolNowExp())},
        {"{next}", amount(quests.getCrossPatrolUpdateNeedExp())}};
    sheet.status(text("QUEST_LEVEL"), quests.getCrossPatrolFullFlag() ? level : text("QUEST_EXPERIENCE", values));
}

void showQuests(Sheet& sheet) {
    const Quests& quests = crossPatrolQuestMod();
    showHours(sheet, crossPatrolMod().questTimes());
    showVitality(sheet, vitalityOfPatrol());
    showQuestLevel(sheet);
    // A player who has not joined gets the reason as a paragraph, and the rest of the tab is still
    // drawn.
    if (!own()["JoinStatus"]) sheet.paragraph(text(crossPatrolEntryMod().getCrossPatrolActivityJoinStatus().popup));
    showTask(sheet);
    sheet.rows(quests.getCrossPatrolQuestShowData(), questRow);
    sheet.button(vitalityButton(vitalityOfPatrol));
    sheet.button(dispatchButton());
    sheet.button({.label = text("SPEED_UP"), .run = speedUp, .style = Action::plain, .refusal = whyNoHaste()});
    // The haul is wrapped inside run, so the coins are counted from the moment of the press.
    sheet.button({.label = text("COLLECT_ALL"),
        .run = [](Done done) { crossPatrolQuestMod().getCrossPatrolAllQuestAward(showingHaul(done)); },
        .refusal = quests.getCrossPatrolOneKeyAwardShowFlag() ? "" : common("NOTHING_TO_CLAIM")});
}
}

// The dot uses the same flag that opens the button for collecting all, so it appears when that
// button can be used or a task can be claimed.
Tab questsTab() {
    return {text("QUESTS"), showQuests, {},
        [] { return crossPatrolQuestMod().getCrossPatrolOneKeyAwardShowFlag() || canClaimTask(); }};
}
}
