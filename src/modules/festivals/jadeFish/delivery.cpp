#include "modules/festivals/jadeFish/JadeFishShopMod.h"
#include "modules/session/updateTask/syncReply.h"
#include "modules/store/recharge/delivery/rows.h"

namespace delivery {
namespace {
const Update jadeFishGift(310, ofKind(37, "GiftData"), [](const Value& reply) {
    saveEventItems(reply, jadeFishMod().itemsId());
    jadeFishShopMod().updateGiftDataList(reply["GiftData"]);
    syncReply::tell({"update_cash_gift_Limit"});
});
}
}
