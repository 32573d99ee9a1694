/*
 * Ties the red dots to three blocks of the sync reply, entrances, state and crossServer; each
 * hands the reply to `syncRedDotFlag`.
 */
#include "modules/player/redDot/RedDotMod.h"
#include "modules/session/updateTask/syncReply.h"

namespace {
const SyncBlock dotsOfEntrances(
    syncReply::entrances, 140, [](const Value& reply) { redDotMod().syncRedDotFlag(reply); });
const SyncBlock dotsOfState(syncReply::state, 110, [](const Value& reply) { redDotMod().syncRedDotFlag(reply); });
const SyncBlock dotsOfCrossServer(
    syncReply::crossServer, 130, [](const Value& reply) { redDotMod().syncRedDotFlag(reply); });
}
