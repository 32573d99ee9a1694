/*
 * Ties the tower to login and to the cross-server sync reply; its data is stored before the
 * button's listeners are told, so they read the new state.
 */
#include "modules/expeditions/crossTower/CrossTowerMod.h"
#include "modules/session/login/listeners.h"
#include "modules/session/updateTask/syncReply.h"

namespace {
const MadeAtLogin towerPushes(crossTowerMod);    // wants the pushes of its event
const SyncBlock towerBlock(syncReply::crossServer, 280, "CrossTowerActivity", [](const Value& tower, const Value&) {
    crossTowerMod().syncCrossTowerData(tower);
    syncReply::tell({"update_cross_tower_set_btn"});
});
}
