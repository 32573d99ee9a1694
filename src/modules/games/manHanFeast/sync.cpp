/*
 * Merges the feast's block of the sync reply into its activity record, then announces its button
 * and red point.
 */
#include "modules/games/manHanFeast/ManHanFeastMod.h"
#include "modules/session/updateTask/syncReply.h"

namespace {
const SyncBlock feastBlock(
    syncReply::entrances, 70, "ManHanBanquet",
    [](const Value& feast, const Value&) {
        // Merged before the events go out, so that listeners find the new record.
        manHanFeastMod().updateManHanFeastActivity(feast);
        syncReply::tell({"ui_update_man_han_btn_visible", "ui_update_man_han_red_point_visible"});
    },
    SyncBlock::ifFilled);
const SyncBlock feastButton(syncReply::entrances, 160, [](const Value& reply) {
    syncReply::tell({"ui_update_man_han_red_point_visible", "ui_update_man_han_btn_visible"}, reply);
});
}
