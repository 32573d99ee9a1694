/*
 * Holds two lists of activity records and answers questions on them: lookups by id or type, the
 * matching configuration rows, and whether an award waits to be claimed. A list reply replaces a
 * whole list, while the setters find one record and write single fields into it. As a lookup gives
 * the list's own record, writing to what it found is enough, and nothing is put back. The state of
 * the ranking button is worked out from the ranked list when asked for and goes out as an event;
 * no change made here sends it by itself.
 */
#include "modules/activities/activity/ActivityMod.h"

#include "enum/ACTIVITY_CLASS.h"
#include "modules/activities/activity/typeOrder.h"
#include "modules/timed/StageWindow.h"
#include "runtime/Switches.h"
#include "tools/time.h"

namespace {
Value withId(const Value& list, const Value& activityId) { return findRecord(list, {{"ActivityId", activityId}}); }

// A time-limited activity keeps a list of statuses, one for each step, so a single claimable one
// among them is enough.
bool hasClaimableStep(const Value& activity) { return containsId(activity["AchieveStatus"], achieveStatus::claimable); }
}

std::pair<Value, int> ActivityMod::getActivityInfo(const Value& activityId) const {
    // The ranked list is searched first. An id found in neither list gives an empty record and
    // class 0, so callers test the record and not the class.
    if (const Value ranked = getRankActivityInfoWithId(activityId)) return {ranked, ACTIVITY_CLASS::RANK};
    if (const Value limited = getTimeActivityInfoWithId(activityId)) return {limited, ACTIVITY_CLASS::TIME_LIMIT};
    return {};
}

Value ActivityMod::getRankActivityInfoWithId(const Value& activityId) const { return withId(kept->ranked, activityId); }

Value ActivityMod::getTimeActivityInfoWithId(const Value& activityId) const {
    return withId(kept->timeLimited, activityId);
}

Value ActivityMod::getRankActivityInfoWithType(const Value& activityType) const {
    return findRecord(kept->ranked, {{"ActivityType", activityType}});
}

Value ActivityMod::getActivityTypeCfg(const Value& activityClass, const Value& activityType) const {
    return findRecord(dataMod().getTcData("TcActivityType"), {{"Class", activityClass}, {"Type", activityType}});
}

// Looks by type alone, so the first row of that type decides the class.
Value ActivityMod::getActivityActivityClass(const Value& activityType) const {
    return findRecord(dataMod().getTcData("TcActivityType"), {{"Type", activityType}})["Class"];
}

Value ActivityMod::getTcActivityLimitCfg(const Value& activityType) const {
    return tableOr(findRecord(dataMod().getTcData("TcActivityLimitCfg"), {{"ActivityType", activityType}}));
}

bool ActivityMod::getOpenAnniversaryStatus() const {
    return dataMod().getCtrlCfgValue("FEATURE_ICON_YEAR_THEME_CONTROL").integer() == 1;
}

bool ActivityMod::getOpenChristmasStatus() const {
    const std::string& language = switches().LANGUAGE;
    return language != "zh-cn" && language != "zh-tw" && dataMod().getCtrlCfgValue("CHRISTMAS_CONTROL").integer() == 1;
}

bool ActivityMod::checkActivityCanGetAward(const Value& activityId) const {
    const Value ranked = getRankActivityInfoWithId(activityId);
    // A ranking has one status to compare, a time-limited activity a list to search, hence the two
    // ways.
    return ranked ? ranked["AchieveStatus"] == achieveStatus::claimable : getTimeLimitCanGetAward(activityId);
}

bool ActivityMod::getTimeLimitCanGetAward(const Value& activityId) const {
    return hasClaimableStep(getTimeActivityInfoWithId(activityId));
}

bool ActivityMod::getAllTimeLimitCanGetAward() const {
    for (Value activity : kept->timeLimited.items())
        if (hasClaimableStep(activity)) return true;
    return false;
}

bool ActivityMod::checkActivityIsOpen(const Value& activityOrId) const {
    // A record is judged as it is given; an id is looked up among the time-limited activities
    // only.
    const Value activity = activityOrId.isTable() ? activityOrId : getTimeActivityInfoWithId(activityOrId);
    return isNowBetween(activity["StartTime"], activity["EndTime"]);
}

bool ActivityMod::ifUniversalTodayNotEnd() const { return calDataSomeTime("09:00:00") >= 0; }

void ActivityMod::takeList(const Value& reply) {
    // One reply renews one list. Were both in it, only the ranked one would be taken.
    if (const Value ranked = reply["TbRankActivity"]) {
        kept->ranked = tableOr(ranked);
    } else if (const Value limited = reply["TbTimeLimitActivity"]) {
        kept->timeLimited = tableOr(limited);
        sortBy(kept->timeLimited, [](const Value& activity) {
            const Value type = activity["ActivityType"];
            // Types without a place share 100, so the type number decides among them: type 12 has
            // place 4 and comes before type 14, and 14 comes before 30, both at 100.
            return std::pair(placeOfType(type), type.integer());
        });
    }
}

void ActivityMod::clean() {
    kept->ranked = Value::table();
    kept->timeLimited = Value::table();
}

void ActivityMod::setActivityAchieveStatus(const Value& activityId, const Value& status) {
    if (const Value activity = getActivityInfo(activityId).first; activity && status)
        activity.set("AchieveStatus", status);
}

void ActivityMod::updateActivityAchieveStatus(const Value& changes) {
    for (Value change : changes.items()) {
        const Value activityId = change["ActivityId"];
        setActivityAchieveStatus(activityId, change["AchieveStatus"]);
        // The status is taken at any time, but the score only while the activity is open.
        if (checkActivityIsOpen(activityId)) updateTimeLimitData(activityId, "Score", change["Score"]);
    }
}

void ActivityMod::updateActivityRank(const Value& activityId, const Value& rank) {
    // Replaces a rank that the record already has; a record without one gets none.
    if (const Value activity = getActivityInfo(activityId).first; activity["Rank"] && rank) activity.set("Rank", rank);
}

void ActivityMod::updateTimeLimitData(const Value& activityId, Key field, const Value& value) {
    if (const Value activity = getTimeActivityInfoWithId(activityId); activity && !value.isNone())
        activity.set(field, value);
}

// Both flags are gathered over all rankings, and hidden outweighs the red dot. With one ranking
// past its AwardEndTime but claimable, the button is hidden; if a second one is still before its
// AwardEndTime, the button shows with the dot.
void ActivityMod::updateRankBtnStatus() {
    enum { hidden, shown, withRedDot };
    bool isShown = false, hasAward = false;
    for (Value activity : kept->ranked.items()) {
        isShown = isShown || dateToSec(activity["AwardEndTime"]) > dataMod().getNowTime();
        hasAward = hasAward || activity["AchieveStatus"] == achieveStatus::claimable;
    }
    eventManager().dispatchEvent("ui_update_rank_btn", Value::list({!isShown   ? hidden
                                                                    : hasAward ? withRedDot
                                                                               : shown}));
}
