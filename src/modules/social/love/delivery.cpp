/*
 * Hooks the palace's purchases into the delivery of bought goods. The objects below register
 * themselves as the program starts: one shows a box for feast gifts and then tells the listeners,
 * the other brings shop data and prosperity up to date.
 */
#include "enum/ITEMTYPE.h"
#include "modules/social/love/LovePalaceMod.h"
#include "modules/social/love/LoveShopMod.h"
#include "modules/store/recharge/delivery/rows.h"
#include "scene/store/purchaseBoxes.h"
#include "tools/text.h"
#include "value/lists.h"

namespace delivery {
namespace {
void showFeastGift(const Value& reply, Listeners&) { loveUi::createFeastGiftSuccessBox(reply); }

// The product names the feast and the gift: "31_7_2".
void tellOfFeastGift(const Value& reply) {
    const Value told = picked(reply, {"GiftId", "HeatValue"});
    // "31_7_2" has three parts and passes; an id with fewer leaves the event without `FeastId`.
    if (const auto ids = split(reply["ProductId"].text(), "_"); ids.size() > 2) told.set("FeastId", ids[1]);
    eventManager().dispatchEvent("update_love_feast_gift_success", told);
}

const Display feastGiftBox(190, {.applies = ofKind(31), .show = showFeastGift, .after = tellOfFeastGift});

// Runs only for replies that carry `PalaceShopBuyStat`.
const Update palaceShop(300, has("PalaceShopBuyStat"), [](const Value& reply) {
    loveShopMod().setCoupleShopData(reply["PalaceShopBuyStat"]);
    std::int64_t prosperity = 0;
    for (const Value& award : filtered(reply["AwardList"], {{"ItemType", ITEMTYPE::PALACE_FURNITURE}}).items())
        prosperity = std::max(prosperity, award["Extra"]["Prosperity"].integer());
    if (prosperity > 0) lovePalaceMod().takeOwnProsperity(prosperity);
});
}
}
