/*
 * Draws one row of equipment, either a faded empty slot or a piece with its framed icon, level,
 * name and bonus lines. The constructor settles the rarity once and hands it to both drawing
 * steps. Positions count from the middle of the row, so the left half has negative x.
 */
#include "scene/minister/EquipRow.h"

#include "configs/CfgManager.h"
#include "engine/display/Image.h"
#include "enum/ITEMTYPE.h"
#include "modules/ministers/equip/EquipMod.h"
#include "ui/itemMark.h"
#include "ui/widgets/fontUtils.h"

#include <algorithm>

namespace {
constexpr float inwards = 12, iconSide = 68;
// The left edge is at -188, so the icon's middle lies at 12 - 154 = -142 and the text begins at
// -96.
constexpr float iconX = inwards + (iconSide - EquipRow::extent.width) / 2, textX = iconX + iconSide / 2 + inwards;
constexpr int highestRarity = 6;
}

EquipRow::EquipRow(const Value& piece) {
    auto ground = add<Panel>("row_lacquer", extent.width, extent.height);
    // No piece means an empty slot; the return keeps the steps below from reading its fields.
    if (!piece) {
        ground->alpha = 0.5f;
        add<Text>(
            cfgManager().contents("EQUIP_ROOM")["EMPTY_SLOT"].text(), TextStyle{.size = 18, .colour = Colour::faint});
        return;
    }
    // Kept within 1 to 6 because the number becomes part of a picture's name and an offset into
    // the colours.
    const int rarity = std::clamp(int(piece["QualityId"].integer()), 1, highestRarity);
    addIcon(piece, rarity);
    addTexts(piece, rarity);
}

void EquipRow::addIcon(const Value& piece, int rarity) {
    constexpr float markSide = iconSide * 0.85f;
    add<Panel>("item_frame_" + std::to_string(rarity), iconSide, iconSide)->x = iconX;
    const ItemMark mark = itemMark(ITEMTYPE::EQUIP, piece["EquipmentId"]);
    const auto picture = add<Image>(mark.picture, markSide, markSide);
    picture->x = iconX;
    picture->hue = mark.hue;
    auto level = add<Text>("+" + piece["EquipmentLv"].text(),
        TextStyle{.size = 16, .colour = Colour::onPicture, .isBold = true, .outline = Colour::outline});
    // Anchored at its lower right corner, so a longer number grows to the left and stays on the
    // icon.
    level->setAnchor(1, 1);
    level->setXY(iconX + iconSide / 2 - 5, iconSide / 2 - 2);
}

void EquipRow::addTexts(const Value& piece, int rarity) {
    // From the text's start at -96 to 12 before the right edge, room comes to 272.
    constexpr float nameY = -24, firstLineY = 2, apart = 22, room = extent.width / 2 - inwards - textX;
    constexpr int mostLines = 2;
    const auto write = [this](const std::string& text, const TextStyle& style, float middle) {
        auto line = add<Text>(text, style);
        fontAdaptation(*line, {room, 0});
        line->setAnchor(0, 0.5f);
        line->setXY(textX, middle);
    };
    // Relies on the card colours following each other in the enumeration: rarity 1 is card1,
    // rarity 6 is card1 + 5.
    write(equipMod().getEquipName(piece["EquipmentId"], piece["QualityId"]),
        {.colour = Colour::Use(Colour::card1 + rarity - 1), .align = TextStyle::left, .isBold = true}, nameY);
    const Value lines = equipMod().getAddPropertyStrList(equipMod().getEquipAddProperty(piece).first);
    // At most two lines fit, at 2 and 24. The list counts from 1 and the loop from 0, hence i + 1.
    for (int i = 0; i < std::min(lines.size(), mostLines); ++i)
        write(lines[i + 1].text(), {.size = 16, .colour = Colour::body, .align = TextStyle::left},
            firstLineY + apart * float(i));
}
