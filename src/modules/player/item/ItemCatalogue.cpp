/*
 * Looks up what the game's tables say of an item, given its type and id. The type's row in
 * TcItemType names the table and the key column where the item is found, and names, descriptions
 * and some of the tests build on that lookup. Collection boxes take another way: their
 * configuration is put together from several calls to the item module.
 */
#include "configs/CfgManager.h"
#include "enum/ITEMTYPE.h"
#include "enum/ITEM_TAG.h"
#include "modules/ministers/equip/EquipMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/session/data/DataMod.h"
#include "value/lists.h"

namespace {
constexpr int firstPrincessPackage = 306, lastPrincessPackage = 309;    // AddType

Value rowOf(const char* table, const Value& itemType, const Value& itemId) {
    return findRecord(dataMod().getTcData(table), {{"ItemType", itemType}, {"ItemId", itemId}});
}

// Some kinds of items are described all alike.
Value textsOfType(const Value& itemType) {
    if (itemType == ITEMTYPE::EQUIP) return cfgManager().contents("ITEM")["SPEC_ITEM_COME_FORM_DESC"][itemType];
    if (itemType == ITEMTYPE::CROSS_PATROL_FEATURE) return cfgManager().contents("CROSS_PATROL")["ITEM_TEXT"];
    return {};
}

// Gives a box the description fields that other items have, so that callers of getItemCfg read
// EffectDesc and FromDesc the same way for both.
Value boxCfg(const Value& itemType, const Value& itemId) {
    const Value box = itemMod().getCollectionBoxItemCfg(itemType, itemId);
    box.merge({{"EffectDesc", itemMod().getCollectionBoxItemDescValue(itemType, itemId)},
        {"FromDesc", cfgManager().contents("ITEM")["COLLECTION_BOX_FROM"]},
        {"OptionsList", itemMod().getCollectionBoxItem(box).awards},
        {"ItemLv", itemMod().getCollectionBoxItemLv(box["ItemId"])}});
    return box;
}
}

Value ItemCatalogue::getItemType(const Value& itemType) const {
    return findRecord(dataMod().getTcData("TcItemType"), {{"ItemType", itemType}});
}

// What comes back depends on the input: the whole table without an item id, the type's own row for
// an unknown id or a type that names no table, and otherwise the item's row. The result is empty
// if no row of the type leads to a table that is there.
Value ItemCatalogue::getItemCfg(const Value& itemType, const Value& itemId) const {
    if (isCollectionBox(itemType)) return boxCfg(itemType, itemId);
    for (Value type : filtered(dataMod().getTcData("TcItemType"), {{"ItemType", itemType}}).items()) {
        const std::string table = type["CfgTable"].text();
        if (table.empty()) return type;
        const Value rows = dataMod().getTcData(table);
        // Several rows may share an item type, and one whose table is not there gives way to the
        // next.
        if (!rows) continue;
        if (!itemId) return rows;
        // KeyName tells the column to search: if it says ItemId, the row whose ItemId equals the
        // id is taken. The copy keeps the texts merged below out of the table's own row.
        const Value row = findRecord(rows, {{type["KeyName"], itemId}}).copy();
        if (!row) return type;
        if (const Value texts = textsOfType(itemType)) row.merge({{"EffectDesc", texts[1]}, {"FromDesc", texts[2]}});
        return row;
    }
    return {};
}

std::string ItemCatalogue::getItemName(const Value& itemType, const Value& itemId) const {
    if (itemType == ITEMTYPE::EQUIP) return equipMod().getEquipName(itemId);
    // The configuration of a box tells the names of what it holds, another box perhaps.
    const Value cfg =
        isCollectionBox(itemType) ? getCollectionBoxItemCfg(itemType, itemId) : getItemCfg(itemType, itemId);
    // The configurations come from different tables, so three name fields are tried in this order
    // and the first filled one wins.
    for (const char* field : {"Name", "TypeName", "GiftName"})
        if (const Value name = cfg[field]) return name.text();
    return {};
}

std::string ItemCatalogue::getItemEffectDesc(const Value& itemType, const Value& itemId) const {
    return getItemCfg(itemType, itemId)["EffectDesc"].text();
}

std::string ItemCatalogue::getItemFromDesc(const Value& itemType, const Value& itemId) const {
    return getItemCfg(itemType, itemId)["FromDesc"].text();
}

std::string ItemCatalogue::getItemNumDescStr(const Value& award, const std::string& separator) const {
    const Value item = ItemMod::getItemInfoDict(award);
    // An award without a count gives an empty text. Otherwise the name Jade, the separator x and a
    // count of 5 give "Jade x5".
    if (!item["Count"]) return {};
    return getItemName(item["ItemType"], item["ItemId"]) + " " + separator + item["Count"].text();
}

bool ItemCatalogue::ifItemCanUse(const Value& itemType, const Value& itemId) const {
    // The id is tested first because getItemCfg answers a missing one with the whole table.
    if (itemType == ITEMTYPE::SPECIAL_ITEM) return itemId && getItemCfg(itemType, itemId)["CanUse"] == 1;
    // The key joins both numbers: type 5 and item 12 are found under _5_12. Such an item is usable
    // unless its type says 0 or its tag is NOT_SHOW, whereas a special item needs a 1.
    const Value row = dataMod().getTcData("TcItem")["_" + itemType.text() + "_" + itemId.text()];
    return getItemType(itemType)["CanUse"] != 0 && row["TypeTags"] != ITEM_TAG::NOT_SHOW;
}

// Gives an empty table when there is no row, unlike owlItemConvert, whose answer the caller has to
// test.
Value ItemCatalogue::getTcItemSellCfg(const Value& itemType, const Value& itemId) const {
    return tableOr(rowOf("TcItemSellCfg", itemType, itemId));
}

Value ItemCatalogue::getTreasureAllCfgs() const { return dataMod().getTcData("TcItemTreasure"); }

// The condition is compared with the second element of each entry in a background's list, and the
// first background with a match is taken.
Value ItemCatalogue::getSpecBgId(const Value& condition) const {
    for (Value background : dataMod().getTcData("TcItemBackground").items())
        if (findRecord(background["ConditionType"], {{2, condition}})) return background["Id"];
    return {};
}

bool ItemCatalogue::ifIsTreasure(const Value& itemType) const { return itemType == ITEMTYPE::TREASURE_ITEM; }

bool ItemCatalogue::ifIsConcubinePackage(const Value& itemType, const Value& itemId) const {
    if (itemType != ITEMTYPE::PRINCESS_ITEM) return false;
    const std::int64_t addType = getItemCfg(itemType, itemId)["AddType"].integer();
    // Both ends belong to the range: 306 and 309 count, 310 does not.
    return addType >= firstPrincessPackage && addType <= lastPrincessPackage;
}

bool ItemCatalogue::ifEmperorMinisterRecruit(const Value& itemType, const Value& itemId) const {
    return itemType == ITEMTYPE::SPECIAL_ITEM && containsId(cfgManager()["envset"]["TRECRUIT_ITEM_ID"], itemId);
}

// Tells whether the items include a voucher whose exchange item the player has none of, while
// owning at most one of the voucher itself. With no exchange item in hand, one voucher gives true
// and two give false.
bool ItemCatalogue::packageItemEffect(const Value& items) const {
    for (Value item : filtered(items, {{"ItemType", ITEMTYPE::VOUCHER_FRAME}}).items()) {
        const Value voucher = getItemCfg(item["ItemType"], item["ItemId"]);
        if (itemMod().getItemNum(voucher["ExchangeItemType"], voucher["ExchangeItemId"]) <= 0 &&
            itemMod().getItemNum(item["ItemType"], item["ItemId"]) <= 1)
            return true;
    }
    return false;
}

// Searches by the exchange side of a rule. Type and id must both match, or the answer is empty.
Value ItemCatalogue::switchExchangeItem(const Value& exchangeItemType, const Value& itemId) const {
    return findRecord(
        dataMod().getTcData("TcItemExchange"), {{"ExchangeItemType", exchangeItemType}, {"ExchangeItemId", itemId}});
}

Value ItemCatalogue::owlItemConvert(const Value& itemType, const Value& itemId) const {
    return rowOf("TcItemConvertRule", itemType, itemId);
}

Value ItemCatalogue::getItemChoosePackage(const Value& itemId) const {
    return findRecord(dataMod().getTcData("TcItemChoosePackage"), {{"ItemId", itemId}});
}
