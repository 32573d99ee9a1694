/*
 * Stores the CrossFightActivity block of a cross-server sync through syncCrossFightData, and then
 * has the world map told about its red dot.
 */
#include "modules/expeditions/crossFight/CrossFightMod.h"
#include "modules/session/login/listeners.h"
#include "modules/session/updateTask/syncReply.h"

namespace {
const MadeAtLogin tournamentPushes(crossFightMod);    // wants the pushes of its event
const SyncBlock tournament(syncReply::crossServer, 270, "CrossFightActivity", [](const Value& fights, const Value&) {
    crossFightMod().syncCrossFightData(fights, true);
    syncReply::tell({"world_map_set_cross_fight_red_point"});
});
}
