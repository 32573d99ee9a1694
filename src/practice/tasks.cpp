// Whether a task is complete is taken on trust, but what was done for it is known at the next login.
#include "practice/tasks.h"
#include "enum/ACTION_TASK_TYPE.h"
#include "enum/ITEMTYPE.h"
#include "enum/TASK_STATUS.h"
#include "enum/TASK_TYPE.h"
#include "modules/court/dungeon/PointId.h"
#include "modules/session/behaviourCount/behaviours.h"
#include "practice/PracticeRule.h"
#include "practice/paths.h"
#include "runtime/Runtime.h"
#include "tools/time.h"
#include "value/lists.h"

namespace {
Value claimedAlready() { return Court::refusal("You have had this already."); }

// The campaign ends, so what the player has conquered in earlier sessions counts, too.
std::int64_t doneBefore(const Court& court, const Value& action) {
    // Only stage clearing is worked out from the campaign; for another action the total that
    // count() keeps in "Deeds" is the answer.
    if (action != ACTION_TASK_TYPE::CLEAR_STAGE) return court.state("Deeds")[action].integer();
    std::int64_t cleared = 0;
    for (const Value& level : court.tables()["TcDungeonLevel"].items()) {
        const PointId last{level["SceneId"].integer(), level["LevelId"].integer(), level["PointNum"].integer()};
        // The comparison adds 1 or 0. A level counts once the id of its last point is not above
        // Progress, so with three such levels behind the player the result is 3, and a level left
        // halfway adds nothing.
        cleared += last.id() <= court.block("TbRoleDungeon")["Progress"].integer();
    }
    return cleared;
}

// A VALUE task carries the condition's "TbName" as its progress and no counter, so count() finds
// no entry for an action there and passes it over. Other tasks start with `done`, which is 0 for
// daily tasks and the earlier total for a step of a chain.
Value recordOf(const Value& row, std::int64_t done) {
    const Value condition = row["Condition"], action = condition["ST"];
    const Value progress =
        row["TaskType"] == TASK_TYPE::VALUE ? picked(condition, {"TbName"}) : Value{{action, {{"ActCount", done}}}};
    const Value record = picked(row, {"TaskType", "AchievementType"});
    record.merge({{"TaskId", row["Id"]}, {"Status", TASK_STATUS::UNDO}, {"Progress", progress}});
    return record;
}

// The step gives way to the one with the next id, if that is of the same chain.
Value advanceChain(Court& court, const char* block, const char* table, const Value& id) {
    const Value held = court.block(block), rows = court.tables()[table];
    // Positions begin at 1, so 0 means that the player does not hold this step. The step is
    // removed before its award is given, and a repeated request for the same id ends at this
    // check.
    const int position = positionOf(held, {{"TaskId", id}});
    if (position == 0) return claimedAlready();
    held.remove(position);
    const Value row = findRecord(rows, {{"Id", id}}), following = findRecord(rows, {{"Id", id.integer() + 1}});
    // Ids run on from one chain into the next, so the type has to match too. If 7 follows 6 but
    // has another AchievementType, the chain ends at 6, nothing is pushed and NextTaskData is
    // empty.
    const bool goesOn = following && following["AchievementType"] == row["AchievementType"];
    const Value next = goesOn ? recordOf(following, doneBefore(court, following["Condition"]["ST"])) : Value();
    if (next) held.push(next);
    return {{"AwardList", court.give(row["AwardList"])}, {"NextTaskData", next}};
}

const PracticeRule finishStoryTask(11901,
    [](Court& court, const Value& fields) { return advanceChain(court, "TbStoryTask", "TcStoryTask", fields["Id"]); });

// It works as the story tasks do, but the id comes in the field "AchievementId".
const PracticeRule claimAchievement(11904, [](Court& court, const Value& fields) {
    return advanceChain(court, "TbAchievement", "TcAchievement", fields["AchievementId"]);
});

const PracticeRule claimDailyTask(11902, [](Court& court, const Value& fields) -> Value {
    const Value task = findRecord(court.block("TbDailyTask"), {{"TaskId", fields["Id"]}});
    // Unlike a step of a chain, a claimed daily task stays in the list as DONE, so both a missing
    // and a finished one are refused. The status is set before the awards are handed out.
    if (!task || task["Status"] == TASK_STATUS::DONE) return claimedAlready();
    task.set("Status", TASK_STATUS::DONE);
    const Value awards = findRecord(court.tables()["TcDailyTask"], {{"Id", fields["Id"]}})["AwardList"];
    // In an award, index 1 is the kind and index 3 the amount. Daily activity goes to the
    // "Activeness" that claimTier compares with its tiers; the rest goes through give(), wrapped
    // in a list of one. The reply names both sorts.
    for (const Value& award : awards.items())
        if (award[1] == ITEMTYPE::DAILY_ACTIVITY) court.block("TbRoleCompleteTask").add("Activeness", award[3]);
        else court.give(Value::list({award}));
    return {{"AwardList", awards}};
});

const PracticeRule tellDay(11903, [](Court& court, const Value&) -> Value {
    // The day has to begin before the blocks are read, or yesterday's tasks would be sent.
    practiceTasks::beginDay(court);
    return {{"DailyTaskData", court.block("TbDailyTask")}, {"RoleCompleteTask", court.block("TbRoleCompleteTask")}};
});

const PracticeRule claimTier(11905, [](Court& court, const Value& fields) -> Value {
    // The tier is the activity it asks for, and also its key in "ActivenessProgress". With an
    // Activeness of 60, tier 40 or 60 can be claimed and tier 80 is refused. beginDay() puts an
    // empty table in place of the states, which opens the tiers again.
    const Value tier = fields["Activeness"], summary = court.block("TbRoleCompleteTask");
    const Value row = findRecord(court.tables()["TcActivenessAward"], {{"Activeness", tier}});
    const Value states = summary.make("ActivenessProgress");
    if (!row || tier.integer() > summary["Activeness"].integer())
        return Court::refusal("You are not active enough yet.");
    if (states[tier] == TASK_STATUS::DONE) return claimedAlready();
    states.set(tier, TASK_STATUS::DONE);
    return {{"Awards", court.give(row["AwardList"])}, {"ActivenessProgress", states}};
});

const PracticeRule listTiers(
    11906, [](Court& court, const Value&) { return picked(court.tables(), {"TcActivenessAward"}); });
}

void practiceTasks::beginDay(const Court& court) {
    const Value tasks = court.block("TbDailyTask"), summary = court.block("TbRoleCompleteTask");
    // The reset time is the guard: it is written together with the fresh list, so further calls on
    // the same day change nothing. Without it, each deed would wipe the progress of the day.
    if (isToday(summary["ResetDailyTaskTime"])) return;
    tasks.clear();
    for (const Value& row : court.tables()["TcDailyTask"].items()) tasks.push(recordOf(row, 0));
    summary.merge(
        {{"Activeness", 0}, {"ActivenessProgress", Value::table()}, {"ResetDailyTaskTime", secToDate(Court::now())}});
}

void practiceTasks::count(const Court& court, const Value& reply) {
    if (!runtime().alreadyLogin) return;    // the client completes the rules of behaviour with what the login brings
    for (const Behaviour& behaviour : behavioursIn(reply)) {
        // This comes before the deed is counted, else the first deed of a day would be added to
        // the old tasks and lost with them. Inside the loop, a reply without any behaviour does
        // not begin a day.
        beginDay(court);
        court.state("Deeds").add(behaviour.type, behaviour.amount);
        for (const Value& path : court.state("CountedIn")[behaviour.type].items()) {
            const auto [table, key] = practicePaths::placeIn(court.account(), path.text());
            // A place that holds nothing yet is passed over, not created.
            if (table[key]) table.add(key, behaviour.amount);
        }
        // One deed moves on whatever held task has an entry for its type. With an amount of 3, an
        // ActCount of 2 becomes 5 in each of them. The count is not capped at what the task asks
        // for, and the status stays as it is.
        for (const char* list : {"TbStoryTask", "TbDailyTask", "TbAchievement"})
            for (const Value& task : court.block(list).items())
                if (const Value progress = task["Progress"][behaviour.type]) progress.add("ActCount", behaviour.amount);
    }
}
