/*
 * Takes the payment for a month-end fund into its module, marks the fund as bought and red, and
 * then tells the screens and buttons.
 */
#include "modules/session/updateTask/syncReply.h"
#include "modules/store/monthEndFund/MonthEndFundMod.h"
#include "modules/store/recharge/delivery/rows.h"

namespace delivery {
namespace {
const Update monthEndFund(260, ofKind(30, "RoleMonthEndFundData"), [](const Value& reply) {
    const Value record = reply["RoleMonthEndFundData"], id = record["ActivityId"];
    monthEndFundMod().updateRoleMonthEndFundData(id, record);
    // This makes the activity if it is not stored, and so must precede the red dot, which is set
    // only on an existing one.
    monthEndFundMod().updateMonthEndFundActivityData(id, {{"ActivityId", id}, {"IsPurchase", true}});
    monthEndFundMod().updateMonthEndFundRedPoint(id, true);
    syncReply::tell({"month_end_fund_cancel_talk_box"});
    // The activity id ends these event names, so each fund has its own events.
    for (const char* event : {"update_month_end_fund_main_dialog_event_", "ui_update_month_end_fund_btn_visible_",
             "ui_update_month_end_fund_btn_point_"})
        eventManager().dispatchEvent(event + id.text());
    syncReply::tell({"update_and_sort_month_end_fund_btn"});
});
}
}
