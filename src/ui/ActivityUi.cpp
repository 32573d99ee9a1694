/*
 * Opens a box with the player's figure in the new clothes above their name, and a button that
 * closes it.
 */
#include "ui/ActivityUi.h"

#include "configs/CfgManager.h"
#include "ui/GameUi.h"
#include "ui/RoleUi.h"
#include "ui/widgets/UiCommon.h"
#include "ui/widgets/fontUtils.h"

void ActivityUi::createGetDressDialog(const Value& clothes, Callback<> closed) {
    constexpr float width = 520, height = 520, figureY = 206, figureScale = 0.78f, nameY = 392;
    // `closed` is not called in this case, as there is no box to close.
    if (!clothes) return;
    auto box = gameUi().createPopupBoxBg({.background = "box_lacquer",
        .title = cfgManager().contents("ACTIVITY")["NEW_CLOTHES"].text(),
        .width = width,
        .height = height,
        .closeListener = std::move(closed),
        .useStackPopup = true});
    // Moon and figure share a group, so that one position and one scale serve both.
    auto shown = box->content()->add<Group>();
    shown->add<Image>("moon");
    shown->insert(roleUi().createRoleImg(clothes["ItemId"]));
    shown->setXY(width / 2, figureY);
    shown->setScale(figureScale);
    auto name = box->content()->add<Text>(
        clothes["Name"].text(), TextStyle{.size = 24, .colour = Colour::heading, .face = TextStyle::title});
    // 24 remain free on each side; the height is not limited.
    fontAdaptation(*name, {width - 48, 0});
    name->setXY(width / 2, nameY);
    box->addButtons({{.label = {cfgManager().contents("BUTTON")["CONFIRM"].text()},
        .onRelease = [box = box.get()] { box->fadeOut(); }}});
}
