#include "engine/HeldBack.h"
#include "enum/CROSS_PATROL.h"
#include "modules/expeditions/crossPatrol/CrossPatrolEntryMod.h"
#include "modules/expeditions/crossPatrol/CrossPatrolQuestMod.h"
#include "modules/expeditions/crossPatrol/CrossPatrolTaskMod.h"
#include "modules/expeditions/crossPatrol/Subject.h"
#include "scene/crossPatrol/patrolTabs.h"
#include "scene/page/pickers.h"
#include "scene/page/price.h"
#include "scene/page/tabs.h"
#include "tools/time.h"

using namespace page;

namespace patrolPage {
namespace {
using Quests = CrossPatrolQuestMod;

// The replies tell only the new total of the coins.
Done showingHaul(const Done& done) {
    return done.after([before = own()["Coin"].integer()](const Value& reply) {
        const Value coins = Value::list({own()["Coin"].integer() - before});
        awardBox(boxOf(Quests::getCrossPatrolQuestAwardList(Value::list({reply["AwardList"]}), coins)));
    });
}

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
    else if (id.integer() == crossPatrolQuestMod().getCrossPatrolNowDispatchIndex())
        row.actions = {{text("DISPATCH"), dispatch}};
    return row;
}

bool canClaimTask() {
    return !crossPatrolTaskMod().getCrossPatrolCompleteTaskFlag() && crossPatrolTaskMod().getCrossPatrolTaskAwardFlag();
}

void showTask(Sheet& sheet) {
    const CrossPatrolTaskMod& tasks = crossPatrolTaskMod();
    if (tasks.getCrossPatrolCompleteTaskFlag()) return;
    const auto [reached, target] = tasks.shownProgress();
    const std::string name = filled(tasks.getCrossPatrolTaskName(), {{"{num}", amount(target)}});
    sheet.row(taskRow(text("TASK", {{"{name}", name}}), {reached, target},
        tasks.getCrossPatrolTaskCfg(tasks.getCrossPatrolNowShowTaskId())["AwardList"],
        canClaimTask() ? StepState::claimable : StepState::ahead,
        [](Done done) { crossPatrolTaskMod().getCrossPatrolQuestTaskAward(done); }));
}

void offerVitality(Sheet& sheet) {
    constexpr int forGold = 2;
    const Value price = Quests::getCommentRecoverVit(forGold)["ConsumeItemList"][1];
    if (!price) return;
    const auto buy = [](Done done) { crossPatrolQuestMod().getCrossPatrolGoldByVit(forGold, 1, done); };
    sheet.button(withPrice(
        {.label = text("BUY_VITALITY"), .run = buy, .style = Action::plain, .question = text("VITALITY_FOR")}, price));
}

void useSpeedUps(std::int64_t count, const Done& done) {
    crossPatrolMod().setRoleData({{"useSpeedNum", count}});
    crossPatrolQuestMod().getCrossPatrolUseSpeedUpItem([done](Value, Value, HeldBack newTimes) {
        newTimes.apply();
        done();
    });
}

void speedUp(const Done& done) {
    const auto choose = [done](const Value& reply) {
        const std::int64_t most = reply["CanUseNum"].integer(1);
        if (most < 1) return Module::toast(text("NO_SPEED_UPS"));
        const std::int64_t seconds = crossPatrol::getCrossPatrolConstantValue("ACCELERATOR_CAR_ADD").integer();
        const auto gain = [seconds](std::int64_t count) {
            return text("QUICKER_BY", {{"{time}", formatTime(seconds * count)}});
        };
        pickCount({.title = text("SPEED_UP"), .icon = Icon::picture("mark_scroll"), .most = most, .textOf = gain},
            [done](std::int64_t count) { useSpeedUps(count, done); });
    };
    crossPatrolQuestMod().getCrossPatrolCanUseSpeedCarNum(done.after(choose));
}

void showQuests(Sheet& sheet) {
    const Quests& quests = crossPatrolQuestMod();
    const Value vitality = own()["Vit"];
    showCountdown(sheet);
    sheet.status(text("VITALITY"), amount(vitality.isTable() ? vitality["Remaining"] : vitality));
    sheet.status(text("QUEST_LEVEL"), amount(quests.getCrossPatrolQuestLv()));
    if (!own()["JoinStatus"]) sheet.paragraph(text(crossPatrolEntryMod().getCrossPatrolActivityJoinStatus().popup));
    showTask(sheet);
    sheet.rows(quests.getCrossPatrolQuestShowData(), questRow);
    offerVitality(sheet);
    sheet.button({.label = text("SPEED_UP"),
        .run = speedUp,
        .style = Action::plain,
        .refusal = quests.getCrossPatrolNoOverNum() > 0 ? "" : text("NONE_UNDER_WAY")});
    sheet.button({.label = text("COLLECT_ALL"),
        .run = [](Done done) { crossPatrolQuestMod().getCrossPatrolAllQuestAward(showingHaul(done)); },
        .refusal = quests.getCrossPatrolOneKeyAwardShowFlag() ? "" : common("NOTHING_TO_CLAIM")});
}
}

Tab questsTab() {
    return {text("QUESTS"), "mark_scroll", showQuests, {},
        [] { return crossPatrolQuestMod().getCrossPatrolOneKeyAwardShowFlag() || canClaimTask(); }};
}
}
