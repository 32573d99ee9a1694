#include "modules/ministers/dragonEmperor/DragonEmperorMod.h"
#include "modules/session/updateTask/syncReply.h"

namespace {
const SyncBlock emperorDots(syncReply::state, 190, "DragonEmperorRed",
    [](const Value& dots, const Value&) { dragonEmperorMod().syncDragonEmperorRed(dots); });
}
