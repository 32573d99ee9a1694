/*
 * Connects the event to login and sync replies.
 */
#include "modules/expeditions/crossCeladon/CrossCeladonMod.h"
#include "modules/session/login/listeners.h"
#include "modules/session/updateTask/syncReply.h"

namespace {
const MadeAtLogin kilnPushes(crossCeladonMod);    // wants the pushes of its event
const SyncBlock kilnBlock(
    syncReply::crossServer, 260, "CrossCeladonActivity", [](const Value& celadon, const Value& reply) {
        // The records come first, so that listeners told of the update read the new data.
        crossCeladonMod().syncCrossCeladonData(celadon);
        syncReply::tell({"cross_celadon_update_tb_data"}, reply);
    });
}
