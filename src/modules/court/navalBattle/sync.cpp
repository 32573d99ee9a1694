#include "modules/session/updateTask/syncReply.h"
#include "value/lists.h"

namespace {
const SyncBlock navalBlock(syncReply::state, 1020, "BattleshipActivity", [](const Value&, const Value& reply) {
    syncReply::tell({"sync_server_data_timelimit"}, picked(reply, {"BattleshipActivity"}));
    syncReply::tell({"naval_award_change"});
});
}
