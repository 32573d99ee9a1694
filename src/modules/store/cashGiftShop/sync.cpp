/*
 * Passes the CashGiftActivity block to the module and then announces the buttons; the data is
 * stored first, so that listeners can read it.
 */
#include "modules/session/updateTask/syncReply.h"
#include "modules/store/cashGiftShop/CashGiftShopMod.h"

namespace {
const SyncBlock cashGifts(syncReply::entrances, 120, "CashGiftActivity", [](const Value& gifts, const Value&) {
    cashGiftShopMod().setCashGiftData(gifts);
    syncReply::tell({"ui_update_cash_gift_btn_visible", "ui_update_new_group_purchase_btn_show",
        "ui_update_exclusive_gift_btn_show", "ui_update_exclusive_gift_btn_point"});
});
}
