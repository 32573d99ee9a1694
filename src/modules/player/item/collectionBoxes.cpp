/*
 * Looks up collection boxes, whose contents come with the role data, and turns them into names,
 * award lists and descriptions. kindOf ties an item type to the list that holds its boxes and to
 * the showItemType by which the later steps choose. getCollectionBoxItemCfg adds the name,
 * getCollectionBoxItem brings the contents into one flat list, and getCollectionBoxItemDescValue
 * writes that list into a text.
 */
#include "configs/CfgManager.h"
#include "enum/COLLECTION_BOX_TYPE.h"
#include "enum/ITEMTYPE.h"
#include "modules/player/item/ItemMod.h"
#include "modules/session/data/DataMod.h"
#include "runtime/Switches.h"
#include "tools/text.h"
#include "value/lists.h"

namespace {
struct Kind {
    const char* list = nullptr;    // in the block of boxes
    int showItemType = 0;
};

Kind kindOf(const Value& itemType) {
    switch (itemType.integer()) {
    case ITEMTYPE::ALL_COLLECTION_BOX: return {"BagResult", COLLECTION_BOX_TYPE::ALL};
    case ITEMTYPE::RANDOM_COLLECTION_BOX: return {"RandomBagResult", COLLECTION_BOX_TYPE::RANDOM};
    case ITEMTYPE::M_CHOOSE_N_COLLECTION_BOX: return {"ChooseBagResult", COLLECTION_BOX_TYPE::M_CHOOSE_N};
    }
    // A null list marks a type that is not a box, which is what isCollectionBox tests.
    return {};
}
}

bool ItemCatalogue::isCollectionBox(const Value& itemType) { return kindOf(itemType).list; }

Value ItemCatalogue::getCollectionBoxItemShowItemCfg(
    const Value& itemType, const Value& itemId, const Value& boxes) const {
    const Kind kind = kindOf(itemType);
    if (!kind.list) return {};
    // The copy keeps the two fields added below out of the role data.
    const Value box = tableOr(findRecord(boxes[kind.list], {{"ItemId", itemId}}).copy());
    box.merge({{"ItemType", itemType}, {"showItemType", kind.showItemType}});
    return box;
}

Value ItemCatalogue::getCollectionBoxItemCfg(const Value& itemType, const Value& itemId) const {
    const Value boxes = dataMod().getRoleData("ItemBagDict");
    const Value box = getCollectionBoxItemShowItemCfg(itemType, itemId, boxes);
    if (!box) return {};
    const Value names = filtered(boxes["BagNameResult"], {{"NameId", box["NameId"]}});
    // Lists count from 1, so the size is the index of the last match: of three names the third is
    // used.
    box.set("Name", names[names.size()][switches().LANGUAGE].text());    // the newest
    return box;
}

ItemCatalogue::BoxContents ItemCatalogue::getCollectionBoxItem(const Value& box) const {
    const Value open = box["OpenAward"];
    switch (box["showItemType"].integer()) {
    case COLLECTION_BOX_TYPE::M_CHOOSE_N: return {tableOr(box["OptionsList"]), box["OptionNum"]};
    case COLLECTION_BOX_TYPE::ALL: return {tableOr(open), {}};
    case COLLECTION_BOX_TYPE::RANDOM: {
        // A draw is itself a list of awards: {{a, b}, {c}} becomes {a, b, c}, and an award found
        // in two draws appears twice.
        const Value awards = Value::table();
        for (Value draw : open.items())
            for (Value award : draw.items()) awards.push(award);
        return {awards, {}};
    }
    }
    return {Value::table(), {}};
}

std::string ItemCatalogue::getCollectionBoxItemDescValue(const Value& itemType, const Value& itemId) const {
    const Value box = getCollectionBoxItemCfg(itemType, itemId);
    const auto [awards, optionNum] = getCollectionBoxItem(box);
    std::string items;
    // An award here is type, id and count by position. The separator is left out before the first
    // one.
    for (Value award : awards.items())
        items += (items.empty() ? "" : "、") + getItemName(award[1], award[2]) + "X" + award[3].text();
    const Value text = cfgManager().contents("ITEM")["PROP_COLLECTION_BOX"][box["showItemType"]][1];
    return extraStringGsub(text, {{"#{num}#", optionNum}, {"#{item}#", items}});
}

Value ItemCatalogue::getCollectionBoxItemLv(const Value& imageId) const {
    for (Value row : dataMod().getTcData("TcImageIdToItemLv").items())
        if (imageId && row["ImageId"].integer() == imageId.integer()) return row["ItemLv"];
    return {};
}
