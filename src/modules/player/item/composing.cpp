/*
 * Answers questions about recipes: which exist, which use a given material, and whether the player
 * can pay for one. A recipe row names its product in ItemType and ItemId and its costs in
 * NeedList, where a cost starts with type and id by position. Checking a recipe spends nothing.
 * The last methods list the peerages that can be composed or taken apart and look up their
 * configuration.
 */
#include "enum/ITEMTYPE.h"
#include "modules/player/item/ItemMod.h"
#include "modules/session/data/DataMod.h"
#include "ui/GameUi.h"
#include "value/lists.h"

namespace {
constexpr int shownPeerage = 1;

bool isNeed(const Value& need, const Value& itemType, const Value& itemId) {
    return isSameId(need[1], itemType) && isSameId(need[2], itemId);
}
}

Value ItemCatalogue::getQualityComposeList() const {
    Value rows = Value::table();
    for (Value row : dataMod().getTcData("TcItemComposeCfg").items())
        if (row["ShowTabId"] == qualityTab || row["ShowTabId"] == costumeTab) rows.push(row);
    return rows;
}

// Goes from material to product and looks at the first cost alone, on the two tabs above;
// ifComposeMaterial checks the whole NeedList on all tabs.
Value ItemCatalogue::getQualityItem(const Value& itemType, const Value& itemId) const {
    for (Value row : getQualityComposeList().items())
        if (isNeed(row["NeedList"][1], itemType, itemId)) return row;
    return {};
}

Value ItemCatalogue::getTcComposeCfg(const Value& itemType, const Value& itemId) const {
    return findRecord(dataMod().getTcData("TcItemComposeCfg"), {{"ItemType", itemType}, {"ItemId", itemId}});
}

bool ItemCatalogue::getShowQualityComposeItemBtn(const Value& itemType, const Value& itemId) const {
    if (itemType != ITEMTYPE::CHARACTER_DEBRIS) return true;
    const Value row = getQualityItem(itemType, itemId);
    return row && itemMod().getItemNum(row["ItemType"], row["ItemId"]) <= 0;    // a character is composed once
}

bool ItemCatalogue::ifComposeMaterial(const Value& itemType, const Value& itemId) const {
    for (Value row : dataMod().getTcData("TcItemComposeCfg").items())
        for (Value need : row["NeedList"].items())
            if (isNeed(need, itemType, itemId)) return true;
    return false;
}

bool ItemCatalogue::ifCanCompose(const Value& row, bool showGoldBox) const {
    for (Value need : row["NeedList"].items()) {
        if (itemMod().holds(need)) continue;
        // The gold box opens if gold is the first cost that is lacking. If an item listed earlier
        // is lacking too, the loop has already left without it.
        if (need[1] == ITEMTYPE::GAME_GOLD && showGoldBox) gameUi().gameGoldNotEnoughBox();
        return false;
    }
    return true;
}

bool ItemCatalogue::ifHaveCanCompose() const {
    // Passing false keeps a mere check from opening the gold box.
    for (Value row : getQualityComposeList().items())
        if (ifCanCompose(row, false)) return true;
    return false;
}

Value ItemCatalogue::getPeerageComposeList(bool composing) const {
    Value peerages = Value::table();
    for (Value item : itemMod().getItemListWithItemType(ITEMTYPE::PEERAGE_ITEM).items()) {
        const Value cfg = getItemCfg(item["ItemType"], item["ItemId"]);
        // A peerage with a ComposeAward but no DecomposeAward is listed when composing is true and
        // left out when it is false.
        if (cfg[composing ? "ComposeAward" : "DecomposeAward"].size() == 0) continue;
        cfg.set("ItemType", ITEMTYPE::PEERAGE_ITEM);
        peerages.push(cfg);
    }
    sortBy(peerages, [](const Value& peerage) { return peerage["ItemId"].integer(); });
    return peerages;
}

Value ItemCatalogue::getPeerageCfg() const {
    return filtered(dataMod().getTcData("TcItemPeerage"), {{"Type", shownPeerage}});
}

Value ItemCatalogue::getPeerageCfg(const Value& itemId) const {
    return findRecord(getPeerageCfg(), {{"ItemId", itemId}});
}
