/*
 * Keeps the ids of the drill ground's ranked activities and fetches what their poster shows. The
 * ids come from the role data or from a sync, and both end in the same store. Showing takes two
 * requests in a row, the ranking and then the activity's detail, and the poster counts as shown
 * once both have answered.
 */
#include "modules/court/drill/DrillRankActivity.h"

#include "enum/ACTIVITY_CLASS.h"
#include "modules/activities/activity/ActivityMod.h"
#include "modules/player/guide/GuideMod.h"
#include "tools/time.h"

#include <algorithm>

namespace {
constexpr int drillActivities[] = {2, 24};    // ActivityType
constexpr int hour = 3600;

bool endsSoon(int activityType) {
    const Value end = activityMod().getRankData(activityType)["EndTime"];
    // An activity that is over gives 0 or less and does not count. With 3600 seconds left it ends
    // soon, with 3601 not yet.
    const std::int64_t left = dateToSec(end) - dataMod().getNowTime();
    return left > 0 && left <= hour;
}
}

void DrillRankActivity::takeFromLogin() {
    if (!announced->ids) announced->ids = tableOr(dataMod().getRoleData("DrillRankActivity"));
}

void DrillRankActivity::updateDirllRankActivityStatus(const Value& ids) {
    announced->ids = ids;
    eventManager().dispatchEvent("setRankActivityStatus", ids.copy());    // which gets its name
}

bool DrillRankActivity::checkShowRankActivity() const {
    return getDirllRankActivityStatus()[1] && !wasShown && !guideMod().isRunning();
}

void DrillRankActivity::showDrillRankActivity(Callback<Value, Value> done) {
    if (!checkShowRankActivity()) return;
    // Read once, so that both requests ask about the same activity even if a sync brings other ids
    // between them.
    const Value activityId = getDirllRankActivityStatus()[1];
    const auto show = [=, this](const Value& ranking, const Value& activity) {
        // Set at the last answer and not at the call, so that a request without an answer leaves
        // the poster to be tried again.
        wasShown = true;
        done(activity, ranking["RankList"]);
    };
    const auto askDetail = [=, this](const Value& ranking) {
        activityMod().getActivityDetail(activityId, ACTIVITY_CLASS::RANK,
            untilUnloaded.whileAlive([=](const Value& activity) { show(ranking, activity); }));
    };
    activityMod().getActivityRank(activityId, untilUnloaded.whileAlive(askDetail), true);
}

void DrillRankActivity::checkDirllRankActivityEndStatus(Callback<bool> done) {
    activityMod().askEmperorListData([=](const Value&) { done(std::ranges::any_of(drillActivities, endsSoon)); });
}
