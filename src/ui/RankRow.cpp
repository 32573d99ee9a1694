/*
 * Draws a ranking row entirely in the constructor: panel, place, portrait, name and score from
 * left to right. colourOf() decides the colour that the name, the score and a place outside the
 * first three share.
 */
#include "ui/RankRow.h"

#include "engine/display/Image.h"
#include "engine/display/Text.h"
#include "ui/widgets/fontUtils.h"

namespace {
Colour colourOf(const RankEntry& entry) {
    constexpr Colour best[]{Colour::firstGold, Colour::warning, Colour::value};
    // A colour given by the caller wins, then the player's own, then that of the place. Place 2
    // takes best[1], but the player's own row in place 2 keeps Colour::own.
    if (entry.colour) return *entry.colour;
    const auto place = entry.place.integer();
    return entry.isOwn ? Colour::own : place >= 1 && place <= 3 ? best[place - 1] : Colour::row;
}
}

RankRow::RankRow(const RankEntry& entry) {
    constexpr float placeX = 32, headX = 64, headSide = 54, edge = 18, scoreWidth = 170;
    const Colour colour = colourOf(entry);
    // Without a portrait the name moves left from 132 to 72.
    const float middle = height / 2, nameX = entry.head ? 132 : headX + 8;
    // `side` is the horizontal anchor: 0 starts the text at the point, 0.5 centres it there, 1
    // ends it there.
    const auto text = [&](const std::string& shown, Point place, float side, TextStyle style) {
        auto made = add<Text>(shown, style);
        made->setAnchor(side, 0.5f);
        made->setXY(place.x, place.y);
        return made;
    };
    add<Panel>(entry.isOwn ? "row_own" : "row", entry.width, height)->setXY(entry.width / 2, middle);
    if (const auto place = entry.place.integer(); place >= 1 && place <= 3) {
        add<Image>("star_on", 46.f, 46.f)->setXY(placeX, middle);
        text(entry.place.text(), {placeX, middle + 2}, 0.5f, {.size = 18, .colour = Colour::outline, .isBold = true});
    } else {
        text(entry.place.text(), {placeX, middle}, 0.5f, {.size = 22, .colour = colour, .isBold = true});
    }
    if (entry.head) {
        // A copy, since the entry is const and the row sets its own side of 54.
        Portrait shown = *entry.head;
        shown.side = headSide;
        auto head = roleUi().roleHead(shown);
        head->setXY(headX + headSide / 2, middle);
        insert(head);
    }
    const bool hasTwoLines = !entry.secondLine.empty();
    auto name = text(entry.name, {nameX, hasTwoLines ? 22 : middle}, 0, {.colour = colour, .isBold = entry.isOwn});
    // The name must end before the score. In a row of 752 that is at 752 - 18 - 170 = 564, which
    // leaves 432 beside a portrait.
    fontAdaptation(*name, {entry.nameEnd.value_or(entry.width - edge - scoreWidth) - nameX, 0});
    if (hasTwoLines) text(entry.secondLine, {nameX, 46}, 0, {.size = 18, .colour = Colour::crossServer});
    text(entry.score, {entry.width - edge, middle}, 1, {.colour = colour, .isBold = true});
}
