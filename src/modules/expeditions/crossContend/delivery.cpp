/*
 * Enters a delivered unlock of the contest's pass in the player's role record, where
 * betterUnlock() decides between it and the one already held.
 */
#include "modules/expeditions/crossContend/ContendAwardMod.h"
#include "modules/store/recharge/delivery/rows.h"

namespace delivery {
namespace {
const Unlock contestPass({ContendAwardMod::passUnlocks.upToLevel, ContendAwardMod::passUnlocks.everyRow},
    crossContendMod, [](const Value& unlockId, const Value&) {
        const Value held = crossContendMod().getCrossContendtRoleDate()["SpecialAwardLock"];
        crossContendMod().updateCrossContendRoleDate({{"SpecialAwardLock", betterUnlock(unlockId, held)}});
    });
}
}
