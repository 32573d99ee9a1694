/*
 * Passes TargetConcubineRed from entrance replies to the harem module, as false when absent, then
 * tells the interface.
 */
#include "modules/family/harem/HaremMod.h"
#include "modules/session/updateTask/syncReply.h"

namespace {
const SyncBlock haremTargets(
    syncReply::entrances, 330, "TargetConcubineRed",
    [](const Value& isLit, const Value&) {
        haremMod().setHaremTargetRed(isLit ? isLit : Value(false));
        syncReply::tell({"ui_update_harem_target_red_visible"});
    },
    SyncBlock::always);
}
