/*
 * Takes the pushed block into the records before matching the team and telling the screens, so
 * listeners find both current.
 */
#include "modules/expeditions/crossChess/CrossChessMod.h"
#include "modules/session/updateTask/syncReply.h"

namespace {
const SyncBlock climbBlock(syncReply::crossServer, 70, "CrossChessActivity", [](const Value& climb, const Value&) {
    crossChessMod().syncCrossChessData(climb);
    crossChessMod().resetTeam(climb);
    syncReply::tell({"cross_chess_update_tb_data"});
});
}
