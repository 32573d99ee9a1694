/*
 * Works out the stage of the event from its dates and the current time. getCrossSiegeLordStage
 * finds the stretch of the calendar that holds now and splits the days of battle by their opening
 * hours; the other checks ask it afresh on each call. Several of them compare stages by size, so
 * they depend on the numeric order of the stage constants.
 */
#include "enum/SIEGE_LORD.h"
#include "modules/expeditions/crossSiegeLord/CrossSiegeLordMod.h"
#include "modules/expeditions/crossSiegeLord/tables.h"
#include "modules/session/data/DataMod.h"
#include "tools/time.h"

using namespace SIEGE_LORD::SIEGE_LORD_STATUS;

namespace {
struct Stretch {
    int stage;
    const char *start, *end;
};

// Where they overlap, as when the event starts after the hours of its first day have begun, the earlier one holds.
constexpr Stretch calendar[] = {{APPLY, "SignUpTime", "StartTime"}, {ACTIVITY_PREPARE, "StartTime", "ActorTime"},
    {AFTER_LIST, "ActorTime", "FirstOpenTime"}, {DAILY_CLOSE, "FirstOpenTime", "EndTime"},
    {AWARD, "EndTime", "AwardEndTime"}};

void noteMissingTimes(const Value& activity) {
    constexpr std::int64_t rosterLead = 1800;
    noteFirstOpening(activity, activity["CrossSiegelordCreateRosterTimeDelay"].integer(rosterLead));
    // OpenTimeNum also marks that this was done, as each stage query during an event comes through
    // here.
    if (!activity["OpenTime"] || activity["OpenTimeNum"]) return;
    const std::int64_t open = getSecBetweenTimeRange(activity["OpenTime"]);
    activity.merge({{"OpenTimeNum", open}, {"CloseTimeNum", oneDay - open}});
}
}

CrossSiegeLordMod::Stage CrossSiegeLordMod::getCrossSiegeLordStage() const {
    if (!eventId()) return {{AFTER_END}};
    const Value& activity = login.activity;
    const std::int64_t now = dataMod().getNowTime();
    noteMissingTimes(activity);
    for (const auto& [stage, start, end] : calendar) {
        const std::int64_t left = dateToSec(activity[end]) - now;
        // A stretch includes its start but not its end: at exactly StartTime the sign-up has 0
        // seconds left and the preparation takes over.
        if (now < dateToSec(activity[start]) || left <= 0) continue;
        if (stage != DAILY_CLOSE) return {{stage, left}};
        // Inside this stretch the day's hours decide, and the time left is that of the day's
        // phase, not the time until EndTime.
        const DailyPhase today = dailyPhase(activity["OpenTime"], Edges::both);
        return {{today.part == Daily::open ? DAILY_BATTLE : DAILY_CLOSE, today.left}, today.part == Daily::before};
    }
    // No stretch holds now, so the event is either over or has no stage yet, as before the
    // sign-up.
    return {{now >= dateToSec(activity["AwardEndTime"]) ? AFTER_END : noStage}};
}

PlayTimes CrossSiegeLordMod::royalTimes() const {
    const Value hours = login.activity["RoyalOpenTime"];
    // Each end of the royal hours has its own default, so one may come from the server and the
    // other from here.
    return {login.activity, Value::list({hours[1].text("21:00:00"), hours[2].text("22:00:00")})};
}

bool CrossSiegeLordMod::checkActivityExist() const { return getCrossSiegeLordStage().stage != AFTER_END; }
bool CrossSiegeLordMod::checkActivityInApply() const { return getCrossSiegeLordStage().stage == APPLY; }
bool CrossSiegeLordMod::checkActivityInAward() const { return getCrossSiegeLordStage().stage == AWARD; }

bool CrossSiegeLordMod::checkActivityInProgress() const {
    const int stage = getCrossSiegeLordStage().stage;
    return DAILY_BATTLE <= stage && stage <= DAILY_CLOSE;
}

bool CrossSiegeLordMod::isShowJoinList() const {
    const Value roster = login.activity["IsOnRoster"];
    return getCrossSiegeLordStage().stage > AFTER_LIST && (roster == 1 || roster == 2);
}

std::string CrossSiegeLordMod::truceReason(Truce heeded) const {
    constexpr int notYetOpen = 11, closed = 12;
    const Stage now = getCrossSiegeLordStage();
    // With Truce::afterHours the time before the day's opening is no obstacle; other callers are
    // then told that it has not opened yet.
    if (now.stage < DAILY_CLOSE || (now.isBeforeHours && heeded == Truce::afterHours)) return {};
    return siegeLord::text("TIPS", now.isBeforeHours ? notYetOpen : closed).text();
}

bool CrossSiegeLordMod::crossSiegeLordTrucePeriodTips(Truce heeded) const {
    const std::string reason = truceReason(heeded);
    if (!reason.empty()) toast(reason);
    return !reason.empty();
}
