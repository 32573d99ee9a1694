/*
 * Finds the skins among a list of awards. Boxes are unpacked first, then the ids of the wanted
 * type are gathered, and where a skin is given as a voucher its id is replaced by that of the item
 * it is exchanged for. Depending on the type, the ids then become sorted configurations or costume
 * rows, or are returned as they are.
 */
#include "modules/store/cashGiftShop/skinPreview.h"

#include "configs/CfgManager.h"
#include "enum/ITEMTYPE.h"
#include "modules/family/lingSmokePavilion/LingSmokePavilionMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/item/unpacked.h"
#include "tools/lists.h"
#include "value/lists.h"

namespace {
using Types = std::initializer_list<int>;

// Adds to the list it is given, so that several calls can share one without naming an id twice.
// Awards without an ItemId are passed over.
void collect(const Value& ids, const Value& awards, int itemType) {
    for (const Value& award : filtered(awards, {{"ItemType", itemType}}).items())
        if (award["ItemId"] && !containsId(ids, award["ItemId"])) ids.push(award["ItemId"]);
}

// The ids of the items of this type that the vouchers among the awards are exchanged for.
Value exchangedIn(const Value& awards, int itemType) {
    const Value ids = Value::table();
    for (const Value& id : skinPreview::idsIn(awards, ITEMTYPE::VOUCHER_FRAME).items()) {
        const Value voucher = itemMod().getItemCfg(ITEMTYPE::VOUCHER_FRAME, id);
        if (voucher["ExchangeItemType"] == itemType && voucher["ExchangeItemId"]) ids.push(voucher["ExchangeItemId"]);
    }
    return ids;
}

Value configurations(const Value& ids, int itemType, const char* descendingBy) {
    const Value rows = Value::table();
    for (const Value& id : ids.items())
        if (const Value row = itemMod().getItemCfg(itemType, id); row["ItemId"])
            rows.push(row);    // else the type's own
    // The keys are negated to sort downwards. Rows with the field at 7, 9 and 9 and the ItemIds 1,
    // 2 and 3 come out as 3, 2, 1.
    sortBy(rows, [&](const Value& row) { return std::pair(-row[descendingBy].integer(), -row["ItemId"].integer()); });
    return rows;
}
}

Value skinPreview::idsIn(const Value& awards, int itemType) {
    const Types boxes = {ITEMTYPE::CHOOSE_PACKAGE, ITEMTYPE::M_CHOOSE_N_COLLECTION_BOX,
        ITEMTYPE::RANDOM_OR_ALL_COLLECTION_BOX, ITEMTYPE::ALL_COLLECTION_BOX, ITEMTYPE::RANDOM_COLLECTION_BOX};
    const Value ids = Value::table();
    // The inner call opens the outermost boxes and the outer call those found inside them; a box
    // at a third level stays closed.
    collect(ids, unpacked(unpacked(awards, boxes), boxes), itemType);
    return ids;
}

Value skinPreview::skinsIn(const Value& awards, int itemType, const char* clothesOrder) {
    switch (itemType) {
    case ITEMTYPE::COSTUME_ITEM: return costumesOf(idsIn(awards, itemType));
    // Clothes, heads, frames and emoticons are looked for only through vouchers, unlike costumes
    // and special items, which are taken from the awards by their own type.
    case ITEMTYPE::CLOTHES: return configurations(exchangedIn(awards, itemType), itemType, clothesOrder);
    case ITEMTYPE::HEAD_ITEM: return configurations(exchangedIn(awards, itemType), itemType, "ItemLv");
    case ITEMTYPE::HEAD_FRAME:
    case ITEMTYPE::ITEM_EMOTICONS: return exchangedIn(awards, itemType);
    case ITEMTYPE::SPECIAL_ITEM:
        return filter(idsIn(awards, itemType),
            [](const Value& id) { return containsId(cfgManager()["envset"]["HAREM_PALACE_COSTUME_ID"], id); });
    default: return Value::table();
    }
}

Value skinPreview::exclusiveCostumesIn(const Value& awards) {
    const Value inside = unpacked(awards,
        {ITEMTYPE::CHOOSE_PACKAGE, ITEMTYPE::M_CHOOSE_N_COLLECTION_BOX, ITEMTYPE::RANDOM_OR_ALL_COLLECTION_BOX});
    const Value ids = Value::table();
    // Fragments are taken after one opening, costumes after a further opening of choice packages.
    // Both share one list, as a fragment's ItemId is looked up as a costume id too.
    collect(ids, inside, ITEMTYPE::COSTUME_ITEM_FRAGMENT);
    collect(ids, unpacked(inside, {ITEMTYPE::CHOOSE_PACKAGE}), ITEMTYPE::COSTUME_ITEM);
    return costumesOf(ids);
}

Value skinPreview::costumesOf(const Value& costumeIds) {
    constexpr int ofMinister = 1, ofMaleForm = 2, ofFemaleForm = 3;    // CostumeType
    constexpr int consort = 2, minister = 3;                           // RoleType
    const Value costumes = Value::table();
    for (const Value& id : costumeIds.items()) {
        // Copied because the fields set below must not end up in the configuration's own rows.
        const Value costume = lingSmokePavilionMod().getTcCostume(id).copy(), type = costume["CostumeType"];
        if (!costume) continue;
        const std::int64_t quality = costume["Quality"].integer();
        costume.set("RoleType", type == ofMinister ? minister : consort);
        // The value is 0 for the male form and 1 for the female one; costumes of other types go
        // without the field.
        if (type == ofMaleForm || type == ofFemaleForm) costume.set("sex", int(type == ofFemaleForm));
        // Gear 1 is the finest: quality 6 gives 1, qualities 5 and 4 give 2, and anything else
        // gives 3.
        costume.set("Gear", quality == 6 ? 1 : quality == 4 || quality == 5 ? 2 : 3);
        costumes.push(costume);
    }
    // Within a gear the types ascend, while CfgId and then CostumeId descend. A costume of quality
    // 5 thus stands behind those of quality 6 and before those of quality 3, whatever their ids.
    sortBy(costumes, [](const Value& costume) {
        return std::tuple(costume["Gear"].integer(), costume["CostumeType"].integer(), -costume["CfgId"].integer(),
            -costume["CostumeId"].integer());
    });
    return costumes;
}
