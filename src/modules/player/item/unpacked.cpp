/*
 * Puts the contents of packages and boxes in their place in a list of awards, one level deep.
 * `unpacked` walks the list and asks `contentsOf` about the chosen types, which looks in one of
 * three places depending on the type.
 */
#include "modules/player/item/unpacked.h"

#include "enum/ITEMTYPE.h"
#include "modules/player/item/ItemMod.h"
#include "modules/session/data/DataMod.h"
#include "value/lists.h"

#include <algorithm>

namespace {
Value contentsOf(const Value& type, const Value& id) {
    if (type == ITEMTYPE::CHOOSE_PACKAGE) return itemMod().getItemChoosePackage(id)["OptionsList"];
    if (type != ITEMTYPE::PACKAGE_ITEM)
        return itemMod().getCollectionBoxItem(itemMod().getCollectionBoxItemCfg(type, id)).awards;
    Value contents;
    // A package can have several rows in the table; their contents are joined in the order of the
    // rows.
    for (Value row : filtered(dataMod().getTcData("TcItemPackage"), {{"ItemId", id}}).items())
        contents = joined({contents, row["OpenAward"][1]});
    return contents;
}
}

Value unpacked(const Value& awards, std::initializer_list<int> itemTypes) {
    const Value all = Value::table();
    for (Value entry : awards.items()) {
        const Value award = ItemMod::getItemInfoDict(entry), type = award["ItemType"];
        // Awards of other types pass through in keyed form. With no item types given, that holds
        // for the whole list.
        if (std::ranges::count(itemTypes, type.integer()) == 0) all.push(award);
        else
            for (Value inside : contentsOf(type, award["ItemId"]).items()) all.push(ItemMod::getItemInfoDict(inside));
    }
    return all;
}
