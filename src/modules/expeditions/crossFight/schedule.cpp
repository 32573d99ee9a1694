/*
 * Works out from the activity's record and the clock which stage the tournament is in, what its
 * status is and for how many seconds. getCrossFightScheduleStage checks that the times are there,
 * asks stageAt for the stage, writes it back into the record, and leaves the hours of a fighting
 * stage to dayOf. Several other methods read the stored StageId, so they depend on how fresh that
 * is. The tests of who may join and the vote's red dot stand here too.
 */
#include "modules/expeditions/crossFight/schedule.h"

#include "enum/ITEMTYPE.h"
#include "enum/VERSION_UNLOCK_FREATURE.h"
#include "modules/expeditions/crossFight/CrossFightMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/session/data/DataMod.h"
#include "modules/session/versionUnlock/VersionUnlockMod.h"
#include "modules/timed/joinLimit.h"
#include "tools/time.h"

using namespace CROSS_FIGHT_PVP::CROSS_FIGHT_STATUS;

namespace crossFight {
namespace {
constexpr const char* stageEdges[] = {
    "FirstStageStartTime", "SecondStageStartTime", "ThirdStageStartTime", "FourStageStartTime", "FourStageEndTime"};

Value activity() { return crossFightMod().getActivityData(); }
std::int64_t timeOf(const char* field) { return dateToSec(activity()[field]); }
std::int64_t closingOfDay(std::int64_t moment) { return dateToSec(secToDate(moment, activity()["OpenTime"][2])); }
std::int64_t matchId() { return crossFightMod().getRoleData()["MatchId"].integer(); }

struct Stage {
    std::int64_t id, start, end, awardEnd;
};

// A qualifying stage fights until the closing on its last day, and gives its awards until the next one starts.
Stage stageAt(std::int64_t now) {
    // With the next stage starting at midnight on the 8th, next - 1 still lies on the 7th, so the
    // fights end at the closing hour of the 7th and the awards run to midnight.
    for (int id = 1; id < finalStage; id++)
        if (const std::int64_t start = timeOf(stageEdges[id - 1]), next = timeOf(stageEdges[id]);
            start <= now && now < next)
            return {id, start, closingOfDay(next - 1), next - 1};
    const std::int64_t start = timeOf("FourStageStartTime"), end = timeOf("FourStageEndTime"),
                       awardEnd = timeOf("AwardEndTime");
    if (start <= now && now < end) return {finalStage, start, end, awardEnd};
    // The awards of the final count as a stage of their own but keep the final's start and end, so
    // the caller finds now past the end and answers AWARD.
    if (end <= now && now < awardEnd) return {afterFinalStage, start, end, awardEnd};
    return {
        activity()["StageId"].integer(), timeOf("PrepareTime"), closingOfDay(timeOf("SecondStageStartTime")), awardEnd};
}

Schedule dayOf(const Stage& stage, std::int64_t now) {
    const Value hours = activity()["OpenTime"];
    // Seconds still to go; a negative value lies in the past.
    const std::int64_t toOpening = -calDataSomeTime(hours[1]), toClosing = -calDataSomeTime(hours[2]);
    // With hours from 10:00 to 22:00, at 23:00 the opening was 13 hours ago, so 24 - 13 = 11 hours
    // are left until the next.
    if (toClosing < 0) return {DAILY_CLOSE, oneDay + toOpening, stage.id};
    if (toOpening <= 0) return {DAILY_BATTLE, toClosing, stage.id};
    // Groups and teams matter before the opening on a stage's first day; on later days that time
    // is plain closing.
    if (getPassDayIndex(secToDate(stage.start)) != 1) return {DAILY_CLOSE, toOpening, stage.id};
    const auto [roster, teams] = getRosterTeamTime();
    // Teams are asked about first because they are made after the groups: once both times have
    // passed, the later step counts.
    if (teams && dateToSec(teams) <= now) return {ADJUST_TEAM, toOpening, stage.id};
    if (teams && roster && dateToSec(roster) <= now) return {AFTER_LIST, dateToSec(teams) - now, stage.id};
    return {ACTIVITY_PREPARE, toOpening, stage.id};
}
}

Schedule getCrossFightScheduleStage() {
    const Value record = activity();
    const auto has = [&](const char* field) { return bool(record[field]); };
    // With a time missing no stage can be worked out, so the stored one is given back and the
    // record stays as it was.
    if (!std::ranges::all_of(stageEdges, has) || !has("AwardEndTime") || !record["OpenTime"][2])
        return {ACTIVITY_PREPARE, 0, record["StageId"].integer()};
    const std::int64_t now = dataMod().getNowTime(), open = getSecBetweenTimeRange(record["OpenTime"]);
    const Stage stage = stageAt(now);
    // Written before dayOf runs, since getRosterTeamTime looks its times up by this StageId.
    record.merge({{"OpenTimeNum", open}, {"CloseTimeNum", oneDay - open}, {"StartTime", secToDate(stage.start)},
        {"EndTime", secToDate(stage.end)}, {"StageId", stage.id}, {"NewAwardEndTime", secToDate(stage.awardEnd)}});
    const std::int64_t toFirst = timeOf("FirstStageStartTime") - now;
    // toFirst is negative once the first stage has begun, hence the floor of 0 for a stage still
    // stored as preparing.
    if ((timeOf("PrepareTime") <= now && toFirst > 0) || stage.id == preparingStage)
        return {ACTIVITY_PREPARE, std::max<std::int64_t>(toFirst, 0), stage.id};
    if (stage.start <= now && now < stage.end) return dayOf(stage, now);
    if (stage.end <= now && now < stage.awardEnd) return {AWARD, stage.awardEnd - now, stage.id};
    return {getActivityIsEnd() ? AFTER_END : ACTIVITY_PREPARE, 0, stage.id};
}

std::pair<Value, Value> getRosterTeamTime() {
    // The stage after the final shares the final's times.
    const std::int64_t now = activity()["StageId"].integer(), stage = now == afterFinalStage ? finalStage : now;
    return {activity()["GenerateRosterTime"][stage], activity()["GenerateTeamTime"][stage]};
}

bool getIsRoterAfter() {
    const Value teams = getRosterTeamTime().second;
    return teams && calDataSomeTime(teams) >= 0 && getPassDayIndex(activity()["FirstStageStartTime"]) == 1;
}

std::pair<std::string, std::string> getMatchStageIntervalTime(int stage) {
    // Stage n runs from edge n - 1 to edge n of stageEdges, so the range check also keeps the
    // index inside the array. The last second is one before the closing edge.
    if (stage < 1 || stage > finalStage || !activity()[stageEdges[stage]]) return {};
    return {activity()[stageEdges[stage - 1]].text(), secToDate(timeOf(stageEdges[stage]) - 1)};
}

std::string getMatchIntervalTime(int match, int matchType) {
    constexpr int firstOfSecondTier = 4, secondOfSecondTier = 5;
    int stage = finalStage;
    // In type 1 the match number is the stage. In type 2 match 4 belongs to stage 2 and match 5 to
    // stage 3. Type 3 is stage 3, and whatever is left falls to the final.
    if (matchType == 1) stage = match;
    else if (matchType == 2 && match == firstOfSecondTier) stage = 2;
    else if (matchType == 3 || (matchType == 2 && match == secondOfSecondTier)) stage = 3;
    const auto [first, last] = getMatchStageIntervalTime(stage);
    return first.empty() ? "" : getTimePeriod(first, last);
}

bool isEnterPeak() {
    return activity()["StageId"].integer() >= finalStage && matchId() >= CROSS_FIGHT_PVP::MATCH_SCHEDULE_ID::PEAK_ONE;
}

bool isEnterGold() {
    return activity()["StageId"].integer() == CROSS_FIGHT_PVP::MATCH_TYPE_ID::GOLD_MATCH &&
           matchId() == CROSS_FIGHT_PVP::MATCH_SCHEDULE_ID::GOLD_ONE;
}

bool getActivityIsEnd() { return activity()["AwardEndTime"] && dataMod().getNowTime() >= timeOf("AwardEndTime"); }

bool checkCrossFightWork() {
    return versionUnlockMod().getVersionUnlockState(VERSION_UNLOCK_FREATURE::CROSS_FIGHT::CROSS_FIGHT_VIEW);
}

Qualification getCrossFightJoinQualification() {
    const Value limits = CrossFightMod::getCrossFightConstantValue("CrossFightJoinConditions");
    // Strength is tested first, so a player who fails both tests gets tooWeak.
    if (!isMet({limits[1].integer(), limits[2].integer()})) return Qualification::tooWeak;
    const Value days = CrossFightMod::getCrossFightConstantValue("CrossFightServerOpenDay");
    // With 10 days asked for, a day index of 9 is too young and 10 is enough.
    return getPassDayIndex(dataMod().getServerOpeningDate()) < days.integer() ? Qualification::serverTooYoung
                                                                              : Qualification::met;
}

std::int64_t voteTickets() {
    constexpr int ticket = 12;
    return itemMod().getCrossItemActivityNum(
        {{"ActivityId", crossFightMod().itemsId()}, {"ItemType", ITEMTYPE::ITEM_ACTIVITY}, {"ItemId", ticket}});
}

bool getVoteRed() {
    // This call also brings the stage in the record up to date.
    const Schedule now = getCrossFightScheduleStage();
    const bool isRed = voteTickets() > 0 && now.stage == finalStage && now.status == DAILY_BATTLE;
    crossFightMod().setCrossFightRed(CROSS_FIGHT_PVP::RED_POINT::VOTE, isRed);
    return isRed;
}
}
