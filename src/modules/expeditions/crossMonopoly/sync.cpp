/*
 * Gives the synced block to the event's module first and then tells the views, which thus read new
 * data.
 */
#include "modules/expeditions/crossMonopoly/CrossMonopolyMod.h"
#include "modules/session/updateTask/syncReply.h"

namespace {
const SyncBlock monopolyBlock(syncReply::crossServer, 230, "CrossMonopoly", [](const Value& monopoly, const Value&) {
    crossMonopolyMod().syncCrossMonopolyData(monopoly);
    syncReply::tell({"crossMonopoly_update_tb_data"}, monopoly);
});
}
