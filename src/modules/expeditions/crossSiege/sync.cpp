/*
 * Passes the `CrossSiegeActivityData` block of a cross-server sync on to crossSiegeMod.
 */
#include "modules/expeditions/crossSiege/CrossSiegeMod.h"
#include "modules/session/updateTask/syncReply.h"

namespace {
const SyncBlock siegeBlock(syncReply::crossServer, 30, "CrossSiegeActivityData",
    [](const Value& siege, const Value&) { crossSiegeMod().syncCrossSiegeData(siege); });
}
