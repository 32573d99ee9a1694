/*
 * Works out which stage an activity with daily opening hours is in, and how long it lasts. The
 * stages follow from times in the record; the first opening is computed once and stored in the
 * record, and the daily hours are consulted only between that opening and the end.
 */
#include "modules/activities/common/ActivityStageMod.h"

#include "modules/timed/rankAward.h"
#include "tools/time.h"
#include "value/lists.h"

namespace {
// Kept in the record for as long as it tells of the same activity and the same times.
Value firstOpening(const Value& activity, std::optional<int> listMinutes) {
    const Value basis = picked(activity, {"ActivityId", "StartTime", "OpenTime"});
    if (const Value known = activity["_SpecTimeList"]; known["Basis"].sameContent(basis)) return known;
    // The day of StartTime with the first opening hour. For a start on some day and an hour of
    // 10:00:00, 30 list minutes put ActorTime 1800 seconds earlier, at 09:30.
    const std::int64_t opening = dateToSec(secToDate(dateToSec(activity["StartTime"]), activity["OpenTime"][1]));
    // The basis is copied so that it can be compared with the record's later times.
    const Value times = {{"Basis", basis.copy()}, {"FirstOpenTime", opening}};
    if (listMinutes) times.set("ActorTime", opening - *listMinutes * 60);
    activity.set("_SpecTimeList", times);
    return times;
}
}

Phase ActivityStageMod::judgeActivityStage(const Value& activity, std::optional<int> listMinutes) const {
    using namespace COMMON_ACTIVITY_STAGE;
    if (!activity["ActivityId"]) return {NOT_ACTIVITY};
    const Value start = activity["StartTime"], first = firstOpening(activity, listMinutes);
    const Phase phase =
        currentPhase({{BEFORE_LIST, start}, {BEFORE_DAILY_OPEN, first["ActorTime"] ? first["ActorTime"] : start},
                         {DAILY_CLOSE, first["FirstOpenTime"]}, {AWARD, activity["EndTime"]},
                         {NOT_ACTIVITY, activity["AwardEndTime"]}})
            .value_or(Phase{NOT_ACTIVITY});
    if (phase.stage != DAILY_CLOSE) return phase;
    const DailyPhase today = dailyPhase(activity["OpenTime"], Edges::closing);
    return {today.part == Daily::open ? DAILY_OPEN : DAILY_CLOSE, today.left};
}

Value ActivityStageMod::judgeWorship(const Value& activity) const {
    const Value end = activity["EndTime"];
    // Worship lasts from the end of the activity to the last second of that same day.
    if (!isNowBetween(end, secToDate(dateToSec(end), "23:59:59"), Edges::none)) return {};
    return activity["ActivityId"] ? activity["ActivityId"] : true;
}

bool ActivityStageMod::checkRankRedStatus(
    int stage, const Value& rank, const Value& ranges, const Value& claimed, int awardStage) const {
    return stage == awardStage && isRanked(rank, ranges) && claimed == 0;
}
