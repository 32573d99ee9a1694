/*
 * Stores the `BoundGift` block before `right_shop_update` goes out, so that listeners read the new
 * gifts.
 */
#include "modules/session/updateTask/syncReply.h"
#include "modules/store/limitShop/LimitShopMod.h"

namespace {
const SyncBlock boundGifts(syncReply::state, 200, "BoundGift", [](const Value& gifts, const Value&) {
    limitShopMod().updateResponseData(gifts);
    syncReply::tell({"right_shop_update"});
});
}
