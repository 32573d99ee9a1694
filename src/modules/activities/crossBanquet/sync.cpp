/*
 * Passes the season pageant's block of a cross-server sync on to the module: the invitation count,
 * the going flag and the red dot for stage awards.
 */
#include "modules/activities/crossBanquet/CrossBanquetMod.h"
#include "modules/session/updateTask/syncReply.h"

namespace {
const SyncBlock seasonBanquet(
    syncReply::crossServer, 250, "CrossSeasonPageant",
    [](const Value& banquet, const Value&) {
        crossBanquetMod().getBanquetInviteCount(banquet["InviteCount"]);
        crossBanquetMod().getIsBanquetEnter(banquet["HasGoing"]);
        crossBanquetMod().getRedStatus(banquet["StageAwardRed"]);
    },
    SyncBlock::ifFilled);
}
