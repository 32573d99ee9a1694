/*
 * Takes the cards of a sync, renews the icon and the red dot from them, and only then tells the
 * button to redraw.
 */
#include "modules/session/updateTask/syncReply.h"
#include "modules/store/weeklyCard/WeeklyCardMod.h"

namespace {
const SyncBlock festivalCash(
    syncReply::entrances, 250, "FestivalCashActivity",
    [](const Value& shop, const Value&) {
        weeklyCardMod().updateSpecCfg(shop);
        weeklyCardMod().getActivityList();
        weeklyCardMod().getSummaryRed(false);
        syncReply::tell({"ui_update_new_group_purchase_btn_show"});
    },
    SyncBlock::ifFilled);
}
