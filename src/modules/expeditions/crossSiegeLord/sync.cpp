/*
 * Connects the conquest to the login and to the server's sync replies, whose block updates the
 * event before its red boxes are read and their count is announced.
 */
#include "modules/expeditions/crossSiegeLord/CrossSiegeLordMod.h"
#include "modules/session/login/listeners.h"
#include "modules/session/updateTask/syncReply.h"

namespace {
const MadeAtLogin conquestPushes(crossSiegeLordMod);    // wants the pushes of its event
const SyncBlock conquest(syncReply::crossServer, 240, "CrossSiegelordActivity", [](const Value& siege, const Value&) {
    crossSiegeLordMod().syncSiegeLordData(siege);
    // An empty block still reaches the sync above, but brings no red boxes.
    if (siege.size() == 0) return;
    crossSiegeLordMod().getRedBoxList(siege["RedBoxList"]);
    syncReply::tell({"update_siege_lord_share_box_num"});
});
}
