/*
 * Replaces the list of shown rankings with the one that a cross-server sync brings.
 */
#include "modules/activities/crossRank/CrossRankMod.h"
#include "modules/session/updateTask/syncReply.h"

namespace {
const SyncBlock crossRanks(syncReply::crossServer, 20, "ShowCrossActivity",
    [](const Value& ranks, const Value&) { crossRankMod().syncCrossRankActivity(ranks); });
}
