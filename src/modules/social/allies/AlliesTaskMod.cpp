/*
 * Turns the flat tables of tasks and affairs, one row per step, into one record per id, and scores
 * ministers and teams against them. `stepsOf` collects and sorts the rows, `highestOf` makes the
 * top one the record, and the result is cached in `derived` until `clean`. Ministers are tested
 * through `getTaskCompletion`, which chooses between step scoring and a single condition. A team's
 * score is looked up among the award stages of an affair.
 */
#include "modules/social/allies/AlliesTaskMod.h"

#include "enum/ITEMTYPE.h"
#include "modules/ministers/minister/MinisterCfgMod.h"
#include "modules/social/allies/AlliesCopyMod.h"
#include "modules/social/allies/AlliesMod.h"
#include "tools/firstOf.h"
#include "tools/lists.h"

#include <algorithm>

namespace {
// Copies of the rows with this id, by ascending target.
Value stepsOf(const char* table, const char* field, const Value& id) {
    // The copy is needed because callers write into the rows. Without it the sorting, the added
    // fields and the extra award would end up in the shared table, and the award would be added
    // again after each `clean`.
    const Value steps =
        filter(alliesMod().getAlliesTcData(table), [&](const Value& row) { return isSameId(row[field], id); }).copy();
    sortBy(steps, [](const Value& row) { return row["TaskTarget"].number(); });
    return steps;
}

// Needs at least one step. Lists count from 1, so the size is the index of the last. Targets 10,
// 20 and 30 give a `MinTarget` of 10 and a `MaxTarget` of 30.
Value highestOf(const Value& steps) {
    const Value highest = steps[steps.size()];
    highest.merge({{"MinTarget", steps[1]["TaskTarget"]}, {"MaxTarget", highest["TaskTarget"]}});
    return highest;
}

// For these types a higher value is as good as the target; speciality and rarity have to match it
// exactly.
bool isThreshold(const Value& type) {
    return type == AlliesTaskMod::rank || type == AlliesTaskMod::aptitude || type == AlliesTaskMod::fightPower;
}

Value testedValue(const Value& minister, const Value& type) {
    switch (type.integer()) {
    case AlliesTaskMod::rank: return minister["Rank"];
    case AlliesTaskMod::aptitude: return minister["TotalAptitude"];
    case AlliesTaskMod::speciality: return minister["Special"];
    case AlliesTaskMod::rarity: return minister["Rarity"];
    case AlliesTaskMod::fightPower: return minister["FightPower"];
    default: return {};
    }
}

// How many thresholds of an ascending list the score reaches.
template <class ThresholdOf> int countReached(const Value& list, std::int64_t score, ThresholdOf thresholdOf) {
    return filter(list, [&](const Value& entry) { return thresholdOf(entry).number() <= double(score); }).size();
}
}

void AlliesTaskMod::askAlliesDailyTaskTcData(Reply done) {
    if (alliesMod().getAlliesAutoChooseFlag("ask_daily_task_cfg")) return;
    send(18772, {}, [=, this](const Value& reply) {
        alliesMod().updateAlliesTcData({{"TcCrossAlliesCountryAffair", reply["CrossAlliesCopyAffairList"]},
            {"TcCrossAlliesCountryTask", reply["CrossAlliesCopyTaskList"]}});
        // Set when the reply is there and not when the request leaves, so a failed request can be
        // repeated.
        alliesMod().setAlliesAutoChooseFlag("ask_daily_task_cfg", true);
        // Tasks and affairs derived from the earlier tables would otherwise be served on from the
        // cache.
        clean();
        done(reply);
    });
}

// An unknown id is not cached, so it is looked up again once the tables have come. `IsStageTask`
// takes both a threshold type and more than one step: a rank task with a single step is a plain
// condition.
Value AlliesTaskMod::getTaskWithTaskId(const Value& taskId) {
    if (const Value known = derived.tasks[taskId]) return known;
    const Value steps = stepsOf("TcCrossAlliesCountryTask", "TaskId", taskId);
    if (steps.size() == 0) return {};
    const Value scores = Value::table();
    for (const Value& step : steps.items()) scores.push(picked(step, {"TaskScore", "TaskTarget"}));
    const Value task = highestOf(steps);
    task.merge({{"ScoreStageList", scores}, {"IsStageTask", steps.size() > 1 && isThreshold(task["TaskType"])}});
    derived.tasks.set(taskId.text(), task);
    return task;
}

// Ids without rows are skipped. If several tasks set the same `Show` field, the last one wins, and
// the values given at the start hold when none does.
Value AlliesTaskMod::getOneRoleTaskInfo(const Value& taskIds) {
    const Value seat = {
        {"StageList", Value::table()}, {"ConditionList", Value::table()}, {"ShowSpecial", 2}, {"ShowRarity", 1}};
    for (const Value& id : taskIds.items()) {
        const Value task = getTaskWithTaskId(id);
        if (!task) continue;
        if (task["TaskType"] == speciality) seat.set("ShowSpecial", task["TaskTarget"]);
        if (task["TaskType"] == rarity) seat.set("ShowRarity", task["TaskTarget"]);
        seat[task["IsStageTask"] ? "StageList" : "ConditionList"].push(task);
    }
    return seat;
}

std::string AlliesTaskMod::getSpecName(const Value& taskType, const Value& target) const {
    constexpr int lowestRarity = 3;
    switch (taskType.integer()) {
    case rank: return ministerCfgMod().getMinisterRankCfg(target)["RankName"].text();
    case speciality: return ministerCfgMod().getMinsiterSpecialCfg(target)["Name"].text();
    // The list of names starts with rarity 3, so target 3 reads entry 1 and target 5 reads entry
    // 3.
    case rarity: return texts("MINISTER_RARITY")[target.integer() - lowestRarity + 1].text();
    default: return target.text();
    }
}

// With targets 10, 20 and 30 a value of 25 reaches step 2 and earns that step's points alone, not
// the sum. Step 0 has no entry, so its points come to 0.
AlliesTaskMod::Score AlliesTaskMod::checkStageTaskComplete(const Value& minister, const Value& task) const {
    const Value steps = task["ScoreStageList"];
    const int step = lastReached(steps, "TaskTarget", testedValue(minister, task["TaskType"]));
    return {step, steps[step]["TaskScore"].integer()};
}

// Only the first step counts, so further rows of a speciality or rarity task add nothing to the
// score.
AlliesTaskMod::Score AlliesTaskMod::checkConditionTaskComplete(const Value& minister, const Value& task) const {
    const Value lowest = task["ScoreStageList"][1], target = lowest["TaskTarget"];
    const Value value = testedValue(minister, task["TaskType"]);
    const bool holds = isThreshold(task["TaskType"]) ? value.number() >= target.number() : isSameId(value, target);
    return holds ? Score{1, lowest["TaskScore"].integer()} : Score{};
}

// The two kinds answer under different names: a stage task with the index of its step, any other
// with a yes or no.
Value AlliesTaskMod::getTaskCompletion(const Value& minister, const Value& taskId) {
    const Value task = getTaskWithTaskId(taskId);
    if (task["IsStageTask"]) {
        const Score score = checkStageTaskComplete(minister, task);
        return {{"finishTaskIndex", score.step}, {"getScore", score.points}};
    }
    const Score score = checkConditionTaskComplete(minister, task);
    return {{"finishTasFlag", score.step > 0}, {"getScore", score.points}};
}

// The cached awards carry the donation buff as it stood when the affair was first derived; `clean`
// makes them be worked out anew.
Value AlliesTaskMod::getTaskListWithAffairId(const Value& affairId) {
    const Value id = firstOf({affairId, alliesCopyMod().getChosenAffair()});
    if (const Value known = derived.affairs[id]) return known;
    const Value steps = stepsOf("TcCrossAlliesCountryAffair", "AffairId", id);
    if (steps.size() == 0) return {};
    const Value stages = Value::table();
    for (int at = 1; at <= steps.size(); at++) {
        // The last stage has no next row and ends at its own target: 100, 200 and 300 give the
        // ranges 100 to 200, 200 to 300 and 300 to 300.
        const Value row = steps[at], next = firstOf({steps[at + 1], row}), awards = row.make("PlaceAward");
        // The contribution is a number in the row and not an item, so it is added to the awards
        // here, already raised by the buff.
        if (row["Donate"].number() > 0)
            awards.push(
                Value::list({ITEMTYPE::ALLIES_CONTRIBUTION, 1, raised(row["Donate"], getAlliesAwardDonateBuff())}));
        stages.push(Value::list({Value::list({row["TaskTarget"], next["TaskTarget"]}), awards}));
    }
    const Value affair = highestOf(steps);
    affair.set("AwardStageList", stages);
    derived.affairs.set(id.text(), affair);
    return affair;
}

// `stage[1][1]` is the lower end of a range. With stages from 100, 200 and 300 a score of 250
// gives index 2, and 50 gives index 0 with an empty table.
AlliesTaskMod::AwardStage AlliesTaskMod::getTeamScoreGetAwardStage(std::int64_t score, const Value& affairId) {
    const Value stages = getTaskListWithAffairId(affairId)["AwardStageList"];
    const int index = countReached(stages, score, [](const Value& stage) { return stage[1][1]; });
    return {index, tableOr(stages[index])};
}

std::string AlliesTaskMod::getTeamScoreGetAwardName(std::int64_t score) {
    constexpr int stageNames = 7;
    return texts("DAILY_TASK")[stageNames][getTeamScoreGetAwardStage(score).index].text();
}

// The thresholds are plain numbers in ascending order. With 10, 20 and 30 a score of 20 lies in
// band 2, and 5 in none.
std::optional<int> AlliesTaskMod::getTeamScoreGetAwardName2(std::int64_t score, const Value& thresholds) const {
    const int band = countReached(thresholds, score, [](const Value& threshold) { return threshold; });
    return band > 0 ? std::optional(band) : std::nullopt;
}

double AlliesTaskMod::getAlliesAwardDonateBuff() const {
    return alliesMod().isInNeutralCountry() ? 1 : std::max(alliesMod().getAlliesRoleData()["Buff"].number(1), 1.0);
}
