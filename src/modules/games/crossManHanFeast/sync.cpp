/*
 * Gives the "CrossBanquetActivity" block to the module, then sends the same block to the
 * listeners.
 */
#include "modules/games/crossManHanFeast/CrossManHanFeastMod.h"
#include "modules/session/updateTask/syncReply.h"

namespace {
const SyncBlock crossFeast(syncReply::crossServer, 180, "CrossBanquetActivity", [](const Value& feast, const Value&) {
    crossManHanFeastMod().syncManHanData(feast);
    syncReply::tell({"cross_man_han_update_tb_data"}, feast);
});
}
