/*
 * Brings the entries of a reply into a keyed or a positional shape and books them for the player.
 * `takeLeft` accepts one entry or a list of them and gives each to `updateGoldAndItem`, which
 * sends gold to the role and the rest to `updateItemNum`.
 */
#include "modules/player/item/ItemMod.h"
#include "modules/player/item/resources.h"
#include "modules/player/role/RoleMod.h"

Value ItemMod::getItemInfoDict(const Value& entry) {
    // {2, 15, 3} becomes ItemType 2, ItemId 15, Count 3. An entry that has an `ItemType` is
    // returned unchanged.
    return entry["ItemType"] ? entry : Value{{"ItemType", entry[1]}, {"ItemId", entry[2]}, {"Count", entry[3]}};
}

Value ItemMod::getItemInfoList(const Value& entry) {
    return entry[1] ? entry : Value::list({entry["ItemType"], entry["ItemId"], entry["Count"]});
}

Value ItemMod::changeItemNumToDic(const Value& left) {
    // Only a table in first place marks a list. An empty table is therefore treated as a single
    // entry.
    if (!left[1].isTable()) return getItemInfoDict(left);
    Value entries = Value::table();
    for (Value entry : left.items()) entries.push(getItemInfoDict(entry));
    return entries;
}

void ItemMod::updateGoldAndItem(const Value& left, const Value& activityId) {
    // `GameGold` goes first: the other fields of such an entry are not looked at.
    if (const Value gold = left["GameGold"]) return roleMod().updateResource("Golds", gold);
    const Value item = getItemInfoDict(left);
    // A resource may come without an id, and 0 then takes its place. Other types without an id are
    // dropped below.
    const Value id = resourceOf(item["ItemType"]) && !item["ItemId"] ? Value(0) : item["ItemId"];
    if (item["ItemType"] && id)
        updateItemNum(item["ItemType"], id, item["Count"], false,
            {{"ActivityId", left["ActivityId"] ? left["ActivityId"] : activityId}});
}

void ItemMod::takeLeft(const Value& left, const Value& activityId) {
    const Value first = left[1];
    if (!first.isTable()) return updateGoldAndItem(left, activityId);
    for (Value entry : left.items()) updateGoldAndItem(entry, activityId);
}
