/*
 * Works out which cash gifts the player can still buy, and until when. Offers lie in
 * cfg()["LimitCashList"] and name a row of the gift table by GiftId; gifts() joins the two afresh
 * for each call, so a list loaded later is seen at once.
 */
#include "modules/expeditions/crossSiegeLord/SiegeLordGiftMod.h"

#include "modules/expeditions/crossSiegeLord/SiegeLordMemoMod.h"
#include "modules/expeditions/crossSiegeLord/tables.h"
#include "modules/session/data/DataMod.h"
#include "tools/time.h"
#include "value/lists.h"

LimitedGifts SiegeLordGiftMod::gifts() {
    return {cfg()["LimitCashList"], siegeLord::getCrossSiegeLordTbData("TbCrossSiegelordLimitCashGift")};
}

void SiegeLordGiftMod::setCrossSiegeLordLimitGiftData(const Value& offer) {
    if (const Value offers = cfg()["LimitCashList"]; offers.isTable()) offers.push(offer);
}

Value SiegeLordGiftMod::getTbCrossSiegeLordLimitCashGift(const Value& giftId) const {
    return findRecord(gifts().rows, {{"GiftId", giftId}});
}

std::int64_t SiegeLordGiftMod::getCrossSiegeLordLimitCashListLeftCount(const Value& affairId) const {
    return gifts().leftOf(gifts().get(affairId));
}

Value SiegeLordGiftMod::getCrossSiegeLordLimitGiftEndTime(const Value& created, const Value& minutes) {
    // The end itself no longer counts: created at 10:00:00 for 30 minutes, 1800 seconds, the gift
    // has an end at 10:29:59 and none at 10:30:00.
    const std::int64_t end = dateToSec(created) + minutes.integer() * 60;
    return dataMod().getNowTime() < end ? Value(secToDate(end)) : Value();
}

// Gives the end time, not a yes or no: a value means that the gift still runs, an empty one that
// it is over.
Value SiegeLordGiftMod::getCrossSiegeLordLimitGiftOverdueFlag(const Value& affairId) const {
    const Value offer = gifts().get(affairId);
    return getCrossSiegeLordLimitGiftEndTime(
        offer["CreateTime"], getTbCrossSiegeLordLimitCashGift(offer["GiftId"])["TimeLimit"]);
}

std::string SiegeLordGiftMod::popupKeyOf(const Value& runningGift) {
    return "cash_gift_" + runningGift["cashGiftCfg"]["ConditionId"].text() + "_" + runningGift["giftId"].text();
}

std::optional<int> SiegeLordGiftMod::getCrossSiegeLordShowCashPopup() const {
    const Value running = gifts().running();
    // Goes from the last position down to 1, so the latest in the list wins; an empty list gives
    // none.
    for (int position = running.size(); position > 0; position--)
        if (siegeLordMemoMod().getCrossSiegePopupLocalData(popupKeyOf(running[position]))) return position;
    return std::nullopt;
}

Value SiegeLordGiftMod::getCrossSiegeLordLimitCashPushTag() const {
    const Value allies = role()["AlliesId"], country = role()["CountryId"];
    return allies && country ? Value(allies.text() + "_" + country.text()) : Value();
}
