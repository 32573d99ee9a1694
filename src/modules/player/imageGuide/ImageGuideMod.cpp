/*
 * Answers questions about the images in one table: which are free, which the player has unlocked,
 * and which belong to a figure, a grade or an item. Unlocking goes by item: the player's items and
 * the free rows are alike resolved through their ItemId to a figure.
 */
#include "modules/player/imageGuide/ImageGuideMod.h"

#include "enum/ITEMTYPE.h"
#include "modules/player/item/ItemMod.h"
#include "modules/session/data/DataMod.h"
#include "value/lists.h"

namespace {
Value images() { return dataMod().getTcData("TcItemCharacter"); }
}

Value ImageGuideMod::getFreeImageGuideList() const {
    const Value free = Value::table();
    // A row without IsShow counts as shown.
    for (Value row : images().items())
        if (row["IsFree"] == 1 && row["IsShow"].integer(1) == 1) free.push(row);
    return free;
}

Value ImageGuideMod::getImageGuideUnlockList(const Value& activityId) const {
    const Value unlocked = Value::table();
    const auto unlock = [&](const Value& items) {
        // Figures are the keys, so one that several items unlock stands there once. An item
        // without a figure is passed over.
        for (Value item : items.items())
            if (const Value figure = getImageGuideByItemId(item["ItemId"])["FigureId"]) unlocked.set(figure, true);
    };
    if (activityId) unlock(itemMod().getCrossItemActivityWithType(activityId, ITEMTYPE::MONOPOLY_IMAGE_ITEM));
    unlock(itemMod().getItemListWithItemType(ITEMTYPE::MONOPOLY_IMAGE_ITEM));
    unlock(getFreeImageGuideList());
    return unlocked;
}

Value ImageGuideMod::getImageGuideByFigureId(const Value& figureId) const {
    return filtered(images(), {{"FigureId", figureId}});
}

Value ImageGuideMod::getImageGuideByCharacterLv(const Value& grade, const Value& activityType) const {
    const Value figures = Value::table();
    // Of several rows for one figure, the item of the last one stays.
    for (Value row : filtered(images(), {{"CharacterLv", grade}}).items())
        if (containsId(row["ActivityTypeList"], activityType))
            figures.set(row["FigureId"], {{"itemId", row["ItemId"]}, {"figureId", row["FigureId"]}});
    return figures;
}

Value ImageGuideMod::getImageGuideByItemId(const Value& itemId) const {
    return tableOr(findRecord(images(), {{"ItemId", itemId}}));
}
