/*
 * Passes the "Bliss" block to the module first and tells the listeners afterwards, so that they
 * find the new settings in place.
 */
#include "modules/games/blissActivity/BlissActivityMod.h"
#include "modules/session/updateTask/syncReply.h"

namespace {
const SyncBlock blissBlock(syncReply::state, 180, "Bliss", [](const Value& bliss, const Value&) {
    blissActivityMod().updateActivityCfg(bliss);
    syncReply::tell({"ui_update_bliss_btn_visible", "ui_update_bliss_visible_point", "bliss_btn_point_active_task"});
});
}
