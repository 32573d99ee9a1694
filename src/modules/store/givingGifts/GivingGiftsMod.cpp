/*
 * Keeps the offers of two families, each as configurations and player records, and derives two
 * working lists from them: offers to show and offers whose triggers are tested. A full update
 * rebuilds both lists. Between updates, single records go into the family's records, and opening
 * an offer also puts it into the shown list and sets an alarm for its start. Entries of the
 * working lists are merged copies, so the number of purchases is read from the records instead.
 */
#include "modules/store/givingGifts/GivingGiftsMod.h"

#include "enum/VERSION_UNLOCK_FREATURE.h"
#include "modules/quietRequest.h"
#include "modules/session/alarm/AlarmMod.h"
#include "modules/session/data/DataMod.h"
#include "modules/session/versionUnlock/VersionUnlockMod.h"
#include "modules/store/recharge/CashMod.h"
#include "tools/lists.h"
#include "tools/time.h"

namespace {
Value ofGift(const Value& list, const Value& giftId) { return findRecord(list, {{"GiftId", giftId}}); }

// A copy of the record, under the fields that the list has for the same gift.
Value overlaid(const Value& record, const Value& list) {
    // Both sides are copied before merging, so neither stored list is altered. Where both have a
    // field, the one from the list wins.
    const Value entry = tableOr(record.copy());
    entry.merge(tableOr(ofGift(list, record["GiftId"]).copy()));
    return entry;
}

// An offer is already over in the very second of its EndTime.
bool hasEnded(const Value& offer) { return dateToSec(offer["EndTime"]) <= dataMod().getNowTime(); }

void sortNewestFirst(const Value& offers) {
    sortBy(offers, [](const Value& offer) { return -dateToSec(offer["StartTime"]); });
}
}

GivingGiftsMod::GivingGiftsMod()
    : isSwitchedOn(versionUnlockMod().getVersionUnlockState(VERSION_UNLOCK_FREATURE::SHOP::GIVING_GIFT)) {}

void GivingGiftsMod::updateFullTbGiftsData(const Value& block) {
    // A block without this list leaves the whole earlier state as it was.
    if (!block["PushRoleList"]) return;
    const Offers& normal = kept->normal = {tableOr(block["PushGiftCfgList"]), tableOr(block["PushRoleList"])};
    const Offers& custom = kept->custom = {tableOr(block["CustomPushGiftCfgList"]), tableOr(block["CustomRoleList"])};
    login.showing = Value::table();
    // Custom configurations are laid over the entries of both families, so their fields win over
    // those of a normal configuration with the same id.
    const auto show = [&](const Value& entry) {
        putRecord(login.showing, "GiftId", overlaid(entry, custom.configurations));
    };
    for (const Value& record : normal.records.items())
        if (!hasEnded(record)) show(overlaid(record, normal.configurations));
    for (const Value& record : custom.records.items())
        if (!hasEnded(record)) show(record);
    sortNewestFirst(login.showing);
    login.triggers = Value::table();
    // Here the configuration is the base and the player's record lies on top, so mayTrigger can
    // find the count and times of an earlier run. Offers without a record are included too.
    for (const Value& offer : normal.configurations.items()) login.triggers.push(overlaid(offer, normal.records));
}

// An id that has no normal configuration counts as custom, even if it is unknown there as well.
const GivingGiftsMod::Offers& GivingGiftsMod::familyOf(const Value& giftId) const {
    return ofGift(kept->normal.configurations, giftId) ? kept->normal : kept->custom;
}

void GivingGiftsMod::addPushCustomGiftData(const Value& record) {
    putRecord(kept->custom.records, "GiftId", record);
    open(record);
}

// Merges into the stored record, so fields that the new one lacks are kept. Only when neither
// family has a record is a copy added, to the family that the configuration points to.
void GivingGiftsMod::rechargeUpdaterGiftData(const Value& record) {
    const Value id = record["GiftId"];
    const Value normal = ofGift(kept->normal.records, id), custom = ofGift(kept->custom.records, id);
    if (normal) normal.merge(record);
    if (custom) custom.merge(record);
    if (!normal && !custom) putRecord(familyOf(id).records, "GiftId", record.copy());
}

// The offer enters the shown list at once, even if it starts later; getCurShowingGiftsList holds
// it back until then. The alarm's name contains the id, so that different offers do not share one.
void GivingGiftsMod::open(const Value& record) {
    const Value id = record["GiftId"];
    putRecord(login.showing, "GiftId", overlaid(record, familyOf(id).configurations));
    const auto tell = [id] { eventManager().dispatchEvent("giving_gifts_open", id); };
    alarmMod().add("GivingGifts" + id.text(), dateToSec(record["StartTime"]),
        life.whileAlive([=, this] { performWithDelay(1, tell); }));
}

Value GivingGiftsMod::getCurShowingGiftsList() {
    constexpr int closed = 2;
    // What is dropped here leaves the stored list for good, while offers that have not begun stay
    // in it and are only kept out of the result.
    login.showing.removeIf([this](const Value& offer) {
        return hasEnded(offer) || offer["OpenStatus"] == closed || getLeaveBuyTime(offer["GiftId"]) <= 0;
    });
    const Value begun = filter(
        login.showing, [](const Value& offer) { return dateToSec(offer["StartTime"]) <= dataMod().getNowTime(); });
    sortNewestFirst(begun);
    return begun;
}

Value GivingGiftsMod::getShowingGiftsCloestEndingTime() {
    const Value offers = getCurShowingGiftsList();
    // Sorts the list made for this call. With ends at 300 and 200 the answer is the EndTime of the
    // second; it is none if nothing is showing.
    sortBy(offers, [](const Value& offer) { return dateToSec(offer["EndTime"]); });
    return offers[1]["EndTime"];
}

// With a LimitCount of 3 and a BuyCount of 1, 2 are left. Without a record nothing counts as
// bought; without a configuration the limit is 0, which makes getCurShowingGiftsList drop the
// offer.
std::int64_t GivingGiftsMod::getLeaveBuyTime(const Value& giftId) const {
    return getGiftInfo(giftId)["LimitCount"].integer() - ofGift(familyOf(giftId).records, giftId)["BuyCount"].integer();
}

Value GivingGiftsMod::getGiftInfo(const Value& giftId) const {
    return tableOr(ofGift(familyOf(giftId).configurations, giftId));
}

Value GivingGiftsMod::getGiftName(const Value& giftId) const {
    const Value row = findRecord(dataMod().getTcData("TcGiftBag"), {{"Id", giftId}});
    return row ? row["Name"].text() : row;
}

Value GivingGiftsMod::getGivingGiftRechargeInfo(const Value& price) const {
    return cashMod().getCashGiftRechargeInfo(price, productKind);
}

Value GivingGiftsMod::getComprehensive(const Value& nationalPower) {
    if (nationalPower) kept->nationalPower = nationalPower;
    return kept->nationalPower;
}

// False means that nothing was sent and that done will not be called.
bool GivingGiftsMod::requestEnterGift(Callback<> done) {
    if (dataMod().isAppleVerify()) return false;
    send(17711, {}, [=, this](const Value& reply) {
        updateFullTbGiftsData(reply);
        done();
    });
    return true;
}

void GivingGiftsMod::requestUnlockGift(const Value& giftId, Callback<> done) {
    if (dataMod().isAppleVerify()) return;
    // The player knows nothing of it, and the same offer may be asked for at every trigger.
    askQuietly(life, 17712, {{"GiftId", giftId}}, [=, this](const Value& reply) {
        const Value record = reply["PushGiftRole"];
        if (!reply || hasEnded(record)) return;
        // The record is stored before the offer opens, so that the purchases left are right once
        // done runs.
        rechargeUpdaterGiftData(record);
        open(record);
        done();
    });
}
