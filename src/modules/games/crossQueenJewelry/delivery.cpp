/*
 * Ties the unlock id of jewellery::acrossServers to setUnlockQJSpecialAward; neither value given
 * to the callback is used.
 */
#include "modules/games/crossQueenJewelry/CrossQueenJewelryMod.h"
#include "modules/store/recharge/delivery/rows.h"

namespace delivery {
namespace {
const Unlock crossJewelleryPass({jewellery::acrossServers.unlockId}, crossQueenJewelryMod,
    [](const Value&, const Value&) { crossQueenJewelryMod().awards.setUnlockQJSpecialAward(); });
}
}
