/*
 * Merges the pass block that the server sends before it reads the status, so that the new state
 * decides about closing: any status but 1 counts as over.
 */
#include "modules/session/updateTask/syncReply.h"
#include "modules/store/monthlyPass/MonthlyPassMod.h"

namespace {
const SyncBlock monthlyPass(syncReply::entrances, 260, "MonthlyActivityData", [](const Value& pass, const Value&) {
    monthlyPassMod().updateSpecValueTo(pass);
    syncReply::tell({"ui_update_monthly_pass_btn_point", "ui_update_monthly_pass_btn_visible"});
    const bool isOver = monthlyPassMod().getActivityData()["ActivityStatus"] != 1;
    if (isOver) syncReply::tell({"monthly_pass_out_side_close"});    // an open pass screen closes
});
}
