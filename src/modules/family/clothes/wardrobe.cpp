/*
 * Prepares the lists that the clothes screens show: the outfits with their ownership, the filter
 * tabs, the colour suits and the colours for each place. The rows come from the item and
 * configuration tables, and ClothesMod supplies the saved colourings. Tabs made by
 * getClothesColorSuitListByClothId are meant to go into getClothesSuitColorCfg, where id 0 means
 * the player's own colouring. Nothing is cached, except inside a ColorTool, which holds the rows
 * of one outfit.
 */
#include "modules/family/clothes/wardrobe.h"

#include "configs/CfgManager.h"
#include "enum/ITEMTYPE.h"
#include "modules/family/clothes/ClothesMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/session/data/DataMod.h"
#include "value/lists.h"

namespace wardrobe {
namespace {
// One for each id of the rows, after the one with the id 0.
Value tabsOf(const Value& rows, Key id, Key name, const char* firstName) {
    // The tab with id 0 is made by hand and takes its name from the role texts. Since it is there
    // from the start, a row with id 0 adds no second one.
    const Value tabs = Value::list({{{"TypeId", 0}, {"TypeName", cfgManager().contents("ROLE")[firstName]}}});
    for (const Value& row : rows.items())
        if (!findRecord(tabs, {{"TypeId", row[id].integer()}}))
            tabs.push({{"TypeId", row[id].integer()}, {"TypeName", row[name]}});
    sortBy(tabs, [](const Value& tab) { return tab["TypeId"].integer(); });
    return tabs;
}

bool hasVoucherFor(const Value& outfitId) {
    const Value voucher = itemMod().switchExchangeItem(ITEMTYPE::CLOTHES, outfitId);
    // An outfit for which no voucher exists cannot be exchanged, whatever the player holds.
    return voucher && itemMod().getItemNum(ITEMTYPE::VOUCHER_FRAME, voucher["ItemId"]) > 0;
}
}

Clothes getClothesViewDataList() {
    // The rows are copied because the loop writes AlreadyGet and IsCanExchange into them, and the
    // shared configuration must not take on the player's state.
    const Clothes all{itemMod().getClothesCfgWithSex().copy(), Value::table(), Value::table(), Value::table()};
    for (const Value& row : all.rows.items()) {
        const Value id = row["ItemId"];
        // An outfit that is already owned is never offered for exchange, even if a voucher for it
        // is held.
        const bool isOwned = itemMod().checkHasClothes(id), canExchange = !isOwned && hasVoucherFor(id);
        row.merge({{"AlreadyGet", isOwned}, {"IsCanExchange", canExchange}});
        if (canExchange) all.canExchange.push(id);
        if (isOwned) all.alreadyGet.push(id);
        if (ClothesMod::isCanChangeColor(row["IsColor"])) all.colorCloth.push(id);
    }
    return all;
}

Value getClothesClassList() { return tabsOf(dataMod().getTcData("TcItemClothes"), "TypeId", "TypeName", "ALL"); }

Value getClothesListByFilter(const Value& filter, const Value& rows) {
    // An empty filter gives an empty list and not the full one. To see everything, pass a filter
    // with typeId 0.
    if (filter.size() == 0) return Value::table();
    const Value shown = joined({rows ? rows : getClothesViewDataList().rows});
    const std::int64_t typeId = filter["typeId"].integer();
    shown.removeIf([&](const Value& row) {
        // A row is dropped as soon as one condition fails, so the conditions add up: typeId 2 with
        // alreadyGet leaves the owned outfits of type 2. A typeId of 0 accepts each type.
        return (typeId != 0 && row["TypeId"].integer() != typeId) || (filter["alreadyGet"] && !row["AlreadyGet"]) ||
               (filter["isColor"] && !ClothesMod::isCanChangeColor(row["IsColor"]));
    });
    return shown;
}

Value getClothesColorSuitListByClothId(const Value& outfitId) {
    return tabsOf(
        filtered(dataMod().getTcData("TcClothesDefaultColor"), {{"HeadId", outfitId}}), "ID", "Name", "IN_USE");
}

Value getClothesSuitColorCfg(const Value& outfitId, const Value& suits) {
    const ClothesMod& clothes = clothesMod();
    const Value colourings = Value::table();
    for (const Value& suit : suits.items()) {
        const std::int64_t id = suit["TypeId"].integer();
        // Id 0 is the "in use" tab, and its colouring is the base with the saved colours laid over
        // it. The other ids take the colours of a default suit.
        if (id == 0) colourings.set(id, clothes.getSelfClotheConditionList(outfitId));
        else if (const Value row = clothes.getTcClothesDefaultColor(outfitId, id))
            colourings.set(id, clothes.convertColorItemIdListToConditionList(row["DefaultColor"]));
    }
    return colourings;
}

ColorTool::ColorTool(const Value& outfitId) {
    const Value rows = filtered(dataMod().getTcData("TcItemClothesColor"), {{"HeadId", outfitId}});
    // Sorting by place and then by colour puts both places and the rows within each place in
    // order. Rows (2,1), (1,3) and (1,0) give the places 1 and 2, with colours 0 and 3 under place
    // 1.
    sortBy(rows, [](const Value& row) { return std::pair(row["ItemPositionId"].integer(), row["ColorId"].integer()); });
    for (const Value& row : rows.items()) {
        const std::int64_t place = row["ItemPositionId"].integer();
        // This has to be asked before the row is pushed: once byPlace has an entry for the place,
        // it counts as listed.
        if (!byPlace[place]) places.push(picked(row, {"ItemPositionId", "ItemPositionName"}));
        byPlace.make(place).push(row);
    }
}

Value ColorTool::getPlaceColorCfg(const Value& place, const Value& colourId) const {
    // The rows are already limited to one outfit and one place, so the colour alone identifies the
    // row.
    return findRecord(byPlace[place], {{"ColorId", colourId}});
}
}
