/*
 * Hands the cross-server group purchase block to its module and tells the button about it.
 */
#include "modules/session/updateTask/syncReply.h"
#include "modules/store/groupShopPack/GroupPurchaseMod.h"

namespace {
const SyncBlock groupPurchases(
    syncReply::crossServer, 210, "CrossGroupPurchaseActivity", [](const Value& packs, const Value&) {
        groupPurchaseMod().updateGroupShopActivityCfg(packs);
        syncReply::tell({"ui_update_new_group_purchase_btn_show"});
        // An empty block still updates the configuration and the button's visibility, but leaves
        // the red dot as it was.
        if (packs.size() == 0) return;
        groupPurchaseMod().setGroupShopRed(packs["RedDot"]);
        syncReply::tell({"ui_update_new_group_purchase_btn_point"});
    });
}
