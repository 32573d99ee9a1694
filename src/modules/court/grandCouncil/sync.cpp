/*
 * Passes the `GrandCouncilRedDot` part of a server reply's state to the council module as its
 * newest flag.
 */
#include "modules/court/grandCouncil/GrandCouncilMod.h"
#include "modules/session/updateTask/syncReply.h"

namespace {
const SyncBlock councilDot(
    syncReply::state, 80, "GrandCouncilRedDot",
    [](const Value& dot, const Value&) { grandCouncilMod().updateRedData(dot); }, SyncBlock::always);
}
