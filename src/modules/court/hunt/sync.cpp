/*
 * Passes the `LastHuntInfo` part of a reply's state on to the hunt module.
 */
#include "modules/court/hunt/HuntMod.h"
#include "modules/session/updateTask/syncReply.h"

namespace {
const SyncBlock lastHunt(
    syncReply::state, 90, "LastHuntInfo", [](const Value& hunt, const Value&) { huntMod().updateLastHuntInfo(hunt); },
    SyncBlock::always);
}
