/*
 * Turns two blocks of server replies into events for the point and visibility of the boss buttons;
 * the cross-server block then also hands its boss record to crossReusableMod().
 */
#include "modules/activities/reusable/CrossReusableMod.h"
#include "modules/session/updateTask/syncReply.h"

namespace {
const SyncBlock bossButton(syncReply::entrances, 31, [](const Value& reply) {
    syncReply::tell({"ui_update_punish_corrupt_btn_point", "ui_update_punish_corrupt_btn_visible"}, reply);
});
const SyncBlock crossBosses(
    syncReply::crossServer, 90, "CrossReusableActivity", [](const Value& boss, const Value& reply) {
        syncReply::tell(
            {"cross_ui_update_punish_corrupt_btn_point", "cross_ui_update_punish_corrupt_btn_visible"}, reply);
        crossReusableMod().setReusableActivity(boss);
    });
}
