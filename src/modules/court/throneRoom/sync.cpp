/*
 * Stores the levy flag that a sync tells, over the one worked out from the counters.
 */
#include "modules/court/throneRoom/ThroneRoomMod.h"
#include "modules/session/updateTask/syncReply.h"

namespace {
const SyncBlock levyDot(
    syncReply::state, 100, "DragonThroneRedDot",
    [](const Value& dot, const Value&) { throneRoomMod().updateLevyFlag(dot); }, SyncBlock::always);
}
