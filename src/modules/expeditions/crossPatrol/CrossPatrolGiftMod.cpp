/*
 * Keeps the limited gifts as one `GiftList` in the event's activity record. Replies add to the
 * list, a purchase changes the bought count of one entry, and the queries build a new view over
 * list and table on each call instead of holding one. Storing and offering are separate steps, so
 * that a caller can take the gifts at once and show them later.
 */
#include "modules/expeditions/crossPatrol/CrossPatrolGiftMod.h"

#include "modules/expeditions/crossPatrol/CrossPatrolEntryMod.h"
#include "scene/crossPatrol/CrossPatrolActivityUi.h"
#include "value/lists.h"

LimitedGifts CrossPatrolGiftMod::all() {
    return {activity()["GiftList"], crossPatrol::getCrossPatrolTbData("TbCrossPatrolLimitCashGiftCfg")};
}

Value CrossPatrolGiftMod::getCrossPatrolLimitCashGiftCfg(const Value& giftId) const {
    return findRecord(all().rows, {{"GiftId", giftId}});
}

std::int64_t CrossPatrolGiftMod::getCrossPatrolLimitCashListLeftCount(const Value& affairId) const {
    return all().leftOf(getCrossPatrolSubGiftData(affairId));
}

std::string CrossPatrolGiftMod::getCrossPatrolLimitGiftOverdueFlag(const Value& affairId) const {
    return all().endOf(getCrossPatrolSubGiftData(affairId));
}

// A reply may have brought them in its `GiftList` already.
void CrossPatrolGiftMod::updateCrossPatrolGiftData(const Value& added) {
    const Value gifts = joined({activity()["GiftList"]});
    // Each gift is looked up in the growing list, so an `AffairId` that occurs twice in `added`
    // goes in once.
    for (const Value& gift : added.items())
        if (!findRecord(gifts, {{"AffairId", gift["AffairId"]}})) gifts.push(gift);
    activity().set("GiftList", gifts);
}

Callback<> CrossPatrolGiftMod::takeTriggered(const Value& reply) {
    const Value gifts = reply["TriggerGiftList"];
    if (gifts.size() == 0) return {};
    updateCrossPatrolGiftData(gifts);
    // The flag is shared because copies of the function must know of each other's run. Of several
    // gifts only the first opens the window.
    return life.whileAlive([giftId = gifts[1]["GiftId"], isOffered = std::make_shared<bool>()] {
        if (std::exchange(*isOffered, true)) return;
        tell("update_cross_patrol_update_limit_cash_btn");
        if (crossPatrolEntryMod().isInScene()) crossPatrolActivityUi().createCrossPatrolLimitCash(giftId);
    });
}

void CrossPatrolGiftMod::getCrossPatrolUseGoldLimit(const Value& giftId, Reply done) {
    sendAndTake(22727, {{"GiftId", giftId}}, [this, done](const Value& reply) {
        receive(reply["AwardList"]);
        takeGold(reply);
        // Stored before the event is told and `done` runs, so that both find the new count.
        updateCrossPatrolSubGiftData(reply["AffairId"], reply["BuyCount"]);
        tell("update_patrol_limit_cash_gift_time");
        done(reply);
    });
}
