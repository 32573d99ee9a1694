/*
 * Draws items as icons and explains them in boxes. An icon is a stack of layers: light, frame,
 * picture, count and check mark. A tap on it leads to showDescription, which lays out the item's
 * texts beside a second icon that does not react to taps. Names and descriptions come from
 * itemMod, while the picture is searched for in several places.
 */
#include "ui/ItemUi.h"

#include "configs/CfgManager.h"
#include "engine/display/Image.h"
#include "engine/display/Stage.h"
#include "enum/COLLECTION_BOX_TYPE.h"
#include "enum/ITEMTYPE.h"
#include "modules/ministers/equip/EquipMod.h"
#include "modules/player/item/ItemMod.h"
#include "scene/imperialAcademy/equipment.h"
#include "tools/text.h"
#include "ui/GameUi.h"
#include "ui/art.h"
#include "ui/furniturePicture.h"
#include "ui/itemMark.h"
#include "ui/widgets/UiCommon.h"
#include "ui/widgets/animations.h"
#include "ui/widgets/fontUtils.h"

namespace {
constexpr int highestRarity = 6;

// Picks the frame by rarity: equipment goes by StartQuality, everything else by ItemLv. The number
// is held between 1 and 6, since it becomes part of the picture's name: a 9 gives "item_frame_6".
std::string frameOf(const Value& itemType, const Value& itemId) {
    const auto rarity = itemType == ITEMTYPE::EQUIP ? equipMod().getTcEquipCfg(itemId)["StartQuality"].integer(1)
                                                    : itemMod().getItemCfg(itemType, itemId)["ItemLv"].integer(1);
    return "item_frame_" + std::to_string(std::clamp<std::int64_t>(rarity, 1, highestRarity));
}

// The order matters, as the first source that has something wins: the item's own picture, the
// first picture of an emoticon, the drawing of a piece of furniture, and last the general mark. If
// that is empty too, "mark_unknown" stands in, so an icon is not left without a picture name.
ItemMark markOf(const Value& itemType, const Value& itemId) {
    if (const std::string icon = art::ofItem(itemType, itemId); art::isThere(icon)) return {icon};
    if (itemType == ITEMTYPE::ITEM_EMOTICONS)
        if (const std::string first = art::ofEmoticon(itemId); art::isThere(first)) return {first};
    if (itemType == ITEMTYPE::PALACE_FURNITURE) return {furniturePicture(itemId)};
    const ItemMark mark = itemMark(itemType, itemId);
    return mark.picture.empty() ? ItemMark{"mark_unknown"} : mark;
}

// What a package lets the player choose from. A box has that in its own description.
std::string optionsOf(const Value& itemType, const Value& itemId) {
    if (itemType != ITEMTYPE::CHOOSE_PACKAGE) return {};
    const Value package = itemMod().getItemChoosePackage(itemId);
    std::string options;
    for (const Value& option : package["OptionsList"].items())
        options += (options.empty() ? "" : ", ") + itemMod().getItemNumDescStr(option, "×");
    // Without options there is no sentence either, and showDescription leaves out an empty line.
    if (options.empty()) return {};
    const Value sentence = cfgManager().contents("ITEM")["PROP_COLLECTION_BOX"][COLLECTION_BOX_TYPE::M_CHOOSE_N][1];
    return extraStringGsub(sentence, {{"#{num}#", package["OptionNum"].integer(1)}, {"#{item}#", options}});
}
}

// Later children cover earlier ones, so the order in which the layers are added must stay. Places
// are counted from the middle of the icon.
ItemIconGroup::ItemIconGroup(const ItemIcon& icon) {
    constexpr float markShare = 0.85f, corner = 6;
    if (icon.isTwinkled) add<Panel>("frame_highlight", icon.width, icon.height)->setScale(icon.lightScale);
    if (!icon.notBg) add<Panel>(frameOf(icon.itemType, icon.itemId), icon.width, icon.height);
    const ItemMark mark = markOf(icon.itemType, icon.itemId);
    const auto picture = add<Image>(mark.picture);
    picture->hue = mark.hue;
    // Fits the longer side of the picture into 85 percent of the icon's shorter side. In an icon
    // of 84 by 84, a picture of 120 by 60 is scaled by 71.4 / 120 = 0.595. The 1 keeps a picture
    // without a size from causing a division by zero.
    picture->setScale(
        std::min(icon.width, icon.height) * markShare / std::max({1.f, picture->width(), picture->height()}));
    showCountGroup = add<Group>();
    number = showCountGroup->add<Text>(
        "", TextStyle{.size = 16, .colour = Colour::onPicture, .isBold = true, .outline = Colour::outline});
    // Held at its lower right corner, so that a longer number grows to the left and stays inside
    // the icon.
    number->setAnchor(1, 1);
    number->setXY(icon.width / 2 - corner, icon.height / 2 - corner / 2);
    // Needs both the count group and its text, so it cannot come earlier.
    setItemCount(icon.count);
    showCheck = add<Group>();
    showCheck->add<Image>("check_on")->setXY(icon.width / 2 - 16, 16 - icon.height / 2);
    showCheck->isVisible = false;
    // Type and id are copied, because the description passed in may be gone by the time of the
    // tap.
    if (!icon.notDescBox)
        btnClick(*this, [type = icon.itemType, id = icon.itemId] { itemUi().showDescription(type, id); });
}

// Only the visibility changes, so a number that was hidden comes back with the next count.
void ItemIconGroup::setItemCount(const Value& count) {
    showCountGroup->isVisible = !count.isNone();
    number->setText(uiCommon().numberWithSeparator(count));
}

std::shared_ptr<ItemIconGroup> ItemUi::createIcon(const ItemIcon& icon) {
    // A general mark or a config record is enough for an icon; only an item with neither counts as
    // unknown.
    if (itemMark(icon.itemType, icon.itemId).picture.empty() && !itemMod().getItemCfg(icon.itemType, icon.itemId))
        return nullptr;
    return std::make_shared<ItemIconGroup>(icon);
}

void ItemUi::showDescription(const Value& itemType, const Value& itemId) {
    constexpr float width = 528, edge = 18, icon = 84, textX = edge + icon + 18, roomForOptions = 400;
    auto popup = stackPopup().newPopup();
    stage().root()->insert(popup);
    // Inserted before the box, so that it lies beneath it. The raw pointer keeps the popup from
    // owning itself through its own listener.
    popup->insert(uiCommon().createMaskLayer({.tapListener = [popup = popup.get()] { popup->closePopup(); }}));
    auto box = popup->add<Group>();
    // The texts are laid out first, because the height of the panel depends on them, and inserted
    // last, so that they lie on top of it.
    auto texts = std::make_shared<Group>();
    float y = 0;
    // Puts a text under the one before and moves y on by its height and a gap of 4. An empty text
    // takes no space. The width left for it is 528 - 120 - 18 = 390.
    const auto line = [&](const std::string& text, TextStyle style, float room = 0) {
        if (text.empty()) return;
        style.width = width - textX - edge;
        style.align = TextStyle::left;
        auto made = texts->add<Text>(text, style);
        made->setAnchor(0, 0);
        // Must come before the height is read below, or the next line would start at the wrong
        // place.
        if (room > 0) fontAdaptation(*made, {style.width, room});
        made->y = y;
        y += made->height() + 4;
    };
    line(itemMod().getItemName(itemType, itemId), {.size = 20, .colour = Colour::heading, .isBold = true});
    line(itemMod().getItemEffectDesc(itemType, itemId), {.size = 18, .colour = Colour::body});
    line(optionsOf(itemType, itemId), {.size = 18, .colour = Colour::body}, roomForOptions);
    if (itemType == ITEMTYPE::EQUIP) line(academy::kindText(itemId), {.size = 18, .colour = Colour::body});
    line(source(itemType, itemId), {.size = 18, .colour = Colour::quiet});
    // Never lower than the icon: texts of 50 give 84 + 36 = 120, texts of 200 give 236.
    const float height = std::max(icon, y) + 2 * edge;
    box->setXY(screenMiddle.x - width / 2, screenMiddle.y - height / 2);
    box->add<Panel>("panel_tip", width, height)->setXY(width / 2, height / 2);
    auto image = std::make_shared<ItemIconGroup>(ItemIcon{.itemType = itemType, .itemId = itemId, .notDescBox = true});
    image->setXY(edge + icon / 2, edge + icon / 2);
    box->insert(image);
    box->insert(texts);
    texts->setXY(textX, edge);
    popUpEffect(box);
}

std::string ItemUi::source(const Value& itemType, const Value& itemId) {
    const std::string from = itemMod().getItemFromDesc(itemType, itemId);
    return from.empty() ? "" : cfgManager().contents("TREASURE")["FROM"].text() + from;
}

void ItemUi::showExchangeBox(const Value& award, Callback<> closed) {
    // The award group takes a list, so the single award is wrapped in one.
    gameUi().createRedPopups({.header = itemMod().getItemName(award["ItemType"], award["ItemId"]),
        .content = gameUi().createAwardGroup(Value::list({award})),
        .closeListener = std::move(closed)});
}

void ItemUi::showGetMoreBox(const Value& itemType) { gameUi().createItemsLackWindow({{"ItemType", itemType}}); }
