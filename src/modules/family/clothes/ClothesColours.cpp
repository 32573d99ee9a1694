/*
 * Translates between the two names of a clothes colour, the colour item and the condition, and
 * builds, compares and prices whole colourings with them. A colouring starts from the outfit's
 * default suit, or from the lowest colour of each place if the suit is unusable, and changes are
 * then laid over it. The lookups read the configuration tables on each call and the item counts
 * come from itemMod, so the class has no state of its own.
 */
#include "modules/family/clothes/ClothesColours.h"

#include "enum/ITEMTYPE.h"
#include "modules/player/item/ItemMod.h"
#include "modules/session/data/DataMod.h"
#include "value/lists.h"

namespace {
// The positions start at 1 because lists do. The order has to match the one in which conditionOf
// fills a condition.
enum Field { outfit = 1, place, colour };    // of a condition

Value colours() { return dataMod().getTcData("TcItemClothesColor"); }

Value conditionOf(const Value& row) { return Value::list({row["HeadId"], row["ItemPositionId"], row["ColorId"]}); }

Value byPlace(const Value& conditions) {
    // Sorts the given list itself and returns it, so callers should pass a list that they have
    // just built.
    sortBy(conditions, [](const Value& condition) { return condition[place].integer(); });
    return conditions;
}

void append(std::string& list, const std::string& entry) { list += (list.empty() ? "" : ",") + entry; }
}

Value ClothesColours::getTcClothesColorByCondition(const Value& condition) const {
    return findRecord(colours(),
        {{"HeadId", condition[outfit]}, {"ItemPositionId", condition[place]}, {"ColorId", condition[colour]}});
}

Value ClothesColours::getTcClothesColorByColorItemId(const Value& colourItemId) const {
    return findRecord(colours(), {{"ItemId", colourItemId}});
}

Value ClothesColours::convertConditionToColorItemId(const Value& condition) const {
    return getTcClothesColorByCondition(condition)["ItemId"];
}

Value ClothesColours::convertColorItemIdToCondition(const Value& colourItemId) const {
    const Value row = getTcClothesColorByColorItemId(colourItemId);
    // The check keeps an unknown id from becoming a condition of three empty entries.
    return row ? conditionOf(row) : Value();
}

Value ClothesColours::convertColorItemIdListToConditionList(const Value& colourItemIds) const {
    const Value conditions = Value::table();
    for (const Value& id : colourItemIds.items())
        if (const Value condition = convertColorItemIdToCondition(id)) conditions.push(condition);
    // The result follows the places and not the order of the ids, so the two lists cannot be
    // matched by index.
    return byPlace(conditions);
}

Value ClothesColours::convertConditionListToColorItemIdList(const Value& conditions) const {
    const Value ids = Value::table();
    for (const Value& condition : conditions.items())
        if (const Value id = convertConditionToColorItemId(condition)) ids.push(id);
    return ids;
}

bool ClothesColours::isChangeColorClothes(const Value& outfitId) const {
    return isCanChangeColor(itemMod().getItemClothesCfg(outfitId)["IsColor"]);
}

Value ClothesColours::getTcClothesDefaultColor(const Value& outfitId, const Value& suitId) const {
    const Value suits = filtered(dataMod().getTcData("TcClothesDefaultColor"), {{"HeadId", outfitId}});
    for (const Value& suit : suits.items())
        if (suit["ID"].integer() == suitId.integer()) return suit;
    // If the wanted suit is not among the outfit's suits, the first one stands in for it.
    return suits[1];
}

Value ClothesColours::getClothColorDefaultCfg(const Value& outfitId) const {
    if (!isChangeColorClothes(outfitId)) return {};
    // The outfit's own ColorId picks the suit. Outfits that cannot be dyed have been turned away
    // above.
    return getTcClothesDefaultColor(outfitId, itemMod().getItemClothesCfg(outfitId)["ColorId"]);
}

Value ClothesColours::getClotheItemPositionIdList(const Value& outfitId) const {
    const Value lowest = Value::table();
    for (const Value& row : filtered(colours(), {{"HeadId", outfitId}}).items()) {
        const Value known = findRecord(lowest, {{place, row["ItemPositionId"]}});
        // The first row of a place adds its condition, and later rows can only lower the colour:
        // colours 3, 1 and 2 for one place leave a single condition with colour 1.
        if (!known) lowest.push(conditionOf(row));
        else known.set(colour, std::min(known[colour].integer(), row["ColorId"].integer()));
    }
    return lowest;
}

Value ClothesColours::getClotheBaseCondition(const Value& outfitId) const {
    const Value ids = getClothColorDefaultCfg(outfitId)["DefaultColor"],
                suit = convertColorItemIdListToConditionList(ids);
    // The suit counts only if the table knew each of its ids. With three ids of which one is
    // unknown, two conditions remain, the sizes differ and the lowest colours are used. An empty
    // suit falls back in the same way.
    return ids.size() > 0 && suit.size() == ids.size() ? suit : byPlace(getClotheItemPositionIdList(outfitId));
}

Value ClothesColours::getClotheConditionWithExtraList(const Value& outfitId, const Value& changes) const {
    const Value colouring = getClotheBaseCondition(outfitId);
    for (const Value& change : changes.items()) {
        const Value wanted = change.isTable() ? change : convertColorItemIdToCondition(change);
        const Value changed = findRecord(colouring, {{place, wanted[place]}});
        // A change for another outfit, or for a place that the base lacks, is ignored, so the
        // colouring keeps its set of places. If two changes name the same place, the later one
        // wins. Setting the colour does not reach the configuration, because conditionOf builds
        // new lists.
        if (changed && isSameId(wanted[outfit], outfitId)) changed.set(colour, wanted[colour]);
    }
    return colouring;
}

bool ClothesColours::compareTwoColorConditionList(const Value& all, const Value& some) {
    for (const Value& one : some.items())
        if (!findRecord(all, {{outfit, one[outfit]}, {place, one[place]}, {colour, one[colour]}})) return false;
    // An empty list passes, as nothing in it is missing, but an absent one on either side gives
    // false.
    return all && some;
}

bool ClothesColours::compareTwoColorList(const Value& first, const Value& second) const {
    if (first.size() != second.size()) return false;
    const auto idsOf = [this](const Value& list) {
        // The first entry decides the form of the whole list, so one list must not mix ids and
        // conditions. Each argument is examined separately and may use either form.
        return list[1].isTable() ? convertConditionListToColorItemIdList(list) : list;
    };
    const Value others = idsOf(second);
    for (const Value& id : idsOf(first).items())
        if (!containsId(others, id)) return false;
    return true;
}

bool ClothesColours::isUnlockColorByCondition(const Value& condition) const {
    const Value itemId = convertConditionToColorItemId(condition);
    // Undyed places and colours without an item need no unlocking. Otherwise the player must own
    // at least one of the colour item.
    return condition[colour] == 0 || !itemId || itemMod().getItemNum(ITEMTYPE::CLOTHES_COLOR, itemId) > 0;
}

Value ClothesColours::getColorCostItemList() const {
    const Value costs = Value::table();
    // Each dye starts with a count of 0, so that a caller can fill in one entry and still have the
    // full list, ordered by item id.
    for (const Value& dye : dataMod().getTcData("TcItemClothesColorCost").items())
        costs.push(Value::list({ITEMTYPE::CLOTHES_COLOR_COST, dye["ItemId"], 0}));
    sortBy(costs, [](const Value& cost) { return cost[2].integer(); });
    return costs;
}

// `CostType` names a dye, or else only the type of all dyes.
Value ClothesColours::getPlaceColorCostItemByCondition(const Value& condition) const {
    const Value costs = getColorCostItemList(), row = getTcClothesColorByCondition(condition);
    // The id is tried before the type. If CostType names dye 7 and Cost is 20, the entry of dye 7
    // gets the count 20 and the others stay at 0. A match by type looks through the same sorted
    // list.
    Value dye = findRecord(costs, {{2, row["CostType"]}});
    if (!dye) dye = findRecord(costs, {{1, row["CostType"]}});
    if (dye) dye.set(3, row["Cost"].integer());
    return costs;
}

ClothesColours::Bill ClothesColours::getColorCostEnoughResult(const Value& costs) const {
    Bill bill;
    for (const Value& cost : costs.items()) {
        // Dyes with a count of 0 are list entries that cost nothing, so they appear in neither
        // text.
        if (cost[3].integer() <= 0) continue;
        const std::string name = itemMod().getItemName(cost[1], cost[2]);
        if (!itemMod().holds(cost)) {
            bill.isEnough = false;
            append(bill.shortages, name);
        }
        // After a shortage the costs stop growing, while shortages goes on collecting names. With
        // A x2 held, B x1 short and C x3 held, costs is "Ax2" and shortages is "B".
        if (bill.isEnough) append(bill.costs, name + "x" + cost[3].text());
    }
    return bill;
}
