// Deliveries of the special tracks that the passes of jewellery, feast and match three sell.
#include "modules/games/crossManHanFeast/CrossManHanFeastMod.h"
#include "modules/games/crossMatchThree/CrossMatchThreeMod.h"
#include "modules/games/crossQueenJewelry/CrossQueenJewelryMod.h"
#include "modules/games/manHanFeast/ManHanFeastMod.h"
#include "modules/games/queenJewelry/QueenJewelryMod.h"
#include "modules/store/recharge/delivery/rows.h"

namespace delivery {
namespace {
// The module's accessor is the template argument, so the pass of the own server and the one across
// servers share this code but change separate records.
template <auto& game> void unlockJewellery(const Value&, const Value&) { game().awards.setUnlockQJSpecialAward(); }

template <auto& game> void unlockFeast(const Value&, const Value&) { game().updateData({{"SpecialAwardLock", 1}}); }

// These objects exist for their constructors, which enter the rows while the program starts;
// nothing refers to them later.
const Unlock jewelleryPass({jewellery::ofOwnServer.unlockId}, queenJewelryMod, unlockJewellery<queenJewelryMod>);
const Unlock crossJewelleryPass(
    {jewellery::acrossServers.unlockId}, crossQueenJewelryMod, unlockJewellery<crossQueenJewelryMod>);
const Unlock feastPass({feast::ofOwnServer.unlockId}, manHanFeastMod, unlockFeast<manHanFeastMod>);
const Unlock crossFeastPass({feast::acrossServers.unlockId}, crossManHanFeastMod, unlockFeast<crossManHanFeastMod>);
// Both ids lead to one function, which writes the number that was paid for instead of a plain 1,
// so the record tells which track is open.
const Unlock matchThreePass({11, 12}, crossMatchThreeMod, [](const Value& unlockId, const Value&) {
    crossMatchThreeMod().setRoleData({{"SpecialAwardLock", unlockId}});
});
}
}
