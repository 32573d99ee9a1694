/*
 * Stores the awards of a claim and shows their effect 20 units along x from the button; an empty
 * list does neither.
 */
#include "modules/rewards/task/claimed.h"

#include "modules/player/item/ItemMod.h"
#include "ui/GameUi.h"

void receiveBeside(Point button, const Value& awards, bool notInBag) {
    if (awards.size() == 0) return;
    itemMod().saveAwardList(awards);
    gameUi().showNewGettAwardEffect(
        {.itemList = awards, .setX = button.x + 20, .setY = button.y, .notInBag = notInBag});
}
