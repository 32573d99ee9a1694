/*
 * Writes a delivered purchase into its card and works out the red dot before telling anyone, so
 * that listeners already find the card bought. The success event comes last and carries the
 * activity's id.
 */
#include "modules/session/updateTask/syncReply.h"
#include "modules/store/recharge/delivery/rows.h"
#include "modules/store/weeklyCard/WeeklyCardMod.h"

namespace delivery {
namespace {
using syncReply::tell;

const Update weeklyCard(200, hasEntries("FestivalCashRoleRecord"), [](const Value& reply) {
    const Value purchase = reply["FestivalCashRoleRecord"];
    weeklyCardMod().updateRechargeCfg(purchase);
    weeklyCardMod().getSummaryRed(false);
    tell({"update_group_shop_left_tab_red"}, WeeklyCardMod::tabKeyOf(purchase));
    tell({"ui_update_new_group_purchase_btn_point"});
    tell({"weekly_card_recharge_success"}, purchase["ActivityId"]);
});
}
}
