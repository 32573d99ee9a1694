/*
 * Hands the synced festival shop block to its module first and then tells the screens, whose
 * handlers can read the new activity.
 */
#include "modules/session/updateTask/syncReply.h"
#include "modules/store/shopActivity/ShopActivityMod.h"

namespace {
const SyncBlock festivalShop(
    syncReply::crossServer, 10, "CrossFestivalShopActivity", [](const Value& shop, const Value&) {
        shopActivityMod().setCrossFestivalShopActivity(shop);
        syncReply::tell({"ui_update_shop_activity_notice", "ui_update_shop_activity_btn_point",
                            "ui_update_shop_activity_btn_visible"},
            shop);
    });
}
