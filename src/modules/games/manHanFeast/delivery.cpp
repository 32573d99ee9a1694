/*
 * Opens the feast's special track when its purchase is delivered, through updateData like a reply.
 */
#include "modules/games/manHanFeast/ManHanFeastMod.h"
#include "modules/store/recharge/delivery/rows.h"

namespace delivery {
namespace {
const Unlock feastPass({feast::ofOwnServer.unlockId}, manHanFeastMod, [](const Value&, const Value&) {
    manHanFeastMod().updateData({{"SpecialAwardLock", 1}});
});
}
}
