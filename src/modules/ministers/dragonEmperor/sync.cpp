#include "modules/ministers/dragonEmperor/DragonEmperorFriendSeatMod.h"
#include "modules/ministers/dragonEmperor/DragonEmperorMod.h"
#include "modules/session/login/listeners.h"
#include "modules/session/updateTask/syncReply.h"

namespace {
const MadeAtLogin friendSeats(dragonEmperorFriendSeatMod);    // hears that a minister's study at a friend's has begun
const MadeAtLogin emperorEntrance(dragonEmperorMod);          // lights its entrance
const SyncBlock emperorDots(syncReply::state, 190, "DragonEmperorRed",
    [](const Value& dots, const Value&) { dragonEmperorMod().syncDragonEmperorRed(dots); });
}
