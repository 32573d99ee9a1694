/*
 * Listens to the red dot block of state syncs and tells `mailRedDot` whether a record of type 701
 * has status 1.
 */
#include "modules/session/updateTask/syncReply.h"
#include "value/lists.h"

namespace {
const SyncBlock mailDot(syncReply::state, 40, "RedDotData", [](const Value& dots, const Value&) {
    constexpr int mail = 701;
    syncReply::tell({"mailRedDot"}, bool(findRecord(dots, {{"RedDotType", mail}, {"RedDotStatus", 1}})));
});
}
