/*
 * Shows the award box for a paid limited gift and then stores the new purchase counts. Both the
 * reply's kind and the kind in its product id must match.
 */
#include "modules/store/recharge/delivery/delivery.h"
#include "modules/store/limitShop/LimitShopMod.h"
#include "modules/store/recharge/delivery/rows.h"
#include "scene/store/purchaseBoxes.h"

namespace delivery {
namespace {
bool isBoundGift(const Value& reply) {
    return ofKind(36)(reply) && kindOf(reply["ProductId"]) == limitShop::PRODUCT_ID;
}

void showBoundGift(const Value& reply, Listeners&) { limitShopDialog::showLimitGiftAwardBox(reply["AwardList"]); }

void countBoundGift(const Value& reply) {
    // Gift classes in the reply are taken only when the counts come with them.
    if (reply["BoundGiftRole"]) limitShopMod().updateResponseData(reply);
}

const Display boundGiftBox(210, {.applies = isBoundGift, .show = showBoundGift, .after = countBoundGift});
}
}
