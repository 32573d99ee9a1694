/*
 * Passes the `CrossRuinsData` block of the cross-server sync reply on to the ancient seal module.
 */
#include "modules/expeditions/crossAncientSeal/CrossAncientSealMod.h"
#include "modules/session/updateTask/syncReply.h"

namespace {
const SyncBlock crossRuins(syncReply::crossServer, 50, "CrossRuinsData",
    [](const Value& ruins, const Value&) { crossAncientSealMod().setCrossRuinsData(ruins); });
}
