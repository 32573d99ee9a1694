/*
 * Merges the anniversary block of a sync into the module before the button and its mark are told
 * to update.
 */
#include "modules/festivals/celebration/CelebrationMod.h"
#include "modules/session/updateTask/syncReply.h"

namespace {
const SyncBlock anniversary(syncReply::entrances, 220, "Anniversary", [](const Value& anniversary, const Value& reply) {
    celebrationMod().updateCelebrationActivityCfg(anniversary);
    syncReply::tell({"ui_update_celebration_btn_show", "ui_update_celebration_btn_point"}, reply);
});
}
