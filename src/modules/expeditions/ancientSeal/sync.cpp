/*
 * Takes two blocks of a sync reply, one that passes the reply on to the events of the entrance
 * button and one that stores the red flags and the activity data and then sets the red dots.
 */
#include "modules/expeditions/ancientSeal/AncientSealMod.h"
#include "modules/session/updateTask/syncReply.h"

namespace {
const SyncBlock ruinsButton(syncReply::entrances, 32, [](const Value& reply) {
    syncReply::tell({"ui_update_ancient_seal_btn_point", "ui_update_ancient_seal_btn_visible"}, reply);
});
const SyncBlock ruinsBlock(syncReply::entrances, 80, "RuinsActivityData", [](const Value& ruins, const Value&) {
    const Value flags = ruins["RedDot"];
    if (!flags) return;
    ancientSealMod().setRuinsRed(flags);
    ancientSealMod().getSetRuinsActivityData(ruins["RuinsActivityData"]);
    // The first match wins: with flags 1 and 3 both set, only the group and award dots are told.
    if (flags[3] || flags[4]) {
        syncReply::tell({"updateEnterGroupRedPoint", flags[3] ? "updateAwardRedPoint" : "updateReportRedPoint"}, true);
    } else if (flags[1] || flags[2]) {
        syncReply::tell({"updateRankRedPoint"}, true);
    } else {
        syncReply::tell({"updateEnterGroupRedPoint", "updateAwardRedPoint", "updateReportRedPoint"}, false);
    }
});
}
