/*
 * Stores a delivered gift's record in the jade-fish shop before announcing the changed limit, so
 * listeners read the new count.
 */
#include "modules/festivals/jadeFish/JadeFishShopMod.h"
#include "modules/session/updateTask/syncReply.h"
#include "modules/store/recharge/delivery/rows.h"

namespace delivery {
namespace {
const Update jadeFishGift(310, ofKind(37, "GiftData"), jadeFishMod, [](const Value& reply) {
    jadeFishShopMod().updateGiftDataList(reply["GiftData"]);
    syncReply::tell({"update_cash_gift_Limit"});
});
}
}
