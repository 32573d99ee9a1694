/*
 * Takes a payment reply that carries `GroupPurchasePayFeedBack` into the group purchase module.
 * The counts and the red dot are stored before the two events go out, so that whoever hears them
 * reads the new state.
 */
#include "modules/session/updateTask/syncReply.h"
#include "modules/store/groupShopPack/GroupPurchaseMod.h"
#include "modules/store/groupShopPack/GroupShopPackMod.h"
#include "modules/store/recharge/delivery/rows.h"

namespace delivery {
namespace {
const Update groupPurchase(190, hasEntries("GroupPurchasePayFeedBack"), groupPurchaseMod, [](const Value& reply) {
    const Value purchase = reply["GroupPurchasePayFeedBack"];
    groupPurchaseMod().takeCounts(purchase["GiftId"].integer(), purchase);
    groupPurchaseMod().setGroupShopRed(purchase["RedDot"]);
    syncReply::tell({"update_group_shop_left_tab_red"}, GroupShopPackMod::keyOf(GroupShopPackMod::Tab::groupPurchase));
    syncReply::tell({"ui_update_new_group_purchase_btn_point"});
});
}
}
