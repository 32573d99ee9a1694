/*
 * Passes the synced welfare block to its module, then tells the purchase button to update its
 * visibility and red point.
 */
#include "modules/session/updateTask/syncReply.h"
#include "modules/store/superValuePurchase/SuperValuePurchaseMod.h"

namespace {
const SyncBlock superWelfare(syncReply::entrances, 230, "SuperWelfare", [](const Value& welfare, const Value& reply) {
    superValuePurchaseMod().updateSuperWelfareActivityCfg(welfare);
    syncReply::tell({"ui_update_super_value_purchase_btn_show", "ui_update_super_value_purchase_btn_point"}, reply);
});
}
