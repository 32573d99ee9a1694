// When an offer is asked for. Whether it is open, the tests learn only with the next full update.
#include "configs/CfgManager.h"
#include "enum/GIVING_GIFTS_TRIGGER_LIMIT_TYPE.h"
#include "modules/session/data/DataMod.h"
#include "modules/store/givingGifts/GivingGiftsMod.h"
#include "tools/lists.h"
#include "tools/time.h"

namespace {
Value rules() { return cfgManager()["envset"]["GIVING_GIFTS"]; }

// An offer without a count passes at once. One with a count other than 0 is blocked until its
// EndTime; after that its limit type decides, by the count or by the StartTime. A Forever offer
// with a count of 1 is refused even when it has ended, and an unknown type is refused as well.
bool mayTrigger(const Value& offer) {
    namespace limit = GIVING_GIFTS_TRIGGER_LIMIT_TYPE;
    const Value times = offer["TriggerCount"], start = offer["StartTime"];
    if (!times) return true;
    if (times != 0 && dateToSec(offer["EndTime"]) > dataMod().getNowTime()) return false;
    switch (offer["TriggerLimitType"].integer()) {
    case limit::Forever: return times == 0;
    case limit::Daily: return checkTimeYesterday(start);
    case limit::Weekly: return checkTimeWeek(start);
    case limit::Monthly: return checkTimeMonth(start);
    default: return false;
    }
}

// What the value counts for this offer: itself, or the sum of all so far.
double counted(const Value& offer, const Value& value) {
    if (!rules()["ACCUMULATIVE_TASKS"][offer["GiftTriggerType"]]) return value.number();
    // The sum is kept in the offer itself, an entry of login.triggers, so it lasts from call to
    // call until that list is rebuilt. With a Count of 3, a value of 2 gives 5.
    return offer.add("Count", value.number()).number();
}
}

Value GivingGiftsMod::offersToTest(const Value& triggerType) const {
    // The offers in the result must be the stored ones and not copies, as counted keeps its sums
    // in them.
    return filter(login.triggers, [&](const Value& offer) {
        return isSwitchedOn && isSameId(offer["GiftTriggerType"], triggerType) && mayTrigger(offer);
    });
}

void GivingGiftsMod::testValues(const Value& offer, const Value& values) {
    const Value thresholds = offer["TriggerValueList"];
    const bool beginsWithId = bool(rules()["ACTION_TRIGGER_SPECIAL"][offer["GiftTriggerType"]]);
    for (int at = 1; at <= thresholds.length(); at++) {
        // A missing value is skipped, so a call without any values asks for the offer at once.
        if (!values[at]) continue;
        // For the kinds marked in the rules the first value is an id and has to be equal, not just
        // as large. Thresholds of 12 and 5 then accept the values 12 and 7 but refuse 13 and 7.
        if (at == 1 && beginsWithId && !isSameId(values[at], thresholds[at])) return;
        if (values[at].number() < thresholds[at].number()) return;
    }
    requestUnlockGift(offer["GiftId"]);
}

void GivingGiftsMod::checkDataCondition(int action, const Value& reply) {
    for (const Value& type : rules()["ACTION_ID_CFG"][action].items())
        for (const Value& offer : offersToTest(type).items()) {
            // The values follow the order of the configured fields, which has to be that of the
            // thresholds. They are built anew for each offer because a sum belongs to one offer
            // alone.
            const Value values = Value::table();
            for (const Value& field : rules()["DATA_KEY_CFG"][type].items()) values.push(counted(offer, reply[field]));
            testValues(offer, values);
        }
}

void GivingGiftsMod::checkPlayerActionCondition(int triggerType, const Value& values) {
    for (const Value& offer : offersToTest(triggerType).items()) testValues(offer, values);
}

void GivingGiftsMod::detectionPlayerAction(int triggerType, const Value& value) {
    // Offers that offersToTest leaves out do not add the value to their sum.
    for (const Value& offer : offersToTest(triggerType).items())
        testValues(offer, Value::list({counted(offer, value)}));
}

Value GivingGiftsMod::getGiftTriggerValueCountList(int triggerType) const {
    const Value lists = Value::table();
    // Takes all offers of the kind, also those that may not trigger now. One without thresholds
    // adds an empty list, so there is one entry for each offer.
    for (const Value& offer : filtered(login.triggers, {{"GiftTriggerType", triggerType}}).items())
        lists.push(tableOr(offer["TriggerValueList"]));
    return lists;
}

void GivingGiftsMod::checkNamedThings(int triggerType, const std::function<Value(const Value& id)>& valueOf) {
    // The first threshold names the thing to look up. It is passed back as the first value so that
    // testValues can compare it as an id, while the value found is held against the second
    // threshold.
    for (const Value& thresholds : getGiftTriggerValueCountList(triggerType).items())
        if (const Value value = valueOf(thresholds[1]))
            checkPlayerActionCondition(triggerType, Value::list({thresholds[1], value}));
}

double GivingGiftsMod::getTotalCount(Family family, int triggerType, double amount) {
    const Offers& offers = family == Family::normal ? kept->normal : kept->custom;
    // Adds to the player's stored record, not to the sum that counted keeps in login.triggers.
    // With a Count of 4, an amount of 3 gives 7; without a record the amount itself comes back and
    // nothing is stored.
    const Value record = findRecord(offers.records, {{"GiftTriggerType", triggerType}});
    return record ? record.add("Count", amount).number() : amount;
}
