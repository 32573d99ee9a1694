/*
 * Registers unlocks 11 and 12 for the match-three pass, keeping the better of the one delivered
 * and the one already held.
 */
#include "modules/games/crossMatchThree/CrossMatchThreeMod.h"
#include "modules/store/recharge/delivery/rows.h"

namespace delivery {
namespace {
const Unlock matchThreePass({11, 12}, crossMatchThreeMod, [](const Value& unlockId, const Value&) {
    const Value held = crossMatchThreeMod().getRoleData()["SpecialAwardLock"];
    crossMatchThreeMod().setRoleData({{"SpecialAwardLock", betterUnlock(unlockId, held)}});
});
}
}
