/*
 * Keeps the items that belong to one event in crossItems. A record is known by ActivityId,
 * ItemType and ItemId together, so the same item in two events has two counts, and a key without
 * ActivityId finds and stores nothing.
 */
#include "modules/player/item/ItemMod.h"
#include "value/lists.h"

Value ItemMod::getCrossItemActivity(const Value& key) const {
    if (!key["ActivityId"]) return {};
    return findRecord(
        crossItems, {{"ActivityId", key["ActivityId"]}, {"ItemType", key["ItemType"]}, {"ItemId", key["ItemId"]}});
}

std::int64_t ItemMod::getCrossItemActivityNum(const Value& key) const {
    return getCrossItemActivity(key)["Count"].integer();
}

Value ItemMod::getCrossItemActivityWithType(const Value& activityId, const Value& itemType) const {
    return activityId ? filtered(crossItems, {{"ActivityId", activityId}, {"ItemType", itemType}}) : Value();
}

// Sets the count, where addCrossItemActivity adds to it: with 5 owned, a record of 3 leaves 3 here
// and 8 there. An unknown item with count 0 makes no record.
void ItemMod::updateCossItemActivity(const Value& record) {
    if (Value owned = getCrossItemActivity(record)) owned.merge(picked(record, {"Count"}));
    else if (record["Count"].integer() > 0) addCrossItemActivity(record);
}

void ItemMod::addCrossItemActivity(const Value& record) {
    if (!record["ActivityId"]) return;
    if (Value owned = getCrossItemActivity(record)) {
        owned.add("Count", record["Count"]);
        return;
    }
    crossItems.push({{"Count", record["Count"]}, {"ActivityId", record["ActivityId"]}, {"ItemType", record["ItemType"]},
        {"ItemId", record["ItemId"]}});
}
