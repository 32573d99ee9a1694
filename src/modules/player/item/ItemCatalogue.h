// What an item is: its configuration, its texts, what it is good for. Everything is answered from the tables.
#pragma once
#include "value/value.h"

#include <string>
#include <utility>

class ItemCatalogue {
public:
    // The configuration of an item is a copy of its row; without an id it is the type's table.
    Value getItemType(const Value& itemType) const;
    Value getItemCfg(const Value& itemType, const Value& itemId = {}) const;
    std::string getItemName(const Value& itemType, const Value& itemId) const;
    std::string getItemEffectDesc(const Value& itemType, const Value& itemId) const;
    std::string getItemFromDesc(const Value& itemType, const Value& itemId) const;
    std::string getItemNumDescStr(const Value& award, const std::string& separator = "x") const;
    bool ifItemCanUse(const Value& itemType, const Value& itemId) const;
    Value getTcItemSellCfg(const Value& itemType, const Value& itemId) const;
    Value getTreasureAllCfgs() const;    // by item id
    Value getSpecBgId(const Value& condition) const;

    // Kinds
    bool ifIsTreasure(const Value& itemType) const;
    bool ifIsConcubinePackage(const Value& itemType, const Value& itemId) const;
    bool ifEmperorMinisterRecruit(const Value& itemType, const Value& itemId) const;
    bool packageItemEffect(const Value& items) const;    // one of them is a voucher for something the player lacks

    // What an item can be turned into
    Value switchExchangeItem(const Value& exchangeItemType, const Value& itemId) const;    // the voucher's row
    Value owlItemConvert(const Value& itemType, const Value& itemId) const;
    Value getItemChoosePackage(const Value& itemId) const;

    static constexpr int qualityTab = 1, costumeTab = 4;    // ShowTabId
    // Composing: rows {ItemType, ItemId, NeedList}. A quality row is found by the first thing that it needs.
    Value getQualityComposeList() const;
    Value getQualityItem(const Value& itemType, const Value& itemId) const;
    Value getTcComposeCfg(const Value& itemType, const Value& itemId) const;
    bool getShowQualityComposeItemBtn(const Value& itemType, const Value& itemId) const;
    bool ifComposeMaterial(const Value& itemType, const Value& itemId) const;
    bool ifCanCompose(const Value& row, bool showGoldBox = true) const;
    bool ifHaveCanCompose() const;
    Value getPeerageComposeList(bool composing) const;    // else those to resolve
    Value getPeerageCfg() const;
    Value getPeerageCfg(const Value& itemId) const;

    // Clothes and costumes. Without a sex it is the player's.
    bool checkHasClothes(const Value& clothesId) const;
    Value getItemClothesCfg(const Value& itemId) const;
    Value getClothesCfgWithActivityType(const Value& activityType, const Value& sex = {}) const;
    Value getClothesCfgWithSex(const Value& sex = {}) const;    // what the wardrobe shows, in its order
    std::pair<Value, Value> getCostumeSex(const Value& itemType, const Value& itemId) const;    // for one sex, which

    // The player's items that serve a panel: the records of the store itself
    Value getStrengthenMinisterItemList() const;
    Value getConcubineIntimateItemList() const;
    Value getTalentPowerMinisterUpItemList() const;

    // Collection boxes. The player's own are in the login record, those of others in the block that came with them.
    struct BoxContents {
        Value awards, optionNum;    // how many of the awards are chosen, where there is a choice
    };
    static bool isCollectionBox(const Value& itemType);
    Value getCollectionBoxItemCfg(const Value& itemType, const Value& itemId) const;
    Value getCollectionBoxItemShowItemCfg(const Value& itemType, const Value& itemId, const Value& boxes) const;
    BoxContents getCollectionBoxItem(const Value& box) const;
    std::string getCollectionBoxItemDescValue(const Value& itemType, const Value& itemId) const;
    Value getCollectionBoxItemLv(const Value& imageId) const;
};
