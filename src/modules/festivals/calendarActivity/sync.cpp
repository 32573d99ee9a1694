/*
 * Hands the calendar's block to the module, which forgets its state if no activity is in it, then
 * tells the screens.
 */
#include "modules/festivals/calendarActivity/CalendarActivityMod.h"
#include "modules/session/updateTask/syncReply.h"

namespace {
const SyncBlock calendarBlock(
    syncReply::entrances, 210, "CalendarActivity",
    [](const Value& calendar, const Value&) {
        calendarActivityMod().updateMod(calendar);
        syncReply::tell({"ui_update_calendar_activity_btn", "ui_update_calendar_activity_point"});
    },
    SyncBlock::always);
}
