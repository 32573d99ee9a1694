/*
 * Composes the texts that the boss activity's screens share, from the text tables, the activity's
 * times and the server's records.
 */
#include "scene/activity/reusable/wording.h"

#include "runtime/Switches.h"
#include "scene/activity/reusable/Edition.h"
#include "scene/activity/reusable/inside/looks.h"
#include "tools/time.h"

namespace reusable {
namespace {
std::string timeOfDay(std::int64_t moment) {
    const std::string date = secToDate(moment);
    // Cuts off the date before the first space. Without a space find gives npos, and npos + 1
    // wraps to 0, so the whole string stays.
    return date.substr(date.find(' ') + 1);
}
}

std::string hubText(HubText text) { return texts()["OTHER_TXT"][text].text(); }

std::string themeName(const Edition& edition) {
    const Value names = texts()[edition.isCross ? "CROSS_THEME_NAME" : "THEME_NAME"];
    // A theme without a name of its own gets the first one.
    return names[edition.mod().theme()].text(names[1].text());
}

std::string periodText(const Edition& edition) {
    const Value activity = edition.mod().getReusableActivity();
    return dateToString2(activity["StartTime"]) + "-" + dateToString2(activity["EndTime"]);
}

std::string hoursText(const Edition& edition) {
    const ReusableSchedule schedule = edition.mod().schedule();
    return timeOfDay(schedule.opening) + "-" + timeOfDay(schedule.closing);
}

std::string translated(const Value& record, const std::string& field) {
    // For the field "Title" this reads "TitleLang" at the player's language, and falls back to
    // "Title" itself.
    return record[field + "Lang"][switches().LANGUAGE].text(record[field].text());
}
}
