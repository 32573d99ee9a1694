/*
 * Stores the product record that a reply with FriendCashGift may bring, and announces the limit
 * even if there is none.
 */
#include "modules/social/friendlyCountry/FriendGiftMod.h"
#include "modules/store/recharge/delivery/rows.h"

namespace delivery {
namespace {
const Update friendGift(290, has("FriendCashGift"), [](const Value& reply) {
    if (const Value record = reply["FriendCashGift"]["ProductRecord"]) friendGiftMod().setProductRecord(record);
    eventManager().dispatchEvent("update_friendly_country_cash_gift_Limit");
});
}
}
