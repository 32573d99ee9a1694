/*
 * Keeps the player's treasures, with what they add to the four attributes, and the unlock records
 * of items. Treasures live in the login state and unlock records in the role data. Both are
 * searched by id and changed in place, and a new record is added only if the search finds none.
 */
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/session/data/DataMod.h"
#include "value/lists.h"

namespace {
// The four attributes' gains from so many pieces of one treasure.
void addGains(const Value& gains, const Value& itemId, std::int64_t count) {
    // `AddType` names the entry of `gains` to raise. With an `AddValue` of 50, three pieces add
    // 150 to it. A treasure without a row adds nothing.
    if (const Value row = dataMod().getTcData("TcItemTreasure")[itemId])
        gains.add(row["AddType"], saturated(row["AddValue"].number() * double(count)));
}
}

Value ItemMod::getTreasureInfo(const Value& itemId) const { return findRecord(login.treasures, {{"ItemId", itemId}}); }

Value ItemMod::getAllTreasureAtt() const {
    const Value gains = Value::list({0, 0, 0, 0});
    for (Value treasure : login.treasures.items()) addGains(gains, treasure["ItemId"], 1);
    return gains;
}

void ItemMod::updateTreasureUseNum(const Value& itemId, const Value& useCount) {
    // A treasure the player doesn't have is passed over; no record is made for it here.
    if (Value treasure = getTreasureInfo(itemId)) treasure.set("UseCount", useCount);
}

void ItemMod::addTreasureNum(const Value& itemId, std::int64_t count) {
    if (Value treasure = getTreasureInfo(itemId)) treasure.add("Count", count);
    else login.treasures.push({{"ItemId", itemId}, {"Count", count}, {"UseCount", 0}});
    // The role gets the gains of the pieces just added, not of the whole stock, since earlier
    // pieces were counted when they came.
    const Value gains = Value::list({0, 0, 0, 0});
    addGains(gains, itemId, count);
    roleMod().addIndicators(gains);
}

std::int64_t ItemMod::getItemUnlockTime(const Value& itemType, const Value& itemId) const {
    // A missing type or id gives 0 without a search.
    if (!itemType || !itemId) return 0;
    return findRecord(
        dataMod().getRoleData("TbItemUnlockTimes"), {{"ItemType", itemType}, {"ItemId", itemId}})["UnlockTimes"]
        .integer();
}

void ItemMod::updateItemUnlockTime(const Value& record) {
    if (!record["ItemType"] || !record["ItemId"]) return;
    const Value unlocks = dataMod().getTbData()["RoleData"].make("TbItemUnlockTimes");
    // A known pair of type and id only has its `UnlockTimes` replaced, so this method never adds a
    // second record for it.
    if (Value known = findRecord(unlocks, {{"ItemType", record["ItemType"]}, {"ItemId", record["ItemId"]}}))
        known.set("UnlockTimes", record["UnlockTimes"]);
    else unlocks.push(record);
}
