/*
 * Keeps ticks in the marks of an activity, under a name made of both types, so writing and asking
 * must use the same three values.
 */
#include "tools/todayTick.h"

#include "modules/session/archive/LocalMarks.h"

namespace {
LocalMarks marksOf(const TodayTick& tick) { return {"todayTicks", tick.activityId}; }
std::string boxOf(const TodayTick& tick) { return tick.activityType.text() + "_" + tick.popupType.text(); }
}

void setLocalCfgData(const TodayTick& tick) {
    marksOf(tick).setToday(boxOf(tick), tick.selectFlag ? Value(true) : Value());
}

bool checkLocalCfgData(const TodayTick& tick) {
    const LocalMarks marks = marksOf(tick);
    if (marks.getToday(boxOf(tick))) return false;
    // A mark that is not of today is cleared before the listener runs, so it is reported once.
    if (marks.get(boxOf(tick))) {
        marks.set(boxOf(tick), {});
        tick.listener();
    }
    return true;
}
