/*
 * Connects three blocks of the sync replies with the setters of the role module. The objects are
 * set up as the program starts, so nobody has to call anything here.
 */
#include "modules/player/role/RoleMod.h"
#include "modules/session/updateTask/syncReply.h"

namespace {
const SyncBlock renaming(syncReply::entrances, 150, "RenameAuditRecord",
    [](const Value& renaming, const Value&) { roleMod().updateReviewRename(renaming); });
const SyncBlock liveActivity(
    syncReply::entrances, 290, "LiveActivity",
    [](const Value& activity, const Value&) { roleMod().setLiveActivity(activity); }, SyncBlock::always);
const SyncBlock onlineTime(
    syncReply::state, 60, "OnlineTime",
    [](const Value& played, const Value&) { roleMod().setOnlineTime(played.integer()); }, SyncBlock::evenIfOutdated);
}
