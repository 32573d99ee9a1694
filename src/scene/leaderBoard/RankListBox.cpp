/*
 * Builds a popup with column headings, a scrolling list and a foot line. The constructor makes the
 * box and the list; addRows then reserves a strip of the list for each record and leaves the
 * building of the row until that strip is seen, while showOwn writes below the list. Headings,
 * rows and foot line up because all of them count x from the left edge of a row, which lies at
 * side.
 */
#include "scene/leaderBoard/RankListBox.h"

#include "ui/GameUi.h"
#include "ui/widgets/ScrollView.h"
#include "ui/widgets/UiCommon.h"
#include "ui/widgets/animations.h"
#include "ui/widgets/fontUtils.h"

namespace {
constexpr float side = 24, rowWidth = 752, edge = 18;
constexpr float placeX = 32, portraitX = 100, nameX = 72, nameBesidePortraitX = 148, middleX = 490;    // in a row
}

RankListBox::RankListBox(const std::string& title, const RankColumns& columns)
    : box(gameUi().createPopupBoxBg({.title = title, .useStackPopup = true})) {
    constexpr float headingsY = 60, listTop = 80, listHeight = 404;
    constexpr float placeRoom = 50, portraitRoom = 80, room = 180;
    const auto heading = [&](const std::string& words, float x, float anchor, float width) {
        if (words.empty()) return;
        auto text = box->content()->add<Text>(words, TextStyle{.size = 18, .colour = Colour::quiet});
        text->anchorX = anchor;
        text->setXY(side + x, headingsY);
        shorten(*text, width);
    };
    heading(columns.place, placeX, 0.5f, placeRoom);
    heading(columns.portrait, portraitX, 0.5f, portraitRoom);
    // Names begin at 72 without a portrait column, otherwise at 148, to the right of a portrait
    // column centred on 100.
    heading(columns.name, columns.portrait.empty() ? nameX : nameBesidePortraitX, 0, room);
    heading(columns.middle, middleX, 0.5f, room);
    heading(columns.score, rowWidth - edge, 1, room - edge);
    list = box->content()->add<ScrollView>(
        ScrollArea{.left = side, .top = listTop, .width = rowWidth, .height = listHeight, .fade = "fade_paper"});
}

void RankListBox::addRows(const Value& records, std::function<Row(int, const Value&)> rowOf) {
    constexpr float beforeMiddle = 8;
    // Both start afresh on each call, so a second call would lay its rows over those of the first.
    float top = 0;
    int place = 0;
    for (const Value record : records.items()) {
        // Runs later, when top and place have moved on, so it holds copies; at keeps this record's
        // own place. The plain pointer rows does not keep the list's content alive.
        list->whenSeen(top, top + RankRow::height, [=, rows = list->content().get(), at = ++place] {
            Row made = rowOf(at, record);
            // The name has to stop 8 short of the centred middle part: one that is 100 wide gives
            // 490 - 50 - 8 = 432. It is set before the row is made from the entry.
            if (made.middle) made.entry.nameEnd = middleX - made.middle->width() / 2 - beforeMiddle;
            const auto row = rows->add<RankRow>(made.entry);
            row->y = top;
            if (made.middle) {
                row->insert(made.middle);
                made.middle->setXY(middleX, RankRow::height / 2);
            }
            if (made.tapped)
                onPress(
                    *row, [](bool) {}, made.tapped);
        });
        top += RankRow::apart;
    }
}

void RankListBox::showOwn(const Standing& rank, const Standing& score) {
    constexpr float footY = 510;
    const auto write = [&](const Standing& standing, float x, float anchor) {
        auto line = box->content()->add<Group>();
        layOut(*line, {{standing.label}, {standing.number, Colour::quiet}},
            {.style = {.isBold = true}, .anchorX = anchor});
        line->setXY(side + x, footY);
    };
    // The rank starts 18 from the left edge of a row; the score ends at 752 - 18 = 734, right
    // below the scores.
    write(rank, edge, 0);
    write(score, rowWidth - edge, 1);
}
