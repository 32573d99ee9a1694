/*
 * Keeps the timed gifts of the event and works out from the configuration and the current time
 * which of them still run. No end time is stored, so each question is answered anew. Buying only
 * raises BuyCount; the entry goes later, in one of the two clean-ups.
 */
#include "modules/expeditions/crossTower/TowerGiftMod.h"

#include "modules/expeditions/crossTower/CrossTowerMod.h"
#include "modules/expeditions/crossTower/tables.h"
#include "modules/session/data/DataMod.h"
#include "tools/firstOf.h"
#include "tools/lists.h"
#include "tools/time.h"
#include "value/lists.h"

TowerGiftMod::TowerGiftMod() : DailySubject(crossTowerMod()) {}

Value TowerGiftMod::getCrossTowerLimitGift(const Value& giftId, const Value& affairId) const {
    if (!giftId && !affairId) return kept->gifts;
    for (const Value& gift : kept->gifts.items())
        if (isSameId(gift["GiftId"], giftId) || isSameId(gift["AffairId"], affairId)) return gift;
    return {};
}

// The limit is in minutes and may be a fraction: 1.5 gives 90 seconds, so 100 seconds after
// CreateTime the result is -10.
std::int64_t TowerGiftMod::secondsLeft(const Value& gift) {
    const double minutes = crossTower::getTbCrossTowerLimitGiftCfg(gift["GiftId"])["TimeLimit"].number();
    return dateToSec(gift["CreateTime"]) + saturated(minutes * 60) - dataMod().getNowTime();
}

std::int64_t TowerGiftMod::getCrossTowerLimitGiftRemainTime() const {
    if (kept->gifts.size() == 0) return 0;
    std::int64_t shortest = secondsLeft(kept->gifts[1]);
    // Any running gift replaces a start value that has ended, and after that only a shorter one
    // does: with -5, 40 and 20 seconds left the result goes from -5 to 40 to 20.
    for (const Value& gift : kept->gifts.items())
        if (const std::int64_t left = secondsLeft(gift); left > 0 && (shortest <= 0 || left < shortest))
            shortest = left;
    return shortest;
}

void TowerGiftMod::replaceGifts(const Value& gifts) { kept->gifts = joined({gifts}); }

void TowerGiftMod::removeCrossTowerLimitGift(const Value& affairId, const Value& buyCount) {
    for (const Value& gift : kept->gifts.items())
        if (isSameId(gift["AffairId"], affairId)) gift.set("BuyCount", buyCount);
}

// One gift on offer keeps the whole list, ended and bought ones included;
// autoCleanCrossTowerLimitGiftData drops them singly.
bool TowerGiftMod::checkCrossTowerLimitGiftData() {
    if (filter(kept->gifts, isOnOffer).size() > 0) return true;
    kept->gifts = Value::table();
    return false;
}

void TowerGiftMod::autoCleanCrossTowerLimitGiftData() {
    kept->gifts.removeIf([](const Value& gift) { return secondsLeft(gift) < 0 || gift["BuyCount"].integer() >= 1; });
}

void TowerGiftMod::goldToBuyLimitGiftPort(const Value& affairId, const Value& giftId, Reply done) {
    send(20835, {{"GiftId", giftId}}, [this, affairId, done](const Value& reply) {
        saveAwards(reply);
        takeLeft(picked(reply, {"GameGold"}));
        // A reply without BuyCount counts as one purchase, which is enough to take the gift off
        // offer.
        removeCrossTowerLimitGift(affairId, firstOf({reply["BuyCount"], 1}));
        done(reply);
    });
}
