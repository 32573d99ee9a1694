/*
 * Keeps the state of the lottery event and answers what its screens ask: the stage of the event
 * and of the day, the awards of a pool with their chances, the status of draw-count awards and
 * tasks, and the ranking. Activity data comes from the role data at login and is later merged by
 * updateActivityData, which keeps activityId in step. The stage methods build on
 * getLotteryActivityStage, and the status methods compare configured rows with the player's
 * records and write the result into the rows.
 */
#include "modules/games/lottery/LotteryMod.h"

#include "enum/ITEMTYPE.h"
#include "modules/family/harem/HaremMod.h"
#include "modules/ministers/minister/MinisterCfgMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/timed/Achievements.h"
#include "modules/timed/phases.h"
#include "modules/timed/rankAward.h"
#include "modules/timed/tableRows.h"
#include "tools/time.h"

#include <cmath>

using namespace LOTTERY_ACTIVITY::LOTTERY_ACTIVITY_STAGE;
using namespace LOTTERY_ACTIVITY::LOTTERY_DAILY_STAGE;

namespace {
// Takes awards from the front of the pool, so their order there matters. A count of 2 gives the
// first two; an absent count gives none, and one beyond the list gives the whole list.
Value leadingAwards(const Value& pool, Key count) {
    const Value leading = Value::table();
    for (const Value& award : pool["AwardList"].items())
        if (leading.size() < pool[count].integer()) leading.push(award);
    return leading;
}
}

void LotteryMod::init() {
    login = {};
    login.activity = tableOr(dataMod().getRoleData("CrossLotteryActivity")["ActivityData"]);
    activityId = login.activity["ActivityId"];
    coreAward = tableOr(dataMod().getRoleData("CrossLotteryCoreAward"));
}

// Changes without an id, or with the id already known, are merged into the present activity. A new
// id calls forgetEvent before the merge, so the fields just received are not cleared with the old
// ones.
void LotteryMod::updateActivityData(const Value& changes) {
    const Value id = changes["ActivityId"];
    // The entry's record may have come without the id.
    if (id && !isSameId(id, activityId) && !isSameId(id, login.activity["ActivityId"])) forgetEvent();
    mergeInto(login.activity, tableOr(changes));
    // The merged id is copied back, because tickets are counted and the ranking is labelled by
    // activityId.
    if (const Value merged = login.activity["ActivityId"]) activityId = merged;
}

// Each stage is given with the moment it begins. AwardEndTime is the last second of the award
// stage, so the end stage begins one second later: after 23:59:59 comes 00:00:00 of the next day.
// The result is empty if no stage applies.
std::optional<int> LotteryMod::getLotteryActivityStage() const {
    const Value lastSecond = login.activity["AwardEndTime"];
    const auto phase = currentPhase({{ACTIVITY_PLAY, login.activity["StartTime"]}, {ACTIVITY_AWARD, getEndTime()},
        {ACTIVITY_END, lastSecond ? Value(dateToSec(lastSecond) + 1) : Value()}});
    return phase ? std::optional(phase->stage) : std::nullopt;
}

bool LotteryMod::checkLotteryActivityExist() const {
    return checkLotteryActivityInProgress() || checkLotteryActivityInAward();
}

// An empty stage equals no number, so these checks are false when there is no stage.
bool LotteryMod::checkLotteryActivityInProgress() const { return getLotteryActivityStage() == ACTIVITY_PLAY; }
bool LotteryMod::checkLotteryActivityInAward() const { return getLotteryActivityStage() == ACTIVITY_AWARD; }
// An event without an end time counts as ended.
bool LotteryMod::ifActivityEnd() const { return !getEndTime() || getRemainTimeInFormat(getEndTime()).seconds <= 0; }

Value LotteryMod::hours() const {
    // Without opening hours in the data, the day runs from 10:00 to 22:00. Entry 1 is the opening
    // and entry 2 the closing, as lists count from 1.
    return getOpenTime().size() > 0 ? getOpenTime() : Value::list({"10:00:00", "22:00:00"});
}

std::pair<std::string, std::string> LotteryMod::getActivityTime() const {
    return {secToDate(dataMod().getNowTime(), hours()[1]), secToDate(dataMod().getNowTime(), hours()[2])};
}

std::optional<int> LotteryMod::getLotteryDailySatge() const {
    // The daily stage has a meaning during play alone; outside it the result is empty, which
    // callers must tell apart from the end of the day.
    if (!checkLotteryActivityInProgress()) return {};
    const Daily part = dailyPhase(hours(), Edges::both).part;
    return part == Daily::before ? DAY_PREPARTION : part == Daily::open ? DAY_OPEN : DAY_END;
}

bool LotteryMod::showConfirmLeaveBoxOrNot() const {
    // Asks before leaving on the last day, while the lottery is open and tickets are left.
    return isToday(getEndTime()) && isOpenNow() && getItemActivityCount() > 0;
}

std::int64_t LotteryMod::getItemActivityCount() const {
    return itemMod().getItemNum(ITEMTYPE::ITEM_ACTIVITY, ticketId, activityId);
}

Value LotteryMod::getCrossLotteryTicketConsume() { return dataMod().getEnvCfg("CrossLotteryTicketConsume"); }
Value LotteryMod::getOnePoolCoreAward(const Value& pool) { return leadingAwards(pool, "CoreAwardCount"); }
Value LotteryMod::getOnePoolMiniAward(const Value& pool) { return leadingAwards(pool, "MiniAwardCount"); }

Value LotteryMod::getOnePoolMinisterAwardList(const Value& pool) {
    const Value figures = Value::table();
    for (const Value& award : getOnePoolMiniAward(pool).items()) {
        // A material is resolved by its type and id, other awards by their whole entry; both ways
        // give the ItemType and ItemId that the lookups below need.
        const Value item = award[1] == ITEMTYPE::MATERIAL_ITEM ? itemMod().getQualityItem(award[1], award[2])
                                                               : ItemMod::getItemInfoDict(award);
        const Value type = item["ItemType"], itemId = item["ItemId"];
        // A minister is looked for first and a consort if there is none. An award that recruits
        // neither is left out, so the result may be shorter than the mini awards.
        if (const Value id = ministerCfgMod().getMinisterIdWithRecruitItem(type, itemId))
            figures.push({{"isMinister", true}, {"id", id}, {"itemId", itemId}});
        else if (const Value consort = haremMod().getConcubineIdWithRecruitByItem(type, itemId))
            figures.push({{"isMinister", false}, {"id", consort}, {"itemId", itemId}});
    }
    return figures;
}

// The chance is the share of the weight, the fourth field of an award, in the sum of the pool,
// rounded up to four places. Weights 1 and 2 give 0.3334 and 0.6667. Rounding up keeps a small
// positive weight from showing as 0, but the chances may add up to slightly more than 1. A pool
// without weights gives 0.
double LotteryMod::calAwardWeight(const Value& pool, int position) {
    constexpr int weight = 4;
    constexpr double places = 10000;
    double sum = 0;
    for (const Value& award : pool["AwardList"].items()) sum += award[weight].number();
    return sum > 0 ? std::ceil(pool["AwardList"][position][weight].number() * places / sum) / places : 0;
}

Value LotteryMod::getSortAchievementCfg() const {
    for (const Value& row : login.countAwards.items()) {
        if (!row.isTable()) continue;
        const bool isReached = row["LotteryCount"].integer() <= login.role["LotteryTimes"].integer();
        // The status is 3 while the draws fall short, 2 once claimed and 1 when it can be claimed.
        // With 12 draws a row that needs 10 gets 1 until its StageId is among the claimed ones. It
        // is written into the kept rows, so a repeated call refreshes them; their order stays the
        // same.
        row.set("status", !isReached ? 3 : containsId(login.role["AchievementAwardStatus"], row["StageId"]) ? 2 : 1);
    }
    return login.countAwards;
}

void LotteryMod::classifyTask(const Value& row) const {
    // The row starts as ahead and stays so if the player has no record of its type or too little
    // progress. Progress equal to the goal is enough.
    row.set("status", StepState::ahead);
    for (const Value& task : filtered(login.tasks, {{"TaskType", row["TaskType"]}}).items())
        if (task["ProgressValue"].number() >= row["ProgressValue"].number())
            row.set("status", containsId(task["AwardStatus"], row["TaskId"]) ? StepState::done : StepState::claimable);
}

Value LotteryMod::sortTaskCfgByTaskType() const {
    const Value byType = Value::table();
    // Rows keep their order within a type, and a row without a type is dropped.
    for (const Value& row : login.taskRows.items())
        if (row["TaskType"]) byType.make(row["TaskType"].text()).push(row);
    return byType;
}

std::int64_t LotteryMod::getSelfProgressValue(const Value& taskType) const {
    // No record of the type reads as progress 0.
    return findRecord(login.tasks, {{"TaskType", taskType}})["ProgressValue"].integer();
}

Value LotteryMod::getTcCrossLotteryTask(const Value& taskType, const Value& taskId) {
    return configRow("TcCrossLotteryTask", {{"TaskType", taskType}, {"TaskId", taskId}});
}

std::int64_t LotteryMod::exchangeItemCount(const Value& productId) const {
    // A product that was never bought has no record and counts as 0.
    return findRecord(login.purchases, {{"ProductId", productId}})["BuyTimes"].integer();
}

Value LotteryMod::lotteryRankActivityDate() const {
    constexpr int activityType = 111;
    const Value ranking = picked(login.activity, {"AwardList", "ExtraScoreList", "ExtraAwardList"});
    ranking.merge({{"Range", login.activity["RangeList"]}, {"Rank", getRank()}, {"Score", getScore()},
        {"ActivityType", activityType}});
    const bool isClaimed = login.role["IsGetRankAward"].integer() > 0;
    // The award stage and the claim flag are passed separately, since the activity data alone does
    // not say whether this player has claimed.
    const Value record = rankAward(login.activity, ranking, checkLotteryActivityInAward(), isClaimed);
    record.set("ActivityId", activityId);
    return record;
}
