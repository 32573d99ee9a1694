/*
 * Lists the player's own items for three panels. Each panel describes its items as a list of
 * kinds, which `ownedOf` turns into the records the player has. Two of these lists are taken from
 * the configuration as they are, and the third is put together here from game tables.
 */
#include "configs/CfgManager.h"
#include "enum/ITEMTYPE.h"
#include "modules/player/item/ItemMod.h"
#include "modules/session/data/DataMod.h"
#include "value/lists.h"

namespace {
// The player's items of these kinds, which are {itemType} or, in this order of ids, {itemType, itemId}.
Value ownedOf(const Value& kinds) {
    const Value owned = Value::table();
    for (Value kind : kinds.items()) {
        // A kind without ids stands for its whole type. The loop over ids below then has nothing
        // to add.
        if (!kind["itemId"])
            for (Value item : itemMod().getItemListWithItemType(kind["itemType"]).items()) owned.push(item);
        // Ids for which the player has no item record are left out, so the result can be shorter
        // than the list of ids.
        for (Value id : kind["itemId"].items())
            if (const Value item = itemMod().getItemInfo(kind["itemType"], id)) owned.push(item);
    }
    return owned;
}
}

Value ItemCatalogue::getStrengthenMinisterItemList() const {
    return ownedOf(cfgManager()["envset"]["MINISTER_POWER_ITEM"]);
}

Value ItemCatalogue::getConcubineIntimateItemList() const {
    return ownedOf(cfgManager()["envset"]["CONCUBINE_INTIMATE_ITEM"]);
}

Value ItemCatalogue::getTalentPowerMinisterUpItemList() const {
    const Value fruits = Value::table();
    for (Value fruit : dataMod().getTcData("TcQualityFruit").items()) fruits.push(fruit["Id"]);
    // `ownedOf` keeps the order of ids, so sorting them here decides how the panel lists the
    // fruits. The treasures follow after them.
    sortBy(fruits, [](const Value& id) { return id.integer(); });
    return ownedOf(Value::list({{{"itemType", ITEMTYPE::SPECIAL_ITEM}, {"itemId", fruits}},
        {{"itemType", ITEMTYPE::TREASURE_ITEM},
            {"itemId", tableOr(dataMod().getEnvCfg("CrossRankParagonTreasureIdList"))}}}));
}
