/*
 * Hands the recharge block of a sync to its module before the button events are told, so that
 * listeners read the new state.
 */
#include "modules/session/updateTask/syncReply.h"
#include "modules/store/topUp/TopUpMod.h"

namespace {
const SyncBlock topUpButton(syncReply::entrances, 30, [](const Value& reply) {
    topUpMod().noteWelfare(reply["ShowWelfare"]);
    syncReply::tell({"ui_update_top_up_btn_point", "ui_update_top_up_btn_visible"}, reply);
});
}
