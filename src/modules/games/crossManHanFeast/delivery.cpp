/*
 * Reports a delivered feast pass to the module as a SpecialAwardLock of 1, by the same way as a
 * reply.
 */
#include "modules/games/crossManHanFeast/CrossManHanFeastMod.h"
#include "modules/store/recharge/delivery/rows.h"

namespace delivery {
namespace {
const Unlock crossFeastPass({feast::acrossServers.unlockId}, crossManHanFeastMod, [](const Value&, const Value&) {
    crossManHanFeastMod().updateData({{"SpecialAwardLock", 1}});
});
}
}
