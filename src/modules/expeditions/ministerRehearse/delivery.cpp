/*
 * Unlocks the special awards when their purchase is delivered, provided the reply names the same
 * event as the player's role record.
 */
#include "modules/expeditions/ministerRehearse/RehearsePassMod.h"
#include "modules/store/recharge/delivery/rows.h"

namespace delivery {
namespace {
const Unlock rehearsePass({RehearsePassMod::unlockId}, [](const Value&, const Value& reply) {
    const Value entered = ministerRehearseMod().getMinisterRehearseRoleCfg()["ActivityId"];
    if (isSameId(reply["RechargeUnlock"]["ActivityId"], entered)) RehearsePassMod::setUnlockRehearseSpecialAward();
});
}
}
