/*
 * Hands a delivered pass to the climb, keeping the better of the new and the held unlock; outside
 * the climb the update does nothing.
 */
#include "modules/expeditions/crossChess/ChessAwardMod.h"
#include "modules/store/recharge/delivery/rows.h"

namespace delivery {
namespace {
const Unlock climbPass({ChessAwardMod::passUnlocks.upToLevel, ChessAwardMod::passUnlocks.everyRow}, crossChessMod,
    [](const Value& unlockId, const Value&) {
        const Value held = crossChessMod().getChessRoleInfoData()["IsUnlockSpecialAward"];
        crossChessMod().updateChessRoleInfo({{"IsUnlockSpecialAward", betterUnlock(unlockId, held)}});
    });
}
}
