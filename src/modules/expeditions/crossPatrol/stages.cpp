/*
 * Works out from the event's times which stage it is in and how long that stage still lasts. The
 * event as a whole and its pvp each have their own daily hours, which are consulted only while the
 * event is running. The checks at the end reduce the event stage to yes or no.
 */
#include "enum/CROSS_PATROL.h"
#include "modules/expeditions/crossPatrol/CrossPatrolMod.h"
#include "modules/session/data/DataMod.h"
#include "tools/time.h"

bool CrossPatrolMod::isStartDay() const { return isToday(login.activity["StartTime"]); }

// Gives 0 while no start time is known.
std::int64_t CrossPatrolMod::getActivityDayNum() const {
    const Value start = login.activity["StartTime"];
    return start ? getPassDayIndex(start) : 0;
}

Phase CrossPatrolMod::getCrossPatrolStage() const {
    using namespace CROSS_PATROL::CROSS_PATROL_STATUS;
    const Value& activity = login.activity;
    // DAILY_CLOSE stands here for the whole span from StartTime to EndTime; the daily hours refine
    // it below.
    const auto phase = currentPhase(
        {{DAILY_CLOSE, activity["StartTime"]}, {AWARD, activity["EndTime"]}, {AFTER_END, activity["AwardEndTime"]}});
    if (!phase) return {AFTER_END};
    if (phase->stage != DAILY_CLOSE) return *phase;
    const auto [part, left] = dailyPhase(activity["OpenTime"], Edges::both);
    if (part == Daily::open) return {DAILY_OPEN, left};
    // Before opening time the first day gives BEFORE_FIRST_DAY_OPEN, while the same hour on a
    // later day gives DAILY_CLOSE.
    return {part == Daily::before && isStartDay() ? BEFORE_FIRST_DAY_OPEN : DAILY_CLOSE, left};
}

std::optional<Phase> CrossPatrolMod::getCrossPatrolPvpStatus() const {
    using namespace CROSS_PATROL::PVP_STATUS;
    const Value& activity = login.activity;
    if (!activity["StartTime"]) return Phase{AFTER_END};
    const std::int64_t now = dataMod().getNowTime(), dayEnd = dateToSec(secToDate(now, "23:59:59"));
    const auto phase = currentPhase(
        {{DAILY_CLOSE, activity["StartTime"]}, {AWARD, activity["EndTime"]}, {AFTER_END, activity["AwardEndTime"]}});
    if (!phase || phase->stage == AFTER_END) return phase;
    // For pvp the award stage ends with the day of EndTime: at 23:00:00 that day 3599 seconds are
    // left, and from the next day on it is AFTER_END.
    if (phase->stage == AWARD) return isToday(activity["EndTime"]) ? Phase{AWARD, dayEnd - now} : Phase{AFTER_END};
    const auto [part, left] = dailyPhase(activity["PvpOpenTime"], Edges::both);
    if (part == Daily::open) return Phase{DAILY_OPEN, left};
    if (part == Daily::before) return Phase{isStartDay() ? BEFORE_FIRST_DAY_OPEN : DAILY_CLOSE, left};
    // After the daily hours AWARD lasts until 23:59:59; at that very second the stage becomes
    // DAILY_CLOSE.
    return now < dayEnd ? Phase{AWARD, dayEnd - now} : Phase{DAILY_CLOSE, left};
}

// True means pvp is not open; an unknown status counts as closed.
bool CrossPatrolMod::getCrossPatrolPvpTips() const {
    const auto status = getCrossPatrolPvpStatus();
    return !status || status->stage != CROSS_PATROL::PVP_STATUS::DAILY_OPEN;
}

using namespace CROSS_PATROL::CROSS_PATROL_STATUS;
bool CrossPatrolMod::checkActivityExist() const { return getCrossPatrolStage().stage != AFTER_END; }
bool CrossPatrolMod::checkActivityInAward() const { return getCrossPatrolStage().stage == AWARD; }
// Includes the closed hours between days, unlike the poster check below.
bool CrossPatrolMod::checkActivityInProgress() const { return checkActivityExist() && !checkActivityInAward(); }
bool CrossPatrolMod::checkActivityInProgressShowPoster() const { return getCrossPatrolStage().stage == DAILY_OPEN; }
