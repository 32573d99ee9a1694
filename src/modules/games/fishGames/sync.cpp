/*
 * Passes the CrossFishActivity block of a cross-server sync reply on to fishGamesMod.
 */
#include "modules/games/fishGames/FishGamesMod.h"
#include "modules/session/updateTask/syncReply.h"

namespace {
const SyncBlock fishingBlock(syncReply::crossServer, 290, "CrossFishActivity",
    [](const Value& fishing, const Value&) { fishGamesMod().syncFishGamesData(fishing); });
}
