/*
 * Ties the unlock id of the own server's edition to opening its special award.
 */
#include "modules/games/queenJewelry/QueenJewelryMod.h"
#include "modules/store/recharge/delivery/rows.h"

namespace delivery {
namespace {
const Unlock jewelleryPass({jewellery::ofOwnServer.unlockId}, queenJewelryMod,
    [](const Value&, const Value&) { queenJewelryMod().awards.setUnlockQJSpecialAward(); });
}
}
