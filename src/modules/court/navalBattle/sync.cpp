/*
 * Hands the event record of a sync to the listeners, the naval module among them, before telling
 * that awards changed, so the badges are read anew.
 */
#include "modules/court/navalBattle/NavalBattleMod.h"
#include "modules/session/login/listeners.h"
#include "modules/session/updateTask/syncReply.h"
#include "value/lists.h"

namespace {
const MadeAtLogin navalActivity(navalBattleMod);    // follows its activity in the syncs
const SyncBlock navalBlock(syncReply::state, 1020, "BattleshipActivity", [](const Value&, const Value& reply) {
    syncReply::tell({"sync_server_data_timelimit"}, picked(reply, {"BattleshipActivity"}));
    syncReply::tell({"naval_award_change"});
});
}
