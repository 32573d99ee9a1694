/*
 * Registers a static handler that passes the ranking of a sync on to drillMod.
 */
#include "modules/court/drill/DrillMod.h"
#include "modules/session/updateTask/syncReply.h"

namespace {
const SyncBlock drillRanking(
    syncReply::entrances, 130, "DrillRankActivity",
    [](const Value& ranking, const Value&) { drillMod().updateDirllRankActivityStatus(ranking); }, SyncBlock::always);
}
