/*
 * Builds the boxes around items that raise ministers and consorts. Both item boxes give a list
 * from itemMod() to chooser(), which lays out the icons and turns a tap into an event;
 * itemPathBox() is a plain message without a cancel button.
 */
#include "ui/RankActivityUi.h"

#include "event/EventManager.h"
#include "modules/player/item/ItemMod.h"
#include "ui/GameUi.h"
#include "ui/ItemUi.h"
#include "ui/boxTexts.h"
#include "ui/widgets/animations.h"

namespace {
GameUi::BoxPtr chooser(const Value& items) {
    constexpr int inRow = 6;
    constexpr float apart = 94;
    auto icons = std::make_shared<Group>();
    int count = 0;
    std::vector<std::pair<std::shared_ptr<ItemIconGroup>, Value>> choices;
    for (const Value& item : items.items()) {
        auto icon = icons->add<ItemIconGroup>(ItemIcon{
            .itemType = item["ItemType"], .itemId = item["ItemId"], .count = item["Count"], .notDescBox = true});
        // Six icons to a row: the eighth item has count 7, so it stands in column 1 of row 1, at
        // (94, 94).
        icon->setXY(float(count % inRow) * apart, float(count / inRow) * apart);
        choices.emplace_back(icon, item);
        count++;
    }
    auto box = gameUi().createRedPopups({.header = boxTexts()["CHOOSE_ITEM"].text(), .content = icons});
    // The taps are bound only now because they need the finished box.
    for (const auto& [icon, item] : choices)
        btnClick(*icon, [box = box.get(), item = item] {
            // Closing may destroy the box, its icons and this very listener with its `item`;
            // `self` keeps them until the event has been raised.
            const DisplayPtr self = box->shared_from_this();
            box->closePopup();
            eventManager().dispatchEvent("update_use_item", item.copy());
        });
    return box;
}
}

GameUi::BoxPtr RankActivityUi::itemPathBox(Whose whose) {
    return gameUi().showConfirmDialog({.title = boxTexts()["LACK_TITLE"].text(),
        .body = boxTexts()[whose == minister ? "MINISTER_ITEMS" : "CONSORT_ITEMS"].text(),
        .hasCancel = false});
}

GameUi::BoxPtr RankActivityUi::ministerItemsBox() { return chooser(itemMod().getStrengthenMinisterItemList()); }

GameUi::BoxPtr RankActivityUi::concubineItemsBox() { return chooser(itemMod().getConcubineIntimateItemList()); }
