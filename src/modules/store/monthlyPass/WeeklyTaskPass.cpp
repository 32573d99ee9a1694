/*
 * Runs a pass whose levels are reached by score and whose tasks count by week. The derived class
 * supplies block names, events, the base action number and the buy levels through `setup`, and the
 * rows and bought levels through overrides. Login data and the entry reply go through
 * `updateSpecValueTo`, the replies to claims through `updateRoleData`; both merge into the stored
 * records. Levels, claims and task states are then computed from those records on demand. Requests
 * store the reply before they send events and call `done`, so listeners see the new state.
 */
#include "modules/store/monthlyPass/WeeklyTaskPass.h"

#include "modules/activities/activity/ActivityMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/session/data/DataMod.h"
#include "modules/timed/Achievements.h"
#include "modules/timed/StageWindow.h"
#include "modules/timed/lateReplies.h"
#include "modules/timed/passCard.h"
#include "runtime/Runtime.h"
#include "tools/lists.h"
#include "ui/GameUi.h"
#include "value/lists.h"

namespace {
// These are offsets from `setup.actions`: with 20900, `enter` is 20901 and `claimAllTasks` 20906.
// Their order is part of the protocol, and a new one in the middle would shift those after it.
enum Action { enter = 1, buyLevels, claimLevel, claimAllLevels, claimTask, claimAllTasks };

const AwardFields ofTasks{{{20905, 20906, 22105, 22106}, {}}};    // experience, which the role record brings
}

void WeeklyTaskPass::load() {
    Module::load();
    // When the player is already logged in, the rankings are requested at once and not left to the
    // login event.
    if (runtime().alreadyLogin) askRankActivities();
}

void WeeklyTaskPass::init() {
    // The updates below merge, so without this the fields of the previous login would remain under
    // the new ones.
    login = {};
    updateSpecValueTo(dataMod().getRoleData(setup.loginBlock));
    hear("__login", onLogin);
}

// The privilege rests in their last hour.
void WeeklyTaskPass::askRankActivities() { activityMod().renewRankList(); }

// A block that is absent or not a table changes nothing, unless `reset` is given: then the store
// ends up empty.
void WeeklyTaskPass::take(Value& store, const Value& block, bool reset) {
    if (reset) store = Value::table();
    if (block.isTable()) mergeInto(store, block);
}

void WeeklyTaskPass::updateSpecValueTo(const Value& record) {
    // The activity goes first, so that its id is noted before the role's and the derived class's
    // blocks are merged.
    if (const Value activity = record[setup.activityBlock]) updateActivityData(activity);
    // `RedDot` stands beside the activity block in the record, but is kept within the activity,
    // where it is read.
    take(login.activity, picked(record, {"RedDot"}));
    updateRoleData(record);
    takeOwnBlocks(record);
}

void WeeklyTaskPass::updateActivityData(const Value& record, bool reset) {
    // The caller may pass a whole record or the bare activity.
    const Value activity = record[setup.activityBlock] ? record[setup.activityBlock] : record;
    noteEvent(activity[setup.id]);
    take(login.activity, activity, reset);
}

void WeeklyTaskPass::updateRoleData(const Value& record, bool reset) {
    take(login.role, record[setup.roleBlock], reset);
}

bool WeeklyTaskPass::getVisibleCondition() const {
    return login.activity["ActivityStatus"] == 1 &&
           isNowBetween(login.activity["StartTime"], login.activity["EndTime"], Edges::opening);
}

// With rows that need 0, 100 and 250 points, a `TotalScore` of 180 gives the level of the second
// row. The last row counts as the top, so the rows must stand in rising order.
WeeklyTaskPass::Level WeeklyTaskPass::getPassCurLv() const {
    const Value rows = getLevelRows(), level = rows[lastReached(rows, "NeedScore", login.role["TotalScore"])]["Lv"];
    return {level.integer(), isSameId(level, rows[rows.length()]["Lv"])};
}

Value WeeklyTaskPass::getPassLvCfg(const Value& level) const { return findRecord(getLevelRows(), {{"Lv", level}}); }

// The free level is owned without a purchase. Higher ones must be among the bought levels, and a
// number outside the pass's range is refused even if it is listed there.
bool WeeklyTaskPass::owns(int buyLv) const {
    return buyLv == setup.freeBuyLv ||
           (buyLv > setup.freeBuyLv && buyLv <= setup.highestBuyLv && containsId(boughtLevels(), buyLv));
}

bool WeeklyTaskPass::getLvRewardStatus(std::int64_t level, int buyLv) const {
    return owns(buyLv) && level <= getPassCurLv().level && containsId(login.role["BuyLvAwardStat"][buyLv], level);
}

// This is not the opposite of `getLvRewardStatus`: for a level not yet reached, or a buy level not
// owned, both are false.
bool WeeklyTaskPass::getLvCanReward(std::int64_t level, int buyLv) const {
    return owns(buyLv) && level <= getPassCurLv().level && !containsId(login.role["BuyLvAwardStat"][buyLv], level);
}

// Claims are counted, not compared one by one: at level 5, four claimed levels mean an award is
// waiting and five mean none. This relies on levels that are numbered from 1 without gaps.
bool WeeklyTaskPass::hasLevelAward() const {
    for (int buyLv = setup.freeBuyLv; buyLv <= setup.highestBuyLv; buyLv++)
        if (owns(buyLv) && login.role["BuyLvAwardStat"][buyLv].size() < getPassCurLv().level) return true;
    return false;
}

Value WeeklyTaskPass::getCfgLvAward(const Value& level, int buyLv) const {
    return findRecord(awardRows(), {{"Lv", level}, {"BuyLv", buyLv}})["AwardList"];
}

// The highest levels first, as they hold the best.
Value WeeklyTaskPass::summed(const Value& rows, const Value& buyLvs) {
    const Value lists = Value::table();
    for (int at = rows.length(); at >= 1; at--)
        if (containsId(buyLvs, rows[at]["BuyLv"])) lists.push(tableOr(rows[at]["AwardList"]));
    return summedAwards(flattened(lists));
}

WeeklyTaskPass::Week WeeklyTaskPass::getPassCurWeek() const {
    const Value bounds = login.activity["TimeRange"];
    // Each week lies between two neighbouring bounds, so five bounds make weeks 1 to 4.
    for (int week = 1; week < bounds.length(); week++)
        if (isNowBetween(bounds[week], bounds[week + 1], Edges::opening)) return {week, bounds[week + 1].text()};
    // Outside those weeks the number is 0, and the end is a fixed time that callers should not
    // take for a real bound.
    return {0, "2021-09-01 00:00:00"};
}

Value WeeklyTaskPass::getTaskCfg() const {
    // One row stands for each task type, the first in the table; its other gears are left to
    // `getTaskGearList`.
    const Value firsts = Value::table();
    for (const Value& row : taskRows().items())
        if (!findRecord(firsts, {{"TaskType", row["TaskType"]}})) firsts.push(row);
    return firsts;
}

Value WeeklyTaskPass::getTaskTypeCfg(const Value& taskType) const {
    return findRecord(dataMod().getTcData("TcTaskType"), {{"ClassId", setup.taskClass}, {"TaskType", taskType}});
}

// The three lists run in step: the same position in each belongs to the same gear.
WeeklyTaskPass::Gears WeeklyTaskPass::getTaskGearList(const Value& taskType) const {
    Gears gears;
    for (const Value& row : filtered(taskRows(), {{"TaskType", taskType}}).items()) {
        gears.targets.push(row["ProgressValue"]);
        gears.awards.push(row["AwardList"]);
        gears.taskIds.push(row["TaskId"]);
    }
    return gears;
}

std::int64_t WeeklyTaskPass::getTaskCompleteCount(const Value& taskType) const {
    return login.role["TaskData"][getPassCurWeek().number][taskType].integer();
}

// The size of the claim list is the number of gears claimed this week, not a state.
int WeeklyTaskPass::getTaskStatus(const Value& taskType) const {
    return login.role["TaskAwardStat"][getPassCurWeek().number][taskType].size();
}

// Gears are claimed in order, so the next one follows the number already claimed. With targets 10,
// 20 and 30 and one claimed, the next is 20: a count of 25 makes it claimable, 15 leaves it ahead.
// After three claims there is no fourth target, and the task is done.
WeeklyTaskPass::TaskState WeeklyTaskPass::taskBtnStatus(const Value& row) const {
    const Value type = row["TaskType"], next = getTaskGearList(type).targets[getTaskStatus(type) + 1];
    return !next                                          ? TaskState::done
           : next.integer() <= getTaskCompleteCount(type) ? TaskState::claimable
                                                          : TaskState::ahead;
}

bool WeeklyTaskPass::getTaskBtnStatus() const {
    for (const Value& row : getTaskCfg().items())
        if (taskBtnStatus(row) == TaskState::claimable) return true;
    return false;
}

Value WeeklyTaskPass::sortTask(const Value& entries) { return sortAchievements(entries); }

void WeeklyTaskPass::tellTab(Tab tab) const { eventManager().dispatchEvent(setup.tabEvent, tab); }

void WeeklyTaskPass::enterMainDialog(Callback<> done) {
    sendWithoutId(setup.actions + enter, {}, [=, this](const Value& reply) {
        updateSpecValueTo(reply);
        done();
    });
}

void WeeklyTaskPass::upPassLv(std::int64_t level, Callback<> done) {
    sendWithoutId(setup.actions + buyLevels, {{"DestLv", level}}, [=, this](const Value& reply) {
        // The level is derived from the score in the role record, so the record must be in before
        // the events below make screens read it.
        updateRoleData(reply);
        roleMod().updateResource("Golds", reply["GameGold"]);
        eventManager().dispatchEvent(setup.experienceEvent);
        tellTab(levelTab);
        done();
    });
}

// Both ways of claiming level awards end here and differ only in the action and its fields.
void WeeklyTaskPass::claimLevels(int action, const Value& fields, Reply done) {
    sendWithoutId(setup.actions + action, fields, [=, this](const Value& reply) {
        itemMod().saveAwardList(reply["AwardList"]);
        updateRoleData(reply);
        tellTab(levelTab);
        done(reply);
    });
}

void WeeklyTaskPass::getLvAward(std::int64_t level, const Value& buyLvs, Reply done) {
    claimLevels(claimLevel, {{"Lv", level}, {"BuyLvList", buyLvs.json()}}, std::move(done));
}

void WeeklyTaskPass::oneKeyGetLvAward(Reply done) { claimLevels(claimAllLevels, {}, std::move(done)); }

void WeeklyTaskPass::getTaskAward(const Value& taskType, const Value& taskId, Reply done) {
    sendWithoutId(
        setup.actions + claimTask, {{"TaskType", taskType}, {"TaskId", taskId}}, [=, this](const Value& reply) {
            updateRoleData(reply);
            // A task brings experience, which can raise the level and open level awards, so the
            // level tab is told as well as the task tab.
            tellTab(levelTab);
            tellTab(taskTab);
            eventManager().dispatchEvent(setup.experienceEvent);
            // The reply's awards are shown only if it has some; the experience shows through the
            // role record.
            if (reply["AwardList"]) gameUi().showNewGettAwardEffect({.itemList = reply["AwardList"]});
            done(reply);
        });
}

// Unlike the claim of a single task, this shows no award effect itself and leaves the reply to
// `done`.
void WeeklyTaskPass::oneKeyGetTaskAward(Reply done) {
    sendWithoutId(setup.actions + claimAllTasks, {}, [=, this](const Value& reply) {
        updateRoleData(reply);
        eventManager().dispatchEvent(setup.experienceEvent);
        tellTab(levelTab);
        tellTab(taskTab);
        done(reply);
    });
}
