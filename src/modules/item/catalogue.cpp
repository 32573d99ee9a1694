/*
 * Looks up item rows in the configuration tables. Each call goes back to dataMod() and keeps
 * nothing, so there is no order of calls to observe. Most lookups match item type and id together
 * through rowOf; the rest use the columns that their own table is keyed by.
 */
#include "enum/ITEMTYPE.h"
#include "modules/data/DataMod.h"
#include "modules/item/ItemCatalogue.h"
#include "value/lists.h"

namespace {
Value rowOf(const char* table, const Value& itemType, const Value& itemId) {
    return findRecord(dataMod().getTcData(table), {{"ItemType", itemType}, {"ItemId", itemId}});
}
}

Value ItemCatalogue::getItemType(const Value& itemType) const {
    return findRecord(dataMod().getTcData("TcItemType"), {{"ItemType", itemType}});
}

Value ItemCatalogue::getTcItemSellCfg(const Value& itemType, const Value& itemId) const {
    return tableOr(rowOf("TcItemSellCfg", itemType, itemId));
}

bool ItemCatalogue::ifIsTreasure(const Value& itemType) const { return itemType == ITEMTYPE::TREASURE_ITEM; }

Value ItemCatalogue::switchExchangeItem(const Value& exchangeItemType, const Value& itemId) const {
    // Keyed by the voucher's own type and id, not by those of the item it is exchanged for.
    return findRecord(
        dataMod().getTcData("TcItemExchange"), {{"ExchangeItemType", exchangeItemType}, {"ExchangeItemId", itemId}});
}

Value ItemCatalogue::owlItemConvert(const Value& itemType, const Value& itemId) const {
    return rowOf("TcItemConvertRule", itemType, itemId);
}

Value ItemCatalogue::getItemChoosePackage(const Value& itemId) const {
    // The id alone is the key here, as the caller passes no type.
    return findRecord(dataMod().getTcData("TcItemChoosePackage"), {{"ItemId", itemId}});
}

Value ItemCatalogue::getTcComposeCfg(const Value& itemType, const Value& itemId) const {
    return rowOf("TcItemComposeCfg", itemType, itemId);
}

Value ItemCatalogue::getItemClothesCfg(const Value& itemId) const {
    return findRecord(dataMod().getTcData("TcItemClothes"), {{"ItemId", itemId}});
}
