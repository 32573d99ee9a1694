/*
 * Keeps what the server sends about one run of the ruins and works out the map's scope, the hours
 * of play, the rank awards and the goals from it. A reply goes through takeRoleInfo(), takeMap()
 * and takeAwards(), which leave a store alone when its block is absent. The getters compute from
 * `stores`, the config tables and the current time at each call. The goals also have an index by
 * type, rebuilt whenever a new list arrives.
 */
#include "modules/expeditions/ancientSeal/RuinsState.h"

#include "configs/CfgManager.h"
#include "modules/ministers/minister/MinisterMod.h"
#include "modules/timed/tableRows.h"
#include "tools/lists.h"
#include "tools/time.h"

namespace {
// An empty block clears its store.
void mergeBlock(Value& store, const Value& block) {
    if (!block.isTable()) return;
    if (block.size() == 0) store = Value::table();
    else mergeInto(store, block);
}
}

void RuinsState::init2(const Value& reply) {
    takeRoleInfo(reply);
    takeMap(reply);
    takeAwards(reply);
}

void RuinsState::takeRoleInfo(const Value& reply) {
    const Value block = reply["RuinsRoleInfo"];
    if (!block.isTable()) return;
    // Saved before the merge overwrites them: with 40 points stored and 55 in the block,
    // `LastInSidePoint` is 40 and the role then holds 55.
    if (const Value before = stores->role) {
        stores->lastAction.set("LastInSidePoint", before["InSidePoint"]);
        stores->lastAction.set("LastOutSidePoint", before["OutSidePoint"]);
    }
    mergeBlock(stores->role, block);
    eventManager().dispatchEvent(edition.roleInfoEvent, block);
    // Reads the block and not the merged store, so tips from an earlier reply don't raise the
    // offer again.
    if (block["TipsInfo"]["InSidePoint"].number() > 0) edition.offerExchange();
    if (const Value sent = block["MinisterList"]) stores->sentMinisters = joined({sent});
}

void RuinsState::takeMap(const Value& reply) {
    // Replaced and not merged, so squares absent from the new list no longer count for
    // theSquareHasAlliance().
    if (const Value squares = reply[edition.allianceSquares]) stores->allianceSquares = squares;
    mergeBlock(stores->affair, reply["AffairInfo"]);
    if (const Value nums = reply["RuinsNums"]) {
        mergeBlock(stores->nums, nums);
        eventManager().dispatchEvent("update_ancient_seal_ruins_nums");
    }
    mergeBlock(stores->dates, reply["RuinsActivityInfo"]);
}

void RuinsState::takeAwards(const Value& reply) {
    mergeBlock(stores->ranks, reply["RuinsRankInfo"]);
    mergeBlock(stores->awardInfo, reply["AwardInfo"]);
    if (const Value goals = reply["RuinsLimitActivityList"]) {
        stores->goals = goals;
        changeLimitTimeActivityInfoCfg();
    }
}

Value RuinsState::setGetActivityStatus(const Value& status) {
    if (status) stores->status = status;
    return stores->status;
}

// Counts the times of day that have passed, which must be listed in ascending order. With 10:00,
// 14:00 and 18:00 it gives 0 at 9:00, 2 at 15:00 and none from 18:00 on.
RuinsState::Scope RuinsState::getCurrentSquareScope() const {
    int scope = 0;
    for (const Value& time : dataMod().getEnvCfg(edition.scopeTimes).items()) {
        if (calDataSomeTime(time) < 0) return scope;
        scope++;
    }
    return {};
}

// The list counts from 1, so `scope + 1` is the first time still ahead: with 10:00, 14:00 and
// 18:00, scope 1 gives today's 14:00 and scope 2 gives 0.
std::int64_t RuinsState::nextShrinking() const {
    const Scope scope = getCurrentSquareScope();
    const Value times = dataMod().getEnvCfg(edition.scopeTimes);
    if (!scope || *scope + 1 >= times.length()) return 0;    // the last time ends the day
    return dateToSec(secToDate(dataMod().getNowTime(), times[*scope + 1]));
}

Value RuinsState::getSquares(Scope scope) const {
    if (!scope) scope = getCurrentSquareScope();
    return scope ? filtered(configTable(edition.mapTable), {{"SquareScope", *scope}}) : Value::table();
}

Value RuinsState::getTcRuinsMap(const Value& squareNum, Scope scope) const {
    return findById(getSquares(scope), "SquareNum", squareNum);
}

bool RuinsState::theSquareHasAlliance(const Value& squareNum) const {
    return bool(findById(stores->allianceSquares, "SquareNum", squareNum));
}

Value RuinsState::getRuinBox(const Value& itemId) { return findById(configTable("TcItemRuins"), "ItemId", itemId); }

Value RuinsState::getRobotName(const Value& robotId) {
    return findById(configTable("TcRuinsRobot"), "RobotId", robotId)["RobotName"];
}

bool RuinsState::checkMinister(const Value& ministerId) {
    const Value minister = ministerMod().getMinisterInfo(ministerId);
    return minister && minister["Lv"].integer() >= cfgManager()["envset"]["MINISTER_ANCIENT_SEAL_MIN_LV"].integer();
}

PlayTimes RuinsState::playTimes() const {
    const Value days = stores->dates["RuinsDate"], hours = stores->dates["RuinsTime"];
    return {{{"StartTime", days["RuinsDateStart"]}, {"EndTime", days["RuinsDateEnd"]},
                {"AwardEndTime", days["RuinsDateAwardEnd"]}},
        Value::list({hours["RuinsTimeStart"], hours["RuinsTimeEnd"]})};
}

Value RuinsState::getActivityDateInfo(std::string_view key, bool nextDay) const {
    const Value dates = stores->dates;
    if (key != "dayTimeStart" && key != "dayTimeEnd") return dates[key];
    const Value time = dates["RuinsTime"][key == "dayTimeStart" ? "RuinsTimeStart" : "RuinsTimeEnd"];
    if (!time) return {};
    const std::int64_t now = dataMod().getNowTime(), tomorrow = dateToSec(secToDate(now, "00:00:00")) + oneDay;
    // The next day counts only if its midnight does not lie past the end date. If play ends on the
    // 5th at 22:00, a call on the 4th gives the hour on the 5th, and a call on the 5th stays on
    // that day.
    const bool isTomorrow = nextDay && tomorrow <= dateToSec(dates["RuinsDate"]["RuinsDateEnd"]);
    return dateToSec(secToDate(isTomorrow ? tomorrow : now, time));
}

Value RuinsState::getRankRewardInfo(int ranking) const {
    const Value ranks = stores->ranks, dates = stores->dates["RuinsDate"];
    const Value record = ranking == personal
                             ? Value{{"Rank", ranks["PersonalRank"]}, {"Range", ranks["PersonalRangeList"]},
                                   {"AwardList", ranks["PersonalAwardList"]}}
                             : Value{{"Rank", ranks["AllianceRank"]}, {"Range", ranks["AllianceRangeList"]},
                                   {"AwardList", ranks["AllianceLeaderAwardList"]},
                                   {"AlliancePAwardList", ranks["AllianceMemberAwardList"]}};
    const bool hasEnded = dataMod().getNowTime() >= dateToSec(dates["RuinsDateEnd"]);
    record.merge({{"StartTime", dates["RuinsDateStart"]}, {"EndTime", dates["RuinsDateEnd"]},
        {"AwardEndTime", dates["RuinsDateAwardEnd"]},
        {"AchieveStatus", hasEnded ? rankAwardStatus(ranking, record) : Value(0)}});
    return record;
}

// The number of entries in `AchieveStatus` is the number of steps claimed; what they hold does not
// matter here.
StepState RuinsState::stateOf(const Value& goal) {
    return shownStep(goal["ConfigData"], 1, goal["AchieveStatus"].size(), goal["TotalData"].integer()).state;
}

void RuinsState::changeLimitTimeActivityInfoCfg() {
    // Starts from an empty table so that types gone from the list vanish. Of two goals with one
    // type the later stays.
    stores->goalsByType = Value::table();
    for (const Value& goal : stores->goals.items())
        if (const Value type = typeOf(goal)) stores->goalsByType.set(type.text(), goal);
}

bool RuinsState::judgeCanReceiveAward() const {
    for (const Value& goal : stores->goalsByType.items())
        if (stateOf(goal) == StepState::claimable) return true;
    return false;
}

void RuinsState::upDateAchieveStatus(const Value& subType) {
    // The entry must be added before judgeCanReceiveAward() counts again: {1} becomes {1, 1}, two
    // steps claimed. An unknown type adds nothing, but the red dot is still told.
    if (const Value goal = stores->goalsByType[subType.text()])
        goal.set("AchieveStatus", joined({goal["AchieveStatus"], Value::list({1})}));
    tellGoalRed(judgeCanReceiveAward());
}
