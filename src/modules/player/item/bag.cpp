/*
 * Decides which owned items the bag shows, on which tab and in what order, and lists the vouchers
 * that can be exchanged for palace furniture. getSortTbItem filters with isInBag, takes tab and
 * order from bagRow and sorts by a composite key. Those vouchers are kept out of the bag by
 * isInBag and come out through getAllGearExchangeList instead. An item that TcItem does not list
 * gets a row made up on first sight, kept in unlistedRows so that its place does not jump between
 * calls.
 */
#include "enum/ITEMTYPE.h"
#include "modules/player/item/ItemMod.h"
#include "modules/session/data/DataMod.h"
#include "runtime/Switches.h"
#include "value/inOrder.h"
#include "value/lists.h"

#include <algorithm>
#include <array>
#include <limits>
#include <stdexcept>

namespace {
constexpr int allTabs = 0, firstTab = 1, lastTab = 8;
constexpr int notAProperty = 8;    // an item type

constexpr int hiddenTypes[] = {ITEMTYPE::PEERAGE_ITEM, ITEMTYPE::CLOTHES, ITEMTYPE::HEAD_ITEM,
    ITEMTYPE::REUSABLE_ACTIVITY_ITEM, ITEMTYPE::HAREM_ITEM, ITEMTYPE::CATE_MATERIAL_ITEM, ITEMTYPE::HEAD_FRAME,
    ITEMTYPE::ITEM_AMBIENCE, ITEMTYPE::ITEM_INTERACTION, ITEMTYPE::ITEM_EMOTICONS, ITEMTYPE::ITEM_ACTIVITY,
    ITEMTYPE::SEASON_LOTTERY, ITEMTYPE::BACKGROUND, ITEMTYPE::BUBBLE_ITEM, ITEMTYPE::EQUIP, ITEMTYPE::EQUIP_CHIP,
    ITEMTYPE::ADD_EQUIP_LV_1, ITEMTYPE::ADD_EQUIP_LV_2, ITEMTYPE::CROSS_FIGHT_COIN_TYTE, ITEMTYPE::CLOTHES_COLOR,
    ITEMTYPE::MONOPOLY_IMAGE_ITEM, ITEMTYPE::FRIENDLY_SHOP_GIFT, ITEMTYPE::PALACE_FURNITURE,
    ITEMTYPE::CROSS_PATROL_FEATURE};
// Keys as keyOf builds them, type before id: "3_78" is item 78 of type 3.
constexpr std::string_view hiddenItems[] = {"1_17", "3_78", "3_83", "3_84", "3_96", "3_107", "3_108", "3_116", "3_150",
    "3_151", "3_152", "6_212", "6_213", "6_214", "323_0", "45_4", "45_5", "45_6", "37_10"};
constexpr std::string_view marriageItems[] = {"3_23", "3_109"};

std::string keyOf(const Value& item) { return item["ItemType"].text() + "_" + item["ItemId"].text(); }

// The largest order is that of TcItem, which has thousands of rows, or the last one that was given.
class NextOrder {
public:
    std::int64_t after(const Value& rows) {
        // The rows are scanned again only when the table differs from the one seen last. The last
        // number given survives that: with a largest order of 500 the answers run 501, 502, and a
        // new table whose largest is 400 goes on at 503.
        if (rows != known) {
            known = rows;
            largest = 0;
            for (const Value& row : rows.items()) largest = std::max(largest, row["OrderId"].integer());
        }
        return given = std::max(largest, given) + 1;
    }

private:
    Value known;
    std::int64_t largest = 0, given = 0;
};
}

Value ItemMod::bagRow(const Value& item) {
    const std::string key = "_" + keyOf(item);
    const Value known = dataMod().getTcData("TcItem");
    if (Value row = known[key]) return row;
    if (Value row = unlistedRows[key]) return row;
    unlistedRows.set(key, {{"ShowTabId", firstTab}, {"OrderId", module<NextOrder>().after(known)}});
    return unlistedRows[key];
}

bool ItemMod::isInBag(const Value& item) const {
    // Without BUILDVER a missing ItemId throws; with it the item is just left out.
    if (!item["ItemId"] && !switches().BUILDVER)
        throw std::logic_error("TbItem Error, ItemId is nil, itemInfo = " + item.json());
    if (!item["ItemType"] || !item["ItemId"]) return false;
    const std::string key = keyOf(item);
    return !std::ranges::count(hiddenTypes, item["ItemType"].integer()) && !std::ranges::count(hiddenItems, key) &&
           (switches().i18n["SHOW_MARRY_ITEM"] || !std::ranges::count(marriageItems, key)) &&
           !getItemGearExchange(item["ItemType"], item["ItemId"], item["Count"]);
}

// In each tab the boxes come first.
Value ItemMod::getSortTbItem(int tabId) {
    using Place = std::array<std::int64_t, 4>;
    // Places compare from left to right: tab, order, box kind, id. The -1 puts a box at {2, -1, 1,
    // 40} ahead of an ordinary item at {2, 12, 0, 0}.
    std::vector<std::pair<Place, Value>> shown;
    for (const Value& item : items.items()) {
        if (!isInBag(item)) continue;
        const Value type = item["ItemType"], id = item["ItemId"], row = bagRow(item);
        const std::int64_t tab = row["ShowTabId"].integer();
        // Tab 0 takes what lies on tabs 1 to 8; a row with another ShowTabId appears only when
        // that very number is asked for.
        if (tabId == allTabs ? tab < firstTab || tab > lastTab : tab != tabId) continue;
        if (!isCollectionBox(type)) shown.emplace_back(Place{tab, row["OrderId"].integer()}, item);
        else shown.emplace_back(Place{tab, -1, getCollectionBoxItemSort(type, id).integer(), id.integer()}, item);
    }
    return inOrder(std::move(shown));
}

Value ItemMod::getSortedProps() const {
    Value props = Value::table();
    for (Value item : items.items())
        if (item["ItemType"] != notAProperty) props.push(item);
    for (Value treasure : login.treasures.items()) {
        treasure.set("ItemType", ITEMTYPE::TREASURE_ITEM);
        props.push(treasure);
    }
    const Value rows = dataMod().getTcData("TcItem");
    // An item without a row in TcItem takes the largest 64-bit number and so goes to the end; no
    // row is made up for it as in bagRow.
    return inOrder(props, [&](const Value& item) {
        return rows["_" + keyOf(item)]["OrderId"].integer(std::numeric_limits<std::int64_t>::max());
    });
}

Value ItemMod::getItemGearExchange(const Value& itemType, const Value& itemId, const Value& count) const {
    if (itemType != ITEMTYPE::VOUCHER_FRAME) return {};
    // Copied because ItemType and Count are merged in below, which must not land in the shared
    // configuration.
    const Value voucher = getItemCfg(itemType, itemId).copy();
    if (voucher["ExchangeItemType"] != ITEMTYPE::PALACE_FURNITURE) return {};
    voucher.merge({{"ItemType", itemType}, {"Count", count}});
    return voucher;
}

Value ItemMod::getAllGearExchangeList() const {
    Value vouchers = Value::table();
    for (Value item : items.items())
        if (Value voucher = getItemGearExchange(item["ItemType"], item["ItemId"], item["Count"]))
            vouchers.push(voucher);
    sortBy(vouchers, [](const Value& voucher) { return voucher["ItemId"].integer(); });
    return vouchers;
}

Value ItemMod::getCollectionBoxItemSort(const Value& itemType, const Value& itemId) const {
    return getCollectionBoxItemCfg(itemType, itemId)["showItemType"];
}
