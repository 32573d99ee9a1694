/*
 * Shows the story's edict, the day's tasks, two groups of achievements and the community's
 * milestones as tabs of one page. The first three kinds go through rowOf, which asks the given
 * task module for goal and progress and takes the claim as a function. Claims are sent to the
 * modules, which get `done` to call back. The page refreshes on `task_update`, and the entrance
 * listens to the same event for its red dot.
 */
#include "enum/TASK_STATUS.h"
#include "modules/player/role/RoleMod.h"
#include "modules/rewards/achieve/AchieveMod.h"
#include "modules/rewards/achieve/FanGroupMod.h"
#include "modules/rewards/dailyTask/DailyTaskMod.h"
#include "modules/rewards/storyTask/StoryTaskMod.h"
#include "scene/page/boxes.h"
#include "scene/page/claimState.h"
#include "scene/page/tabs.h"
#include "scene/placeMap/Entrance.h"
#include "scene/task/guideLooks.h"
#include "ui/widgets/UiCommon.h"
#include "value/lists.h"

using namespace page;

namespace {
constexpr const char* taskScene = "scene.task.taskScene";

std::string text(Key key, const Value& values = {}) { return words("ACHIEVE", key, values); }

// What opens with a level tells its rank, too.
std::string nameOf(const Value& cfg, std::int64_t goal) {
    return filled(taskName(cfg, goal), {{"{rank}", roleMod().getRoleLvName(goal)}});
}

// `list` is the module that the task belongs to: goal, progress and wording are all asked from it,
// so a task must not be paired with another module.
Row rowOf(const TaskModClass& list, const Value& task, Deed claim) {
    const Value id = task["TaskId"], cfg = list.getTaskCfg(id);
    const std::int64_t goal = list.getTaskTargetNum(id);
    // The server may know of more progress than this client has seen.
    const std::int64_t reached = task["Status"] == TASK_STATUS::UNDO ? list.getTaskProgressNum(id) : goal;
    Row row = taskRow(nameOf(cfg, goal), {reached, goal}, cfg["AwardList"], claimState(task["Status"]), claim);
    if (cfg["Condition"]["TbName"] == "TbRoleDungeon") row.progress = {};    // a place of the campaign is no amount
    else if (const std::string brief = list.getTaskProgerssStr(cfg, goal); brief != std::to_string(goal)) {
        // A goal of 3 that the module writes as "3" keeps the plain progress. Any other wording
        // replaces it by a text of both sides, where a reached value written as the bare number
        // goes through amount().
        row.progress = {};
        const std::string now = list.getTaskProgerssStr(cfg, reached);
        row.detail = (now == std::to_string(reached) ? amount(reached) : now) + " / " + brief;
    }
    return row;
}

bool isStoryDue() { return storyTaskMod().getCurrentStoryTask()["Status"] == TASK_STATUS::COMPLETE; }

void showStory(Sheet& sheet) {
    const auto finish = [](Done done) { storyTaskMod().finishStoryTask(screenMiddle, {}, done); };
    // Set before the return below, so that the page has something to say when no edict is left.
    // The button for the looks stays in that case, too.
    sheet.whenEmpty(text("STORY_OVER"));
    if (guideLooks::areThere()) sheet.button({text("LOOKS"), guideLooks::open, Action::plain});
    const Value task = storyTaskMod().getCurrentStoryTask();
    if (!task) return;
    sheet.status(text("EDICT", {{"{num}", task["TaskId"]}}));
    sheet.row(rowOf(storyTaskMod(), task, finish));
    if (storyTaskMod().getShowStoryTaskTipsFlag()) sheet.paragraph(text("STORY_HINT"));
}

// The state is taken when the cell is made, and the tap acts by it: a chest that can be claimed is
// claimed, any other only shows what it holds.
Cell tierCell(const Value& row) {
    const Value tier = row["Activeness"];
    const StepState state = claimState(dailyTaskMod().getActiveAwardStatus(tier));
    const std::string label = text("TIER", {{"{num}", tier}});
    const auto open = [=](Done done) {
        if (state == StepState::claimable) dailyTaskMod().getDailyTaskActiveAward(tier, screenMiddle, done);
        else notice({.title = label, .text = text("TIER_HOLDS"), .awards = row["AwardList"]});
    };
    return {.icon = Icon::picture("mark_chest"),
        .label = label,
        .tap = open,
        .isDone = state == StepState::done,
        .hasDot = state == StepState::claimable};
}

void showDay(Sheet& sheet) {
    sheet.status(text("ACTIVENESS"), amount(dailyTaskMod().getActiveness()));
    sheet.cells(dailyTaskMod().getActivenessAwardCfgList(), tierCell);
    sheet.rows(dailyTaskMod().getTaskList(), [](const Value& task) {
        return rowOf(dailyTaskMod(), task,
            [id = task["TaskId"]](Done done) { dailyTaskMod().getDailyTaskAward(id, screenMiddle, done); });
    });
}

// The activeness awards are updated only after the tasks have been checked, and `done` is called
// at the end of the second step.
void fetchDay(Done done) {
    dailyTaskMod().checkUpdateDailyTask([done] { dailyTaskMod().updateTcActivenessAward(done); });
}

Row achievementRow(int type) {
    const Value task = achieveMod().getAchieveInfoWithType(type), steps = achieveMod().getAchieveCfgListWithType(type);
    // Without a current task the achievement is done and shows its last step. Steps count from 1,
    // so the one at size() is the last; typesOf has removed the types that have no steps, so there
    // is one.
    if (!task)
        return {.title = taskName(steps[steps.size()], achieveMod().getAchieveFinalTargetNum(type)), .isDone = true};
    const Value id = task["TaskId"];
    Row row = rowOf(achieveMod(), task, [id](Done done) { achieveMod().getAchieveAward(id, screenMiddle, done); });
    // The third of five steps gives 3 for {num} and 5 for {all}. An achievement with a single step
    // gets no note.
    if (steps.size() > 1)
        row.note = text("STEP", {{"{num}", positionOf(steps, {{"Id", id}})}, {"{all}", steps.size()}});
    return row;
}

// Types without configured steps are dropped, as achievementRow would have nothing to name them
// by.
std::vector<int> typesOf(int group) {
    std::vector<int> types = achieveMod().getAchieveTypeListWithStatus(group);
    std::erase_if(types, [](int type) { return achieveMod().getAchieveCfgListWithType(type).size() == 0; });
    return types;
}

Tab achievementTab(int group, const std::string& label) {
    const auto show = [group](Sheet& sheet) {
        const std::vector<int> types = typesOf(group);
        // Rows count from 1 but the vector from 0, hence the 1 taken off.
        sheet.numberedRows(int(types.size()), [types](int number) { return achievementRow(types[number - 1]); });
    };
    // Whether the tab is shown is settled when it is made, since the capture calls typesOf at
    // once. The dot is asked for anew each time.
    return {.label = label,
        .show = show,
        .hasDot = [group] { return achieveMod().checkCanGetAchieveAward(group); },
        .isShown = [hasAny = !typesOf(group).empty()] { return hasAny; }};
}

Row milestoneRow(const Value& stage) {
    const Value index = stage["Index"], fans = fanGroupMod().getFbCmeGroupData();
    // A stage counts as reached if its Index is not above that of the group: with 2 for the group,
    // stages 1 and 2 are reached and 3 is not.
    const StepState state =
        claimState(fanGroupMod().checkIsAlreadyTake(index), index.integer() <= fans["Index"].integer());
    return taskRow(text("MILESTONE"), {fans["FansCount"].integer(), stage["FansCount"].integer()}, stage["AwardList"],
        state, [=](Done done) { fanGroupMod().getFbGroupCmeAward(index, done, screenMiddle, stage["AwardList"]); });
}

void showFans(Sheet& sheet) {
    sheet.status(text("FANS"), amount(fanGroupMod().getFbCmeGroupData()["FansCount"]));
    sheet.rows(fanGroupMod().getStageDetails(), milestoneRow);
}

// The red point counts only while the group is open, as its tab is hidden otherwise.
bool areFansRed() { return fanGroupMod().checkFbGroupCmeGroupIsOpen() && fanGroupMod().getFbCmeGroupRedPoint(); }

// The first two tabs are filled by position: label, show, fetch, hasDot. The story has nothing to
// fetch, hence its empty braces.
Page taskPage() {
    return {.title = words("ENTRANCES", "TASK"),
        .tabs = {{text("STORY"), showStory, {}, isStoryDue},
            {text("DAILY"), showDay, fetchDay, [] { return dailyTaskMod().checkCanGetDailyTaskAward(); }},
            achievementTab(1, common("ACHIEVEMENTS")), achievementTab(2, text("FEATS")),
            {.label = text("COMMUNITY"),
                .show = showFans,
                .fetch = [](Done done) { fanGroupMod().getEnterFnGroupCmeData(done); },
                .hasDot = areFansRed,
                .isShown = [] { return fanGroupMod().checkFbGroupCmeGroupIsOpen(); }}},
        .refreshOn = {"task_update"},
        .closeOn = {"ui_close_daily_task_dialog"},
        .closed = [] { storyTaskMod().saveStoryTaskTipsStatus(); }};
}

// Joins the conditions of the tabs' dots, with 1 and 2 as the groups of achievements. A tab that
// gets a dot of its own needs its condition here as well, or the entrance stays silent about it.
bool hasNews() {
    return isStoryDue() || dailyTaskMod().checkCanGetDailyTaskAward() || achieveMod().checkCanGetAchieveAward(1) ||
           achieveMod().checkCanGetAchieveAward(2) || areFansRed();
}

const PageName name(taskScene, taskPage);
const EntranceOf entrance({.way = Entrance::bottom,
    .label = {"ENTRANCES", "TASK"},
    .glyph = "glyph_task",
    .order = 6,
    .scene = taskScene,
    .hasRedDot = hasNews,
    .events = {"task_update"}});
}
