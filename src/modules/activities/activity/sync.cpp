/*
 * Hooks three blocks of the server's sync reply to the activity entrances, turning each into
 * events for their buttons.
 */
#include "modules/activities/activity/WebActivityMod.h"
#include "modules/session/updateTask/syncReply.h"

namespace {
const SyncBlock rankButton(
    syncReply::entrances, 10, "ShowRankActivity",
    [](const Value& ranks, const Value&) { syncReply::tell({"ui_update_rank_btn"}, ranks); }, SyncBlock::always);
const SyncBlock timedButton(
    syncReply::entrances, 20, "ShowActivity",
    [](const Value& flags, const Value&) {
        // The first flag shows or hides the button, the second sets its point.
        syncReply::tell({"ui_update_timelimit_btn_visible"}, flags[1]);
        syncReply::tell({"ui_update_timelimit_btn_point"}, flags[2]);
    },
    SyncBlock::always);
const SyncBlock webEvents(
    syncReply::entrances, 300, "WebActivity",
    [](const Value& events, const Value&) {
        // Stored first, so that listeners of the events read the new list.
        webActivityMod().setWebActivityData(events);
        syncReply::tell({"ui_update_man_H5_btn_visible", "ui_update_man_H5_btn_point"});
    },
    SyncBlock::always);
}
