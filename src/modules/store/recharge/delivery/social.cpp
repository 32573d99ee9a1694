// Deliveries of what players buy for one another.
#include "enum/ITEMTYPE.h"
#include "modules/social/friendlyCountry/FriendGiftMod.h"
#include "modules/social/love/LovePalaceMod.h"
#include "modules/social/love/LoveShopMod.h"
#include "modules/store/recharge/delivery/rows.h"
#include "scene/store/purchaseBoxes.h"
#include "value/lists.h"

namespace delivery {
namespace {
// ProductRecord is optional. A reply without it leaves the stored record as it is, but the event
// goes out either way, so it does not prove that a new record has come.
const Update friendGift(Step::friendlyCountryShop, has("FriendCashGift"), [](const Value& reply) {
    if (const Value record = reply["FriendCashGift"]["ProductRecord"]) friendGiftMod().setProductRecord(record);
    eventManager().dispatchEvent("update_friendly_country_cash_gift_Limit");
});

void showFeastGift(const Value& reply, Listeners&) { loveUi::createFeastGiftSuccessBox(reply); }

void tellOfFeastGift(const Value& reply) {
    eventManager().dispatchEvent("update_love_feast_gift_success", picked(reply, {"GiftId", "HeatValue"}));
}

const Display feastGiftBox(
    Box::loveFeastGift, {.applies = ofKind(31), .show = showFeastGift, .after = tellOfFeastGift});

const Update palaceShop(Step::palaceShop, has("PalaceShopBuyStat"), [](const Value& reply) {
    loveShopMod().setCoupleShopData(reply["PalaceShopBuyStat"]);
    // The highest Prosperity among the furniture awards counts, not their sum: pieces with 120 and
    // 150 give 150. Starting at 0 means that a reply without such furniture never calls
    // takeOwnProsperity, so that nothing is overwritten with 0.
    std::int64_t prosperity = 0;
    for (const Value& award : filtered(reply["AwardList"], {{"ItemType", ITEMTYPE::PALACE_FURNITURE}}).items())
        prosperity = std::max(prosperity, award["Extra"]["Prosperity"].integer());
    if (prosperity > 0) lovePalaceMod().takeOwnProsperity(prosperity);
});
}
}
