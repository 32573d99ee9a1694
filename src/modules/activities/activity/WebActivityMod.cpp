/*
 * Finds web activities in the list that the role data or a later sync brought, and decides whether
 * the player may be invited or let in. Time, status and level come from the activity's record and
 * the role. The red mark is kept per class and day in local marks, and changes to it are announced
 * by an event. What belongs to one login sits in a single struct, so that it can be reset at once.
 */
#include "modules/activities/activity/WebActivityMod.h"

#include "configs/CfgManager.h"
#include "modules/player/role/RoleMod.h"
#include "modules/session/archive/LocalMarks.h"
#include "modules/session/data/DataMod.h"
#include "modules/session/login/LoginMod.h"
#include "modules/timed/StageWindow.h"
#include "tools/text.h"
#include "tools/time.h"
#include "value/lists.h"

namespace {
LocalMarks seenClasses() { return LocalMarks("webActivityRed"); }

// An activity without a level limit is open from level 1.
std::int64_t levelOf(const Value& activity) { return activity["RoleLvLimit"].integer(1); }
bool hasLevelFor(const Value& activity) { return roleMod().getRoleInfo("RoleLv").integer() >= levelOf(activity); }

bool runsUntil(const Value& activity, Key end) {
    return activity["ActivityStatus"] == 1 && isNowBetween(activity["StartTime"], activity[end], Edges::opening);
}

std::string accountId() { return loginMod().getData("uid").text(); }
}

void WebActivityMod::init() {
    // Resets the list and the invitation boxes together. The accounts asked for a bind code stay,
    // as they are kept outside this struct.
    login = {};
    setWebActivityData(dataMod().getRoleData("WebActivity"));
}

Value WebActivityMod::getWebActivityData(const Value& activityClass, const Value& icon) const {
    return icon ? findRecord(login.activities, {{"ActivityClass", activityClass}, {"ActivityIcon", icon}})
                : findRecord(login.activities, {{"ActivityClass", activityClass}});
}

void WebActivityMod::setWebActivityData(const Value& list) {
    if (list) login.activities = list;
}

bool WebActivityMod::checkShowWebJoinBox(bool withToasts, const Value& activityClass, const Value& icon) const {
    const Value activity = getWebActivityData(activityClass, icon);
    // An invitation ends with EndTime and does not look at the level. A player who asks to go in
    // is let in until AwardEndTime, but needs the level.
    if (!withToasts) return runsUntil(activity, "EndTime");

    const Value texts = cfgManager().contents("ACTIVITY");
    if (!runsUntil(activity, "AwardEndTime")) {
        toast(texts["ACTIVITY_END"].text());
        return false;
    }
    if (!hasLevelFor(activity)) {
        const Value level = roleMod().getRoleUpgrade(levelOf(activity)).row["Name"];
        toast(extraStringGsub(texts["WEB_ACTIVITY_LEVE_TIP"].text(), {{"{level}", level}}));
        return false;
    }
    return true;
}

void WebActivityMod::getH5VerificationToken(Reply done) {
    send(10010, Value::table(), [done](const Value& reply) { done(reply["AccessToken"]); });
}

bool WebActivityMod::canTakePart(const Value& activityClass, const Value& icon) const {
    const Value activity = getWebActivityData(activityClass, icon);
    return activity && hasLevelFor(activity) && dataMod().getNowTime() < dateToSec(activity["EndTime"]);
}

bool WebActivityMod::getWebActivityRed(const Value& activityClass, bool isForced, const Value& icon) const {
    // The mark is stored by class alone, so seeing one icon's activity clears the mark of every
    // icon of that class for the day.
    return (isForced || canTakePart(activityClass, icon)) && !seenClasses().getToday(activityClass.text());
}

void WebActivityMod::setWebActivityRed(const Value& activityClass, bool isForced, const Value& icon) {
    if (!isForced && !canTakePart(activityClass, icon)) return;
    // The mark is written once a day, while the event goes out each time.
    if (!seenClasses().getToday(activityClass.text())) seenClasses().setToday(activityClass.text());
    eventManager().dispatchEvent("ui_update_man_H5_btn_point");
}

bool WebActivityMod::getBindCodeBoxFlag() const { return askedForBindCode.contains(accountId()); }

void WebActivityMod::setBindCodeBoxFlag() { askedForBindCode.insert(accountId()); }
