/*
 * Passes the CrossQueenActivity block to the module before telling listeners, so that they read
 * the new data from it.
 */
#include "modules/games/crossQueenJewelry/CrossQueenJewelryMod.h"
#include "modules/session/updateTask/syncReply.h"

namespace {
const SyncBlock crossJewellery(
    syncReply::crossServer, 170, "CrossQueenActivity", [](const Value& jewelry, const Value&) {
        crossQueenJewelryMod().syncQueenData(jewelry);
        syncReply::tell({"crossQueenJewelry_update_tb_data"}, jewelry);
    });
}
