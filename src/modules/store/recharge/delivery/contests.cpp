// Deliveries of the passes of the academy contest and of the climb by teams.
#include "modules/expeditions/crossChess/ChessAwardMod.h"
#include "modules/expeditions/crossContend/ContendAwardMod.h"
#include "modules/store/recharge/delivery/rows.h"

namespace delivery {
namespace {
// Each of the two ids gets its own row with this function. The id that was paid for is stored as
// it is, so the lock's value says which pass it was.
const Unlock contestPass({ContendAwardMod::passUnlocks.upToLevel, ContendAwardMod::passUnlocks.everyRow},
    crossContendMod, [](const Value& unlockId, const Value&) {
        crossContendMod().updateCrossContendRoleDate({{"SpecialAwardLock", unlockId}});
    });

// Works as the contest's pass does, but with the climb's own ids and field.
const Unlock climbPass({ChessAwardMod::passUnlocks.upToLevel, ChessAwardMod::passUnlocks.everyRow}, crossChessMod,
    [](const Value& unlockId, const Value&) {
        crossChessMod().updateChessRoleInfo({{"IsUnlockSpecialAward", unlockId}});
    });
}
}
