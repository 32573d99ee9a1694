// What an item is: its configuration, its texts, what it is good for. Everything is answered from the tables.
#pragma once
#include "modules/unbuilt.h"
#include "value/value.h"

#include <string>

class ItemCatalogue {
public:
    // Configuration and texts. The configuration is a copy of the item's row; without an id it is the type's table.
    Value getItemType(const Value& itemType) const;
    Value getItemCfg(const Value& /*itemType*/, const Value& /*itemId*/ = {}) const { return unbuilt(); }
    std::string getItemName(const Value& /*itemType*/, const Value& /*itemId*/) const { return unbuilt(); }
    std::string getItemEffectDesc(const Value& /*itemType*/, const Value& /*itemId*/) const { return unbuilt(); }
    std::string getItemFromDesc(const Value& /*itemType*/, const Value& /*itemId*/) const { return unbuilt(); }
    std::string getItemNumDescStr(const Value& /*award*/, const std::string& /*separator*/ = "x") const {
        return unbuilt();
    }
    bool ifItemCanUse(const Value& /*itemType*/, const Value& /*itemId*/) const { return unbuilt(); }
    Value getTcItemSellCfg(const Value& itemType, const Value& itemId) const;
    Value getSpecBgId(const Value& /*condition*/) const { return unbuilt(); }

    // Kinds
    bool ifIsTreasure(const Value& itemType) const;
    bool ifIsConcubinePackage(const Value& /*itemType*/, const Value& /*itemId*/) const { return unbuilt(); }
    bool ifEmperorMinisterRecruit(const Value& /*itemType*/, const Value& /*itemId*/) const { return unbuilt(); }
    bool packageItemEffect(const Value& /*items*/) const { return unbuilt(); }

    // What an item can be turned into
    Value switchExchangeItem(const Value& exchangeItemType, const Value& itemId) const;    // the voucher's row
    Value owlItemConvert(const Value& itemType, const Value& itemId) const;
    Value getItemChoosePackage(const Value& itemId) const;

    // Composing
    Value getQualityComposeList() const { return unbuilt(); }
    Value getQualityItem(const Value& /*itemType*/, const Value& /*itemId*/) const { return unbuilt(); }
    Value getTcComposeCfg(const Value& itemType, const Value& itemId) const;
    bool getShowQualityComposeItemBtn(const Value& /*itemType*/, const Value& /*itemId*/) const { return unbuilt(); }
    bool ifComposeMaterial(const Value& /*itemType*/, const Value& /*itemId*/) const { return unbuilt(); }
    bool ifCanCompose(const Value& /*row*/, bool /*showGoldBox*/ = true) const { return unbuilt(); }
    bool ifHaveCanCompose() const { return unbuilt(); }
    Value getPeerageComposeList(bool /*composing*/) const { return unbuilt(); }
    Value getPeerageCfg() const { return unbuilt(); }
    Value getPeerageCfg(const Value& /*itemId*/) const { return unbuilt(); }

    // Clothes and costumes. Without a sex it is the player's.
    bool checkHasClothes(const Value& /*clothesId*/) const { return unbuilt(); }
    Value getItemClothesCfg(const Value& itemId) const;
    Value getClothesCfgWithActivityType(const Value& /*activityType*/, const Value& /*sex*/ = {}) const {
        return unbuilt();
    }
    Value getClothesCfgWithSex(const Value& /*sex*/ = {}) const { return unbuilt(); }

    // The player's items that serve a panel: the records of the store itself
    Value getStrengthenMinisterItemList() const { return unbuilt(); }
    Value getConcubineIntimateItemList() const { return unbuilt(); }
    Value getTalentPowerMinisterUpItemList() const { return unbuilt(); }

    // Collection boxes: {ItemType, ItemId, showItemType, Name} and what they hold
    struct BoxContents {
        Value awards, optionNum;    // how many of the awards are chosen, where there is a choice
    };
    Value getCollectionBoxItemCfg(const Value& /*itemType*/, const Value& /*itemId*/) const { return unbuilt(); }
    Value getCollectionBoxItemShowItemCfg(const Value& /*itemType*/, const Value& /*itemId*/) const {
        return unbuilt();
    }
    BoxContents getCollectionBoxItem(const Value& /*box*/) const { return {}; }    // unbuilt()
};
