/*
 * Fills two of the game's ready-made boxes, one with a group of awards and one with a question
 * whose confirmation runs the callback handed in.
 */
#include "scene/allies/AlliesUi.h"

#include "scene/allies/alliesTabs.h"
#include "ui/GameUi.h"

using alliesTabs::text;

void AlliesUi::createRedPopups(const Value& awardList) {
    gameUi().createRedPopups({.header = text("SUCCEED_CAMPAIGN"),
        .content = gameUi().createAwardGroup(awardList),
        .tag = "succeed_campaign"});
}

void AlliesUi::createBoxPopups(Callback<> confirmed) {
    gameUi().showConfirmDialog({.title = text("LOW_BUILD_TITLE"), .body = text("LOW_BUILD"), .confirm = confirmed});
}
