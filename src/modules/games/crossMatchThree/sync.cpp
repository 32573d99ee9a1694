/*
 * Hands a filled CrossClearanceActivity block from the cross-server sync to the module, then names
 * the event that tells of the change.
 */
#include "modules/games/crossMatchThree/CrossMatchThreeMod.h"
#include "modules/session/updateTask/syncReply.h"

namespace {
const SyncBlock matchThreeBlock(
    syncReply::crossServer, 220, "CrossClearanceActivity",
    [](const Value& puzzle, const Value&) {
        crossMatchThreeMod().setActivityData(puzzle);
        syncReply::tell({"update_cross_match_three_set_btn"});
    },
    SyncBlock::ifFilled);
}
