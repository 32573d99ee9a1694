/*
 * Registers what a synced reply does for the recruitment entrances. One block passes three fields
 * on to the buttons as a single event; the other two store the ministers' and the consorts'
 * activity in the role data.
 */
#include "modules/session/data/DataMod.h"
#include "modules/session/updateTask/syncReply.h"

namespace {
const SyncBlock recruitButtons(syncReply::entrances, 40, [](const Value& reply) {
    syncReply::tell({"update_qing_btns_status"},
        Value::list({reply["FamousMinisterActivity"], reply["ConcubineActivity"], reply["FamousMinisterIconStatus"]}));
});
const SyncBlock ministerEvent(syncReply::entrances, 90, "FamousMinisterActivity",
    [](const Value& event, const Value&) { dataMod().getTbData()["RoleData"].set("FamousMinisterActivity", event); });
const SyncBlock consortEvent(syncReply::entrances, 100, "ConcubineActivity",
    [](const Value& event, const Value&) { dataMod().getTbData()["RoleData"].set("ConcubineActivity", event); });
}
