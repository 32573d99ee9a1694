#include "modules/expeditions/island/IslandMod.h"
#include "modules/session/login/listeners.h"
#include "modules/session/updateTask/syncReply.h"

namespace {
const MadeAtLogin islandPushes(islandMod);    // wants the pushes of its event, and those of a temporary group
const SyncBlock islandBlock(syncReply::crossServer, 190, "CrossIslandActivity", [](const Value& island, const Value&) {
    islandMod().syncIslandData(island);
    syncReply::tell({"cross_island_update_tb_data"});
});
}
