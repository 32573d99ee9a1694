/*
 * Passes synced blocks on to the jewellery module and tells the screens.
 */
#include "modules/games/queenJewelry/QueenJewelryMod.h"
#include "modules/session/updateTask/syncReply.h"

namespace {
const SyncBlock jewelleryButton(syncReply::entrances, 51, [](const Value& reply) {
    syncReply::tell({"ui_update_queen_jewelry_btn_visible", "ui_update_queen_jewelry_visible"}, reply);
});
const SyncBlock jewelleryRanks(
    syncReply::entrances, 60, "QueenJewelryActivity", [](const Value& jewelry, const Value&) {
        queenJewelryMod().followEvent(jewelry);
        // With neither flag lit `takeRankDots` is skipped, so a block without them does not
        // overwrite the dots.
        if (!jewelry["HistoryRankRed"] && !jewelry["ActiveRankRed"]) return;
        queenJewelryMod().takeRankDots(jewelry);
        syncReply::tell({"update_queen_jewelry_rank_redPoint"});
    });
}
