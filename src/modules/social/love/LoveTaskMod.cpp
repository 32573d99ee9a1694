/*
 * Tracks a couple's progress through its tasks and turns configuration rows into what the screens
 * show. askTaskFeast loads the progress per task type and the ids already claimed into `login`;
 * until its reply arrives no step counts as claimed or claimable. getTaskStatus derives a step's
 * state from those two, and the list queries and canClaim build on it. The medal lookups are
 * static and depend on configuration alone.
 */
#include "modules/social/love/LoveTaskMod.h"

#include "modules/player/item/ItemMod.h"
#include "modules/social/love/LoveMod.h"
#include "modules/social/love/LoveTables.h"
#include "tools/lists.h"

#include <set>

using namespace loveCfg::TASK_STATUS;

namespace {
Value taskRows() { return loveTables().table("TcCrossCoupleTask"); }

// The first that can be claimed, else the first unfinished, else the last.
Value stepToShow(const Value& steps) {
    // The complete list is searched for a claimable step before an unfinished one is considered,
    // so a later claimable step beats an earlier unfinished one.
    for (const auto status : {AVAILABLE, UNDONE})
        if (const Value step = findRecord(steps, {{"status", status}})) return step;
    // Reached when every step has been claimed. An empty list gives none, which
    // getTcCrossCoupleTask leaves out.
    return steps[steps.length()];
}

std::optional<LoveTaskMod::Medal> medalOf(const Value& row) {
    constexpr int starsOfAType = 5;
    if (!row) return std::nullopt;
    // Ids run in groups of five: id 7 has 2 stars, and id 10 leaves 0, which stands for 5.
    const int star = int(row["MedalId"].integer() % starsOfAType);
    return LoveTaskMod::Medal{row["MedalType"], star == 0 ? starsOfAType : star, row["MedalId"], row["MedalName"]};
}
}

void LoveTaskMod::askTaskFeast(Reply done) {
    // Cleared when asking, not on the reply, so the dot by the login flag goes out at once.
    loveMod().clearLoginFlags({"HasNoReceiveTaskAwardRed"});
    send(22030, {}, [=, this](const Value& reply) {
        itemMod().saveAwardList(reply["ReissueAwardList"]);
        login = {reply["CommonProgress"], joined({reply["TaskStat"]})};
        done(reply);
    });
}

void LoveTaskMod::askReceiveTaskFeast(const Value& step, Callback<> done) {
    send(22031, {{"Index", step["Id"]}}, [=, this](const Value& reply, const Value& sent) {
        itemMod().receive(reply["AwardList"]);
        // Notes the claimed id locally, so that getTaskStatus answers RECEIVED without loading the
        // tasks again.
        login.taskStat.push(sent["Index"]);
        done();
    });
}

loveCfg::TASK_STATUS::Type LoveTaskMod::getTaskStatus(
    const Value& taskType, const Value& id, const Value& count) const {
    // Has to come first: the progress of a claimed step still reaches its count, and it would look
    // claimable again.
    if (containsId(login.taskStat, id)) return RECEIVED;
    const Value progress = login.commonProgress[taskType.text()];
    // A type without recorded progress is UNDONE whatever its count. Progress 5 of 5 is AVAILABLE.
    return progress && progress.number() >= count.number() ? AVAILABLE : UNDONE;
}

Value LoveTaskMod::getTcCrossCoupleTaskByType(const Value& taskType) const {
    // The copy is needed because sorting and merging below would otherwise change the shared
    // configuration table.
    const Value steps = filtered(taskRows(), {{"TaskType", taskType}}).copy();
    sortBy(steps, [](const Value& step) { return step["TaskId"].integer(); });
    for (const Value& step : steps.items())
        step.merge({{"status", getTaskStatus(taskType, step["Id"], step["Count"])},
            {"curCount", login.commonProgress[taskType.text()].integer()}});
    return steps;
}

Value LoveTaskMod::getTcCrossCoupleTask() const {
    // The set yields each type once, in ascending order.
    std::set<std::int64_t> types;
    for (const Value& row : taskRows().items()) types.insert(row["TaskType"].integer());
    const Value shown = Value::table();
    for (const std::int64_t type : types)
        if (const Value step = stepToShow(getTcCrossCoupleTaskByType(type))) shown.push(step);
    sortBy(shown, [](const Value& step) { return step["status"].integer(); });
    return shown;
}

bool LoveTaskMod::canClaim() const {
    // Tests the raw rows directly, without the copying and sorting of the lists, and stops at the
    // first hit.
    for (const Value& row : taskRows().items())
        if (getTaskStatus(row["TaskType"], row["Id"], row["Count"]) == AVAILABLE) return true;
    return false;
}

// The last medal is worn from the threshold before its own, so the last but one never is.
std::optional<LoveTaskMod::Medal> LoveTaskMod::getMedalId(std::int64_t intimacy) {
    const Value rows = loveTables().getTcCrossCoupleMedal();
    const int reached = lastReached(rows, "IntimacyNum", std::max<std::int64_t>(intimacy, 1));
    // With ten medals, reaching none gives medal 1, reaching 8 gives 8, and reaching 9 or 10 gives
    // 10.
    return medalOf(rows[reached == 0 ? 1 : reached + 1 >= rows.length() ? rows.length() : reached]);
}

std::optional<LoveTaskMod::Medal> LoveTaskMod::getgetMedalIdById(const Value& id) {
    return medalOf(findById(loveTables().getTcCrossCoupleMedal(), "MedalId", id));
}
