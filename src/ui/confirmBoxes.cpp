/*
 * Builds the boxes that ask something or tell what is lacking. showConfirmDialog does the layout;
 * the other methods only fill in a Confirmation and hand it over. The answer travels through the
 * box's closeListener: it starts out as the cancel callback, and the confirm button exchanges it
 * just before closing. Thus closing by any other way counts as a cancel.
 */
#include "configs/CfgManager.h"
#include "enum/ITEMTYPE.h"
#include "event/EventManager.h"
#include "modules/player/item/ItemMod.h"
#include "net/NetProtocol.h"
#include "scene/SceneManager.h"
#include "ui/GameUi.h"
#include "ui/ItemUi.h"
#include "ui/boxTexts.h"
#include "ui/widgets/Button.h"
#include "ui/widgets/UiCommon.h"

namespace {
constexpr float iconSize = 96;

// `common` is a key among the BUTTON texts, not a text itself, and is looked up only if nothing
// was given.
std::string buttonText(const std::string& given, const char* common) {
    return given.empty() ? cfgManager().contents("BUTTON")[common].text() : given;
}
}

std::shared_ptr<PopupBox> GameUi::showConfirmDialog(const Confirmation& asked) {
    constexpr float boxWidth = 520, side = 44, top = 54, gap = 24, lowest = 120, checkHeight = 56, buttonRow = 100;
    // With an icon the text begins at 44 + 96 + 24 = 164 and is 520 - 44 - 164 = 312 wide; without
    // one it has 432 and is centred.
    const float textX = side + (asked.icon ? iconSize + gap : 0);
    auto body = uiCommon().mulColorText2({.strs = asked.body,
        .replaceTxt = asked.replaceTxt,
        .txtColor = Colour::body,
        .width = boxWidth - side - textX,
        .txtAnchorX = asked.icon ? 0 : 0.5f,
        .txtAnchorY = 0});
    // Short texts still get 120. A body 60 high makes a box of 54 + 120 + 100 = 274, or 330 with
    // the check.
    const float bodyHeight = std::max({lowest, body->height(), asked.icon ? iconSize : 0});
    const float height = top + bodyHeight + (asked.check ? checkHeight : 0) + buttonRow;

    auto box = createPopupBoxBg({.title = asked.title,
        .width = boxWidth,
        .height = height,
        .hasCloseButton = asked.hasCloseButton,
        .closeListener = asked.cancel,
        .useStackPopup = asked.useStackPopup});
    Group& content = *box->content();
    content.insert(body);
    // Beside an icon the text starts at its upper edge. Alone it is centred in the free height: 60
    // high in 120 gives y = 54 + 30 = 84.
    body->setXY(asked.icon ? textX : boxWidth / 2, top + (asked.icon ? 0 : (bodyHeight - body->height()) / 2));
    if (asked.icon) {
        content.insert(asked.icon);
        asked.icon->setXY(side + iconSize / 2, top + iconSize / 2);
    }
    if (asked.check) content.add<CheckGroup>(*asked.check)->setXY(side + 16, top + bodyHeight + checkHeight / 2);

    std::vector<ButtonLook> buttons;
    if (asked.hasCancel)
        buttons.push_back({.normalType = ButtonLook::plain,
            .label = {.text = buttonText(asked.cancelText, "CANCEL")},
            .onRelease = [box = box.get()] { box->closePopup(); }});
    buttons.push_back({.label = {.text = buttonText(asked.confirmText, "CONFIRM")},
        .onRelease = [box = box.get(), confirm = asked.confirm] {
            // This has to come before closePopup, else closing would still run the cancel
            // callback. `confirm` is captured as a copy because `asked` is only a reference and
            // may be gone when the button is released.
            box->closeListener = confirm;
            box->closePopup();
        }});
    box->addButtons(buttons);
    return box;
}

// Two different counts are shown: the icon bears how many will be used, while {held} in the text
// is replaced by the item's own Count.
std::shared_ptr<PopupBox> GameUi::createPopupSelectionBox(const ItemUse& use) {
    const Value type = use.item["ItemType"], id = use.item["ItemId"];
    return showConfirmDialog({.title = use.title,
        .body = use.body + "\n" + boxTexts()["HELD"].text(),
        .confirm = use.confirm,
        .replaceTxt = {{"held", {use.item["Count"], Colour::reached}}},
        .icon = itemUi().createIcon(
            {.itemType = type, .itemId = id, .count = use.useCount, .width = iconSize, .height = iconSize})});
}

std::shared_ptr<PopupBox> GameUi::createItemsLackWindow(const Value& item) {
    const Value type = item["ItemType"], id = item["ItemId"];
    // These three can be had in the throne room, so their box offers the way there and a cancel
    // button. For anything else the single button has an empty callback and just closes the box.
    const bool isLevied = type == ITEMTYPE::SILVER || type == ITEMTYPE::FOOD || type == ITEMTYPE::SOLDIER;
    return showConfirmDialog({.title = boxTexts()["LACK_TITLE"].text(),
        .body = boxTexts()["LACK"].text() + "\n" + ItemUi::source(type, id),
        .confirm =
            isLevied ? Callback<>([] { sceneManager().goTo("scene.throneRoom.throneRoomScene"); }) : Callback<>(),
        .hasCancel = isLevied,
        .confirmText = isLevied ? buttonText({}, "GOTO") : "",
        .replaceTxt = {{"item", {itemMod().getItemName(type, id), Colour::heading}}},
        .icon = itemUi().createIcon({.itemType = type, .itemId = id, .width = iconSize, .height = iconSize})});
}

std::shared_ptr<PopupBox> GameUi::gameGoldNotEnoughBox() {
    const auto recharge = [] {
        sceneManager().showOverlay("welfare.rechargeDialog");
        sceneManager().raiseOverlay();
    };
    return showConfirmDialog({.title = boxTexts()["LACK_TITLE"].text(),
        .body = boxTexts()["LACK_GOLD"].text(),
        .confirm = recharge,
        .confirmText = buttonText({}, "GOTO")});
}

std::shared_ptr<PopupBox> GameUi::createActivityEndBox(const Value& reply) {
    const Value request = reply["RequestParams"], callback = reply["callBackFunc"];
    Confirmation asked{.title = boxTexts()["ACTIVITY_END"].text(), .body = "{info}"};
    const std::string reason = reply["Info"].text();
    // The reason is put in for {info} instead of being joined to the body, so that it is not read
    // as part of the template. An empty reason gives way to the common text.
    asked.replaceTxt = {{"info", {reason.empty() ? boxTexts()["ACTIVITY_IS_OVER"] : Value(reason)}}};
    asked.hasCancel = bool(request);    // what was asked for can still be had, without counting for the event
    if (request) {
        asked.body += "\n" + boxTexts()["DO_WITHOUT_EVENT"].text();
        asked.confirmText = boxTexts()["DO_ANYWAY"].text();
        // Sends the same request again. If the reply carried no callback of type Reply, as() gives
        // a null pointer and an empty Reply is passed on.
        asked.confirm = [request, callback] {
            const auto* done = callback.as<Reply>();
            netProtocol().action(int(request["ActionId"].integer()), request, done ? *done : Reply());
        };
    }
    auto box = showConfirmDialog(asked);
    // Set apart from closeListener, so the event does not depend on which answer was given.
    box->handleClean = [] { eventManager().dispatchEvent("close_activity_end_box"); };
    return box;
}
