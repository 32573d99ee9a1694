/*
 * Handles the reply to a bought offer in steps: the player's record is updated, the awards are
 * shown, and then the listeners are told.
 */
#include "modules/session/updateTask/syncReply.h"
#include "modules/store/givingGifts/GivingGiftsMod.h"
#include "modules/store/recharge/delivery/rows.h"
#include "scene/store/purchaseBoxes.h"

namespace delivery {
namespace {
void countOffer(const Value& reply) {
    // Written back into the reply because showOffer reads the list from there.
    if (reply["AwardList"]) reply.set("AwardList", withoutEmpty(reply["AwardList"]));
    givingGiftsMod().rechargeUpdaterGiftData(reply["PushGiftRole"]);
}

void showOffer(const Value& reply, Listeners&) {
    const std::string& name = givingGiftsMod().getCurGiftName();
    givingGiftsDialog::getAwardPopup(name.empty() ? reply["GiftName"].text() : name, reply["AwardList"]);
}

void tellOfOffer(const Value&) { syncReply::tell({"buy_listener", "show_givingGift_btn"}); }

const Display offerBox(170, {.applies = ofKind(24), .before = countOffer, .show = showOffer, .after = tellOfOffer});
}
}
