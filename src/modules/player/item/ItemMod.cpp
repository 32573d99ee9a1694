/*
 * Keeps the player's item records in the login data's own lists and answers lookups through a hash
 * index that shares those records, so a count changed through a lookup is changed in the list too.
 * Loading filters and indexes in one pass; later an append extends the index, while a removal
 * discards it and the next lookup rebuilds it. Resources and items of events branch off to their
 * own stores before the list is touched.
 */
#include "modules/player/item/ItemMod.h"

#include "enum/ITEMTYPE.h"
#include "modules/ministers/equip/EquipMod.h"
#include "modules/player/imageGuide/ImageGuideMod.h"
#include "modules/player/item/resources.h"
#include "modules/player/item/validity.h"
#include "modules/player/role/RoleMod.h"
#include "modules/session/data/DataMod.h"
#include "runtime/Switches.h"
#include "value/lists.h"

#include <stdexcept>
#include <unordered_map>
#include <unordered_set>

namespace {
// A list may have thousands of items, and red dots ask for as many at once. The first of a type and id counts.
class ItemIndex {
public:
    explicit ItemIndex(int expected) { items.reserve(std::size_t(expected)); }

    // try_emplace leaves an existing entry alone, which is what makes the first record win. A
    // record without a type or id stays in the list but cannot be looked up.
    void note(const Value& item) {
        const Value type = item["ItemType"], id = item["ItemId"];
        if (!type || !id) return;
        items.try_emplace({type.integer(), id.integer()}, item);
        types.insert(type.integer());
    }
    Value find(const Value& type, const Value& id) const {
        const auto found = type && id ? items.find({type.integer(), id.integer()}) : items.end();
        return found == items.end() ? Value() : found->second;
    }
    bool has(const Value& type) const { return types.contains(type.integer()); }

private:
    using Name = std::pair<std::int64_t, std::int64_t>;    // type, id
    // Type 2 with id 5 hashes to 2000011, and so does type 1 with id 1000008; the map still
    // compares the pairs, so such collisions cost only time.
    struct Hash {
        std::size_t operator()(const Name& name) const {
            return std::size_t(name.first) * 1000003 + std::size_t(name.second);
        }
    };
    std::unordered_map<Name, Value, Hash> items;
    std::unordered_set<std::int64_t> types;
};

// Does not check the handle, so callers make sure first that an index exists.
ItemIndex& indexOf(const Value& found) { return *found.as<ItemIndex>(); }
}

void ItemMod::init() {
    login = {};
    items = tableOr(dataMod().getRoleData("TbItem"));
    crossItems = tableOr(dataMod().getRoleData("CrossActivityItem"));
    // The index must exist before the filtering starts, because the predicate below also notes
    // each record that it keeps.
    found = Value::handle(ItemIndex(items.size()));
    items.removeIf([&](const Value& item) {
        if (item["Count"] == 0 || hasExpired(item)) return true;
        indexOf(found).note(item);
        return false;
    });
}

Value ItemMod::find(const Value& itemType, const Value& itemId) const {
    // Several removals in a row cost a single rebuild. Unlike init it filters nothing, so records
    // kept at count 0 are found again.
    if (!found) {
        found = Value::handle(ItemIndex(items.size()));
        for (Value item : items.items()) indexOf(found).note(item);
    }
    return indexOf(found).find(itemType, itemId);
}

void ItemMod::append(const Value& item) {
    items.push(item);
    if (found) indexOf(found).note(item);
}

void ItemMod::drop(const Value& item) {
    items.removeIf([&](const Value& one) { return one == item; });
    // Erasing just this entry would hide a second record of the same type and id, which now has to
    // become the first.
    found = {};
}

Value ItemMod::getItemInfo(const Value& itemType, const Value& itemId) const {
    // Gold has no record in the list. This one is made up for each call, so writing to it does not
    // change the balance.
    if (itemType == ITEMTYPE::GAME_GOLD)
        return {{"ItemType", itemType}, {"ItemId", 0}, {"Count", roleMod().getResource("Golds")}};
    return find(itemType, itemId);
}

std::int64_t ItemMod::getItemNum(const Value& itemType, const Value& itemId, const Value& activityId) const {
    if (const char* resource = resourceOf(itemType)) return roleMod().getResource(resource);
    const auto ofActivity = [&] {
        return getCrossItemActivityNum({{"ActivityId", activityId}, {"ItemType", itemType}, {"ItemId", itemId}});
    };
    switch (itemType.integer()) {
    case ITEMTYPE::ITEM_ACTIVITY:
    case ITEMTYPE::CROSS_REUSABLE_ACTIVITY_ITEM:
    case ITEMTYPE::SAKURA_GARDEN_ITEM:
    case ITEMTYPE::CROSS_PATROL_FEATURE: return ofActivity();
    case ITEMTYPE::MONOPOLY_IMAGE_ITEM:
        // With CharacterType 0 the image item is counted like an ordinary one, otherwise under its
        // activity.
        if (imageGuideMod().getImageGuideByItemId(itemId)["CharacterType"] == 0) break;
        return ofActivity();
    case ITEMTYPE::EQUIP:
        // Equipment is counted by the pieces that match a new one of this id. The configuration is
        // checked first, so an unknown id gives 0 and no piece is made.
        if (!equipMod().getTcEquipCfg(itemId)) return 0;
        return equipMod().getSameCondationEquip(equipMod().newPiece(itemId)).size();
    }
    return getItemInfo(itemType, itemId)["Count"].integer();
}

bool ItemMod::holds(const Value& cost, const Value& activityId) const {
    return getItemNum(cost[1], cost[2], activityId) >= cost[3].integer();
}

Value ItemMod::getItemListWithItemType(const Value& itemType) const {
    // The shortcut needs a standing index; without one the list is scanned, and no index is built
    // for it.
    if (found && !indexOf(found).has(itemType))
        return Value::table();    // as of most types, for which the entrances ask
    return filtered(items, {{"ItemType", itemType}});
}

void ItemMod::addItemNum(
    const Value& itemType, const Value& itemId, const Value& count, const Value& expireTime, const Value& isTimeLimit) {
    // A missing id stops the caller with an exception unless BUILDVER is set.
    if (!itemId && !switches().BUILDVER) {
        toast("道具保存出错, 没有ItemId, ItemType = " + itemType.text());
        throw std::logic_error("TbItem Error, ItemId is nil, ItemType = " + itemType.text());
    }
    if (itemType == ITEMTYPE::SEA_TRADE_HANG_COIN && itemId == 1)
        return;    // the trade feature counts that coin itself
    if (Value item = getItemInfo(itemType, itemId)) {
        item.add("Count", count);
        item.merge({{"ExpireTime", expireTime}, {"IsTimeLimit", isTimeLimit}});
        return;
    }
    append({{"ItemType", itemType}, {"ItemId", itemId}, {"Count", count},
        {"ExpireTime", expireTime ? expireTime : "2010-01-01 00:00:00"},
        {"IsTimeLimit", isTimeLimit ? isTimeLimit : 0}});
}

void ItemMod::reuduceItemNum(const Value& itemType, const Value& itemId, std::int64_t count, bool keep) {
    const Value item = find(itemType, itemId);
    // add returns the new total: 5 less 5 gives 0 and the record goes, 5 less 3 leaves 2. With
    // `keep` it stays whatever the result.
    if (item && item.add("Count", -count).integer() <= 0 && !keep) drop(item);
}

// `count` is the new total, not a gain. Resources go to RoleMod, items of events to the
// cross-activity records, and the rest to the item list.
void ItemMod::updateItemNum(const Value& itemType, const Value& itemId, const Value& count, bool keep, Value record) {
    if (count.isNone()) return;    // a reply that does not bring it leaves it as it is
    if (const char* resource = resourceOf(itemType)) return roleMod().updateResource(resource, count);
    Value validity;
    // Validity is taken over only if the reply brings both fields; otherwise an owned item keeps
    // what it has.
    if (record["IsTimeLimit"] && record["ExpireTime"])
        validity = {{"IsTimeLimit", record["IsTimeLimit"]}, {"ExpireTime", record["ExpireTime"]}};
    mergeInto(record, {{"ItemType", itemType}, {"ItemId", itemId}, {"Count", count}});
    switch (itemType.integer()) {
    case ITEMTYPE::ITEM_ACTIVITY:
    case ITEMTYPE::MONOPOLY_IMAGE_ITEM:
    case ITEMTYPE::SIEGE_LORD_ITEM:
    case ITEMTYPE::CROSS_REUSABLE_ACTIVITY_ITEM:
    case ITEMTYPE::SAKURA_GARDEN_ITEM:
    case ITEMTYPE::CROSS_PATROL_FEATURE: return updateCossItemActivity(record);
    }
    if (const Value owned = find(itemType, itemId)) {
        owned.set("Count", count);
        if (validity) owned.merge(validity);
        if (count == 0 && !keep) drop(owned);
    } else if (count.integer() > 0) {
        // Only a positive total creates a record, so a 0 for something not owned adds nothing,
        // even with `keep`.
        Value item = {{"ItemType", itemType}, {"ItemId", itemId}, {"Count", count}, {"IsTimeLimit", 0},
            {"ExpireTime", "2010-01-10 09:00:00"}};
        if (validity) item.merge(validity);
        append(item);
    }
}

// Records with count 0 go in any case. A type alone removes all of that type, a type with an id
// just that item, and an id without a type has no effect.
void ItemMod::deleteNullItem(const Value& itemType, const Value& itemId) {
    items.removeIf([&](const Value& item) {
        return item["Count"] == 0 ||
               (itemType && item["ItemType"] == itemType && (!itemId || item["ItemId"] == itemId));
    });
    found = {};
}

void ItemMod::addItemInfo(const Value& headFrame) {
    // For a frame already owned only the expiry moves; its count is not raised.
    if (const Value owned = find(headFrame["ItemType"], headFrame["ItemId"]))
        return owned.merge(picked(headFrame, {"ExpireTime"}));
    append(picked(headFrame, {"ItemType", "ItemId", "Count", "IsTimeLimit", "ExpireTime"}));
}
