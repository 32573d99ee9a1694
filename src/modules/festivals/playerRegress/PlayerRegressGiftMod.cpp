/*
 * Keeps count of the gifts a returning player has bought and decides which limited gifts are still
 * on offer. Definitions and purchase records are separate lists in playerRegressMod's store,
 * joined by GiftId. A newly unlocked gift enters through setNewestLimitGift, purchases update its
 * record, and the sorting getter drops it once it has expired or sold out.
 */
#include "modules/festivals/playerRegress/PlayerRegressGiftMod.h"

#include "modules/festivals/playerRegress/PlayerRegressMod.h"
#include "modules/session/data/DataMod.h"
#include "modules/store/recharge/CashMod.h"
#include "scene/playerRegress/PlayerRegressUi.h"
#include "tools/time.h"
#include "value/lists.h"

namespace {
Value store() { return playerRegressMod().getPlayerRegressData(); }

Value giftIn(const char* list, const Value& giftId) { return findRecord(store()[list], {{"GiftId", giftId}}); }

bool setBought(const char* list, const Value& purchase) {
    const Value bought = filtered(store()[list], {{"GiftId", purchase["GiftId"]}, {"GiftType", purchase["GiftType"]}});
    // The filtered list shares its records with the store, so this merge changes the stored ones.
    // BuyCount is the one field taken over.
    for (const Value& gift : bought.items()) gift.merge(picked(purchase, {"BuyCount"}));
    return bought.size() > 0;
}

bool isOffered(const Value& gift) { return dateToSec(gift["ExpireTime"]) > dataMod().getNowTime(); }
}

Value PlayerRegressGiftMod::getPlayerRegressCashBuyTimes(const Value& giftId) const {
    return giftIn("RoleCashGift", giftId)["BuyCount"];
}

void PlayerRegressGiftMod::updatePlayerRegressCashBuyTimes(const Value& purchase) {
    // setBought answers false when no record has both this GiftId and this GiftType; the whole
    // purchase then becomes the record.
    if (!setBought("RoleCashGift", purchase)) store().make("RoleCashGift").push(purchase);    // the first of its kind
}

Value PlayerRegressGiftMod::getPlayerRegressCashGiftRechargeInfo(const Value& amount, const Value& productId) const {
    return cashMod().getRowOrAllRows(amount, productId);
}

Value PlayerRegressGiftMod::getPlayerRegressLimitGiftCfg(const Value& giftId) const {
    return giftIn("LimitGiftCfg", giftId);
}

Value PlayerRegressGiftMod::getPlayerRegressRoleLimitGiftCfg(const Value& giftId) const {
    return giftIn("RoleLimitGift", giftId);
}

Value PlayerRegressGiftMod::getPlayerRegressTimeLimitExpire() const {
    return dataMod().getEnvCfg("PlayerRegressTimeLimitExpire");
}

void PlayerRegressGiftMod::updatePlayerRegressRoleLimitGiftimes(const Value& purchase) {
    // The result is ignored on purpose: unlike a cash gift, a limited gift without a record isn't
    // added here.
    setBought("RoleLimitGift", purchase);
}

std::int64_t PlayerRegressGiftMod::getPlayerRegressRoleLimitGifLetfTimes(const Value& giftId) const {
    // A limit of 3 with 1 bought leaves 2. Without a definition the limit reads as 0, so the gift
    // doesn't count as available.
    return getPlayerRegressLimitGiftCfg(giftId)["LimitCount"].integer() -
           getPlayerRegressRoleLimitGiftCfg(giftId)["BuyCount"].integer();
}

bool PlayerRegressGiftMod::getPlayerRegressLimitGiftEndFlag(const Value& giftId) const {
    return isOffered(getPlayerRegressRoleLimitGiftCfg(giftId));
}

std::string PlayerRegressGiftMod::getPlayerRegressLimitGiftEndTime(const Value& time) const {
    const std::string end = playerRegressMod().getPlayerRegressEndTime();
    // The earlier of the two dates wins: a gift that would outlast the event shows the event's end
    // instead.
    return dateToSec(time) < dateToSec(end) ? time.text() : end;
}

// A getter that also writes: the shortened list replaces RoleLimitGift, so later lookups no longer
// find the dropped records. Their definitions stay in LimitGiftCfg. The gift that expires first
// comes first, and equal times are ordered by GiftId.
Value PlayerRegressGiftMod::getPlayerRegressSortRoleLimitGift() {
    const Value open = Value::table();
    for (const Value& gift : store()["RoleLimitGift"].items())
        if (isOffered(gift) && getPlayerRegressRoleLimitGifLetfTimes(gift["GiftId"]) > 0) open.push(gift);
    sortBy(open, [](const Value& gift) { return std::pair(dateToSec(gift["ExpireTime"]), gift["GiftId"].integer()); });
    store().set("RoleLimitGift", open);
    return open;
}

void PlayerRegressGiftMod::setNewestLimitGift(const Value& definition, const Value& record) {
    // Written even when both are empty, so that an earlier gift doesn't remain the newest one.
    store().merge({{"NewLimitGiftCfg", definition}, {"NewLimitGift", record}});
    if (definition.size() == 0) return;
    // An empty definition returns before this line and leaves the flag as it was; this method
    // doesn't clear it.
    setPlayerRegressNewLimitFlag(true);
    store().make("RoleLimitGift").push(record);
    store().make("LimitGiftCfg").push(definition);
    playerRegressUi::createPlayerRegressLimitIconEffect();
}

// The flag lives in playerRegressMod's login state and so goes back to false when that module's
// init() runs.
bool PlayerRegressGiftMod::getPlayerRegressNewLimitFlag() const { return playerRegressMod().choices().hasNewLimitGift; }

void PlayerRegressGiftMod::setPlayerRegressNewLimitFlag(bool flag) {
    playerRegressMod().choices().hasNewLimitGift = flag;
}
