/*
 * Hands each state reply to the pavilion, which works out its badge anew.
 */
#include "modules/family/lingSmokePavilion/LingSmokePavilionMod.h"
#include "modules/session/updateTask/syncReply.h"

namespace {
const SyncBlock pavilionDots(
    syncReply::state, 120, [](const Value& reply) { lingSmokePavilionMod().getSetLingSmokePavilionMapRed(reply); });
}
