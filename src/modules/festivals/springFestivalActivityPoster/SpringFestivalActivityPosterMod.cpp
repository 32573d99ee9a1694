/*
 * Decides when the spring festival's entrance and poster are shown and which span of time they
 * announce. init reads the switch and the times of three events from the login data, and the
 * checks and getActivityTime work from that copy. An event's times are a list of start, end and
 * award end, counted from 1.
 */
#include "modules/festivals/springFestivalActivityPoster/SpringFestivalActivityPosterMod.h"

#include "modules/player/guide/GuideMod.h"
#include "modules/session/data/DataMod.h"
#include "modules/timed/StageWindow.h"

void SpringFestivalActivityPosterMod::init() {
    constexpr struct {
        const char *name, *block;
        bool hasAwardTime;
    } events[]{{"coupletActivity", "CoupletActivity", false}, {"crossCateActivity", "CrossCateActivity", true},
        {"twistedEggActivity", "TwistedEggActivity", true}};
    login = {.isSwitchedOn = dataMod().getCtrlCfgValue("SPRING_FESTIVAL_CONTROL") == 1};
    for (const auto& event : events) {
        const Value block = dataMod().getRoleData(event.block);
        const Value start = block["ActivityTime"][1], end = block["ActivityTime"][2];
        // Without an award time of its own, an event's third value is its end, so getActivityTime
        // can treat all rows alike.
        const Value awardEnd = event.hasAwardTime && block["EndTime"] ? block["EndTime"] : end;
        // An event lacking either time is left out of the table.
        if (start && end) login.times.set(event.name, Value::list({start, end, awardEnd}));
    }
}

bool SpringFestivalActivityPosterMod::ifActivityOpen(Key name, bool isSilent) const {
    // Uses the end and not the award end, so an event that only hands out awards is no longer
    // open.
    const bool isOpen = isNowBetween(login.times[name][1], login.times[name][2], Edges::opening);
    if (!isOpen && !isSilent) toast("ACTIVITY", "SPRING_FESTIVAL_TIPS");
    return isOpen;
}

bool SpringFestivalActivityPosterMod::ifShowEnter() const {
    // Silent, because merely looking whether to show the entrance must not raise a toast. The
    // times of twistedEggActivity do not open it.
    return login.isSwitchedOn && (ifActivityOpen("coupletActivity", true) || ifActivityOpen("crossCateActivity", true));
}

bool SpringFestivalActivityPosterMod::ifShowPosterBox() const {
    return !guideMod().isRunning() && !login.isPosterShown && ifShowEnter();
}

Value SpringFestivalActivityPosterMod::getActivityTime() const {
    Value span = Value::table();
    for (const Value& times : login.times.items()) {
        // Copied, since the span is changed below and the stored times must stay.
        if (span.size() == 0) span = times.copy();
        // Times are compared as text, so their format must sort in order of time. Each value is
        // widened on its own: {10, 20, 20} and {05, 15, 25} give {05, 20, 25}.
        if (times[1].text() < span[1].text()) span.set(1, times[1]);
        for (const int end : {2, 3})
            if (times[end].text() > span[end].text()) span.set(end, times[end]);
    }
    return span;
}
