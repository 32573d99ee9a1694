/*
 * Counts a delivered milestone gift in its kept record and then shows its award box.
 */
#include "modules/store/recharge/delivery/rows.h"
#include "modules/store/timeLimitCashAward/TimeLimitCashAwardMod.h"
#include "scene/store/purchaseBoxes.h"
#include "tools/text.h"

namespace delivery {
namespace {
// The product names the gift: "7_1".
void countMilestoneGift(const Value& reply) {
    const std::vector<std::string> ids = split(reply["ProductId"].text(), "_");
    // "7_1" splits into "7" and the gift ID "1"; a product without the second part names no gift
    // and is not counted.
    if (ids.size() < 2) return;
    const Value record = timeLimitCashAwardMod().getRoleRecordByCashTimeLimitId(ids[1]);
    if (record) record.set("BuyCount", record["BuyCount"].integer() + 1);
}

void showMilestoneGift(const Value& reply, Listeners&) { timeLimitCashAwardDialog::getAwardPack(reply); }

const Display milestoneBox(50, {.applies = ofKind(7), .before = countMilestoneGift, .show = showMilestoneGift});
}
}
