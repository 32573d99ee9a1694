/*
 * Stores the block of a sync before telling the screens, so that they find the new state when they
 * react.
 */
#include "modules/expeditions/ministerRehearse/MinisterRehearseMod.h"
#include "modules/session/updateTask/syncReply.h"

namespace {
const SyncBlock rehearsal(
    syncReply::crossServer, 140, "CrossRehearseActivity", [](const Value& rehearsal, const Value&) {
        ministerRehearseMod().syncCrossRehearseData(rehearsal);
        syncReply::tell({"crossRehearse_update_tb_data"}, rehearsal);
    });
}
