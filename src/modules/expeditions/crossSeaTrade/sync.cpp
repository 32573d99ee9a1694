/*
 * Registers what the trade takes from the entrances sync. The city block stores the opening time
 * and the whole TradeRed table, and the sea block then writes its own flags into that table, which
 * are dropped while there is none.
 */
#include "modules/expeditions/crossSeaTrade/CrossSeaTradeMod.h"
#include "modules/session/login/listeners.h"
#include "modules/session/updateTask/syncReply.h"

namespace {
const MadeAtLogin tradePushes(crossSeaTradeMod);    // wants the trade sea's pushes
const SyncBlock tradeCity(syncReply::entrances, 340, "TradeCity", [](const Value& city, const Value&) {
    crossSeaTradeMod().updateSpecValueTo(
        {{"TradeOpenTime", city["TradeOpenTime"]}, {"TradeRed", city["TradeCityRed"]}});
});
const SyncBlock tradeSea(
    syncReply::entrances, 350, "TradeSea",
    [](const Value& sea, const Value&) {
        crossSeaTradeMod().syncSeaTradeData(sea);
        // A missing WorshipRed is written as false, so that the mark of an earlier sync does not
        // stay.
        const Value worship = sea["WorshipRed"];
        crossSeaTradeMod().setRedPointStvaluesetatus({{"HaveTradeSeaHand", sea["HaveTradeSeaHand"]},
            {"HaveRankAward", sea["HaveRankAward"]}, {"WorshipRed", worship ? worship : Value(false)}});
    },
    SyncBlock::ifFilled);
}
