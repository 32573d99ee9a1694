/*
 * Hooks two fields of the state sync: one is stored in the role data, the other is only passed on
 * as an event.
 */
#include "modules/session/data/DataMod.h"
#include "modules/session/updateTask/syncReply.h"

namespace {
const SyncBlock allianceDot(syncReply::state, 30, "AllianceRedDot",
    [](const Value& dot, const Value&) { dataMod().getTbData()["RoleData"].set("AllianceRedDot", dot); });
const SyncBlock trainingHelp(syncReply::state, 50, "TrainHelpNum",
    [](const Value& help, const Value&) { syncReply::tell({"update_alliance_training_btn_status"}, help); });
}
