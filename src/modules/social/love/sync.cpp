/*
 * Passes on the `CrossCouple` block of a sync: a `CoupleRecord` in it is announced as an event,
 * and the whole block goes to `LoveMod`.
 */
#include "modules/session/updateTask/syncReply.h"
#include "modules/social/love/LoveMod.h"

namespace {
const SyncBlock coupleRecord(syncReply::crossServer, 40, "CrossCouple", [](const Value& couple, const Value&) {
    if (const Value record = couple["CoupleRecord"]) syncReply::tell({"update_couple_record"}, record);
});
const SyncBlock coupleBlock(syncReply::crossServer, 300, "CrossCouple",
    [](const Value& couple, const Value&) { loveMod().updateTbCrossCouple(couple); });
}
