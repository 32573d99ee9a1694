/*
 * Passes pushed activity blocks on to the patrol state; an empty one clears the activity and stops
 * there.
 */
#include "modules/expeditions/crossPatrol/CrossPatrolMod.h"
#include "modules/session/login/listeners.h"
#include "modules/session/updateTask/syncReply.h"
#include "value/lists.h"

namespace {
const MadeAtLogin patrolPushes(crossPatrolMod);    // wants the pushes of its event
const SyncBlock patrolBlock(syncReply::crossServer, 310, "CrossPatrolActivity", [](const Value& patrol, const Value&) {
    crossPatrolMod().syncPatrolData(patrol);
    if (patrol.size() == 0) return;
    // Must precede the events, because red marks are also read from the role's flags.
    crossPatrolMod().setRoleData(picked(patrol, {"RedDict"}));
    syncReply::tell({"update_cross_patrol_cultivate_red_point", "update_cross_patrol_btn_red_point"});
});
}
