/*
 * Draws a row, a line of cells or a piece of prose and hands taps on to the page. show() puts all
 * that is visible into one string, the look, and clears and builds anew when that differs from the
 * last. Each build() returns the height it used, to which show() adds the gap. Tap handlers hold
 * at most an index and read the deed from `line` at the moment of the tap, so they stay right when
 * a new line looks the same and nothing is drawn.
 */
#include "scene/page/view/LineView.h"

#include "engine/display/Image.h"
#include "modules/session/music/MusicMod.h"
#include "scene/page/view/pieces.h"
#include "scene/page/words.h"
#include "ui/widgets/animations.h"

namespace page {
namespace {
constexpr float gap = 8, edge = 18, padding = 10, textLine = 26;
constexpr std::size_t mostButtons = 2;
constexpr float loneTick = 22, tickEdge = 4;    // of a cell that has no icon

using page::lookOf;

std::string lookOf(const Prose& prose) { return lookOfAll(prose.text, prose.isHeading); }

// Whatever build() reads of a row has to go in here, or a change of it would stay off the screen.
// Of the tap it counts just whether there is one, since the deed itself is looked up later.
std::string lookOf(const Row& row) {
    std::string look =
        lookOf(row.icon) + lookOfAll(row.title, row.progress.reached, row.progress.goal, row.detail, row.note,
                               row.awards, bool(row.tap), row.place, row.isDone, row.isMarked, row.hasDot);
    for (const Action& action : row.actions) look += lookOf(action);
    return look;
}

// The text of a refusal is left out, because the cell shows only that there is one and the tap
// reads the words afresh.
std::string lookOf(const CellLine& line) {
    std::string look = std::to_string(line.columns);
    for (const Cell& cell : line.cells)
        look += lookOf(cell.icon) + lookOfAll(cell.label, cell.note, bool(cell.tap), cell.refusal.empty(), cell.isDone,
                                        cell.isMarked, cell.hasDot);
    return look;
}

// A player's words stand in the chat bubble that his icon names as `SpeaksIn`, in one of six colours. Everybody's is 0.
std::shared_ptr<Panel> addGround(Group& parent, const Row& row, Size size) {
    constexpr Colour colours[] = {
        {255, 218, 226}, {222, 238, 206}, {255, 226, 190}, {228, 218, 250}, {202, 228, 240}, {250, 240, 190}};
    const std::int64_t bubble = row.icon.kind == Icon::Kind::player ? row.icon.what["SpeaksIn"].integer() : 0;
    const auto ground = parent.add<Panel>(row.isMarked && bubble <= 0 ? "row_own" : "row", size.width, size.height);
    // Bubble 1 takes the first colour and 6 the last; 7 begins again with the first.
    if (bubble > 0) ground->tint = colours[(bubble - 1) % std::ssize(colours)];
    ground->setAnchor(0, 0);
    return ground;
}

void addPlace(Group& parent, Point at, std::int64_t place) {
    constexpr float side = 46, widest = 60;
    // The caller passes places from 1 on, so these are the first three.
    const bool isStar = place <= 3;
    if (isStar) parent.add<Image>("star_on", side, side)->setXY(at.x, at.y);
    addFitted(parent, {at.x, at.y + (isStar ? 2.f : 0.f)}, widest, std::to_string(place),
        {.size = isStar ? 18.f : 22.f, .colour = isStar ? Colour::outline : Colour::row, .isBold = true}, 0.5f);
}

// Gives its height.
float addTitle(Group& parent, const Row& row, float room) {
    // The progress is made before the title, because the title gets the width that is left, and is
    // then moved to stand right behind it.
    constexpr float blank = 6, tallest = 90;
    const auto [reached, goal] = row.progress;
    std::shared_ptr<Text> progress;
    // A goal of 0 means that there is no progress to show.
    if (goal > 0) {
        progress = addFitted(parent, {0, textLine / 2}, room / 2, "(" + amount(reached) + "/" + amount(goal) + ")",
            {.colour = reached >= goal ? Colour::heading : Colour::ink});
        room -= progress->width() + blank;
    }
    const auto title = addFitted(parent, {}, {room, tallest}, row.title,
        {.colour = row.isMarked ? Colour::own : Colour::ink, .isBold = !row.detail.empty() || row.isMarked});
    title->toBack();    // it is read first
    if (progress) progress->x = title->width() + blank;
    const float height = std::max(textLine, title->height());
    // The title is centred on its own height, while the progress stays level with the first 26,
    // beside the first line of a title that wraps.
    title->y = height / 2;
    return height;
}

// Gives their height.
float addAwards(Group& parent, const Value& awards, float top, float room) {
    constexpr float side = 72, apart = 82;
    constexpr int most = 40;
    // The last icon needs no space after it: a room of 400 holds (400 + 82 - 72) / 82 = 5. A
    // narrower room than one icon still gets one, which also keeps the divisions below from
    // dividing by zero.
    const int inLine = std::max(1, int((room + apart - side) / apart));
    int count = 0;
    for (const Value& award : awards.items()) {
        // Awards beyond the fortieth are left out.
        if (count == most) break;
        const Point at{float(count % inLine) * apart + side / 2, top + gap + float(count / inLine) * apart + side / 2};
        addIcon(parent, at, side, Icon::item(award));
        count++;
    }
    // Lines are rounded up: 7 awards at 5 in a line take 2 lines, thus 164. Without awards it is
    // 0, and the body grows by nothing.
    return float((count + inLine - 1) / inLine) * apart;
}

// Title, detail and awards below one another. Gives their height.
float addBody(Group& parent, const Row& row, float room) {
    constexpr std::size_t longestDetail = 400;
    constexpr int mostDetailLines = 8;
    float height = 0;
    // A row without a title can still have progress, which addTitle draws as well.
    if (!row.title.empty() || row.progress.goal > 0) height = addTitle(parent, row, room);
    if (!row.detail.empty()) {
        const std::string detail = clipped(row.detail, longestDetail, mostDetailLines);
        height += addWrapped(parent, {0, height}, room, detail, {.size = 18, .colour = Colour::body})->height();
    }
    return height + addAwards(parent, row.awards, height, room);
}

// The label and the note of a cell, from the middle of their upper edge on. Gives their height.
float addCaption(Group& parent, const Cell& cell, float room) {
    constexpr float above = 4, tallest = 70;
    float height = 0;
    // Each text starts below the one before and takes at least 26; an empty one takes no room, so
    // a cell without words has a caption of height 0.
    const auto addLines = [&](const std::string& text, const TextStyle& style) {
        if (text.empty()) return;
        const auto lines = addFitted(parent, {0, height + above}, {room, tallest}, text, style, 0.5f);
        lines->anchorY = 0;
        height += std::max(textLine, lines->height() + above);
    };
    addLines(cell.label, {.size = 18});
    addLines(cell.note, {.size = 16, .colour = Colour::value});
    return height;
}
}

void LineView::show(ListLine newer) {
    // The look has to be taken first, since the next step moves the contents out of `newer`.
    std::string newLook = std::visit([](const auto& kind) { return lookOf(kind); }, newer);
    line = std::move(newer);
    if (newLook == look) return;
    look = std::move(newLook);
    clear();
    drawnDepth = std::visit([this](const auto& kind) { return build(kind); }, line) + gap;
}

float LineView::build(const Prose& prose) {
    constexpr std::size_t longest = 4000;
    constexpr float headingHeight = 32;
    if (!prose.isHeading)
        return addWrapped(*this, {edge, 0}, room - 2 * edge, clipped(prose.text, longest), {.colour = Colour::body})
                   ->height() +
               gap / 2;
    // A heading is fitted into its fixed height, while a paragraph wraps and grows, with half a
    // gap more below it.
    addFitted(*this, {edge, headingHeight / 2 + 2}, room - 2 * edge, prose.text,
        {.colour = Colour::heading, .face = TextStyle::title});
    return headingHeight;
}

// From the right edge inwards. Gives where they begin.
float LineView::drawButtons(const Row& row, Group& middle) {
    constexpr float single = 160, paired = 136, between = 12;
    float left = room - edge;
    // The stamp takes the place of the buttons, and its column is as wide as a single one.
    if (row.isDone) {
        middle.add<Image>("stamp_done", 72.f, 72.f)->x = left - single / 2;
        return left - single - between;
    }
    const float width = row.actions.size() > 1 ? paired : single;
    // Runs from the last button to the first, so that the first ends up leftmost. In a room of 700
    // two buttons have their middles at 614 and 466, and 386 is returned. Actions after the second
    // get no button.
    for (std::size_t index = std::min(row.actions.size(), mostButtons); index-- > 0; left -= width + between)
        addButton(middle, {left - width / 2, 0}, width, row.actions[index],
            [this, index] { press(std::get<Row>(line).actions[index]); });
    return left;
}

float LineView::build(const Row& row) {
    constexpr float lowest = 66, placeWidth = 46, between = 14, widestNote = 220;
    // Added first so that it lies behind the rest; its real height is set below, once the contents
    // are known.
    const auto ground = addGround(*this, row, {room, lowest});
    if (row.tap)
        onPress(
            *ground, [](bool) {},
            [this] {
                musicMod().play("button", 1);
                press({.run = std::get<Row>(line).tap});
            });

    // `middle` holds what is centred on the row's height, placed around y = 0, and `body` what
    // runs down from its top. Both get their y at the end.
    const auto body = add<Group>(), middle = add<Group>();
    // `left` and `right` close in on each other as place, icon, buttons and note take their share;
    // the body gets what remains between them, so it has to come last.
    float left = edge, right = drawButtons(row, *middle), tallest = 0;
    for (const Action& action : row.actions) tallest = std::max(tallest, heightOf(action));
    if (row.place > 0) {
        addPlace(*middle, {32, 0}, row.place);
        left += placeWidth;
    }
    if (row.icon.kind != Icon::Kind::none) {
        const float side = row.place > 0 ? 54 : 68;
        addIcon(*middle, {left + side / 2, 0}, side, row.icon, row.tap ? ItemTap::passes : ItemTap::tellsOfIt);
        left += side + between;
        // A side of 68 counts as 60, which with the padding makes a row of 80; beside a place, 54
        // counts as 46 and gives just the lowest height of 66.
        tallest = std::max(tallest, side - gap);
    }
    if (!row.note.empty()) {
        const TextStyle style{.size = row.place > 0 ? 20.f : 18.f, .colour = Colour::value, .isBold = true};
        // The note gets at most half of what is still free, so that the title keeps some room.
        const Size noteRoom{std::min(widestNote, (right - left) / 2), lowest - padding};
        right -= addFitted(*middle, {right, 0}, noteRoom, row.note, style, 1)->width() + between;
    }
    const float bodyHeight = addBody(*body, row, right - left);
    const float height = std::max(lowest, std::max(tallest, bodyHeight) + 2 * padding);
    ground->setSize({room, height});
    body->setXY(left, (height - bodyHeight) / 2);
    middle->y = height / 2;
    if (row.hasDot) add<Image>("red_dot")->setXY(room - 12, 12);
    return height;
}

float LineView::build(const CellLine& cells) {
    constexpr float largestIcon = 84;
    // There is a gap between cells but none after the last: 692 in 4 columns gives 167 each, as 4
    // * 167 + 3 * 8 = 692. A line with fewer cells keeps these widths. `columns` must not be 0.
    const float width = (room + gap) / float(cells.columns) - gap;
    const bool hasIcons =
        std::ranges::any_of(cells.cells, [](const Cell& cell) { return cell.icon.kind != Icon::Kind::none; });
    // The tick has its place beside a lone label, ticked or not, as long as there is some.
    const float captionRoom = width - (hasIcons ? gap : 2 * std::min(tickEdge + loneTick + 2, width / 4));
    // All captions are laid out before a cell is drawn, because the tallest sets the height of the
    // whole line. They have no parent until drawCell inserts them.
    std::vector<GroupPtr> captions;
    float captionHeight = 0;
    for (const Cell& cell : cells.cells) {
        captions.push_back(std::make_shared<Group>());
        captionHeight = std::max(captionHeight, addCaption(*captions.back(), cell, captionRoom));
    }
    // One icon in the line reserves the space in all its cells. With neither icons nor words the
    // space is kept as well.
    const float iconSide = hasIcons || captionHeight == 0 ? std::min(largestIcon, width - padding) : 0;
    // An icon of 84 over a caption of 26 makes 130; the caption alone would make 46 and is raised
    // to 48.
    const float height = std::max(48.f, iconSide + captionHeight + 2 * padding);
    for (std::size_t index = 0; index < cells.cells.size(); index++) {
        const float left = float(index) * (width + gap);
        drawCell(index, {left, 0, left + width, height}, iconSide, captions[index]);
    }
    return height;
}

void LineView::drawCell(std::size_t index, const Bounds& box, float iconSide, const GroupPtr& caption) {
    constexpr float dim = 0.5f;
    const Cell& cell = std::get<CellLine>(line).cells[index];
    const auto shown = add<Group>();
    // The group's origin is the middle of the cell, so positions below count from there: in a
    // height of 130, `top` is -55.
    shown->setXY(box.middle().x, box.middle().y);
    shown->add<Panel>(cell.isMarked ? "row_own" : "row", box.width(), box.height());
    // A refused cell takes taps too, so that the page can tell the player why.
    const bool takesTaps = cell.tap || !cell.refusal.empty();
    const float top = padding - box.height() / 2;
    addIcon(*shown, {0, top + iconSide / 2}, iconSide, cell.icon, takesTaps ? ItemTap::passes : ItemTap::tellsOfIt);
    shown->insert(caption);
    caption->y = top + iconSide;
    if (cell.isDone) {
        const float side = std::min({72.f, box.width(), box.height()});
        // The stamp lies on the icon, or on the middle of a cell that has none.
        shown->add<Image>("stamp_done", side, side)->y = iconSide > 0 ? top + iconSide / 2 : 0;
    }
    if (cell.isMarked) {
        const float side = iconSide > 0 ? 28 : loneTick;
        shown->add<Image>("check_on", side, side)->setXY(tickEdge + side / 2 - box.width() / 2, top - 6 + side / 2);
    }
    if (cell.hasDot) shown->add<Image>("red_dot")->setXY(box.width() / 2 - 12, top + 2);
    // Set on the group, so it dims the icon, caption and marks together.
    if (!cell.refusal.empty()) shown->alpha = dim;
    if (!takesTaps) return;
    btnClick(*shown, [this, index] {
        musicMod().play("button", 1);
        const Cell& now = std::get<CellLine>(line).cells[index];
        // Both go along, as the page looks at the refusal first and runs the deed only if that is
        // empty.
        press({.run = now.tap, .refusal = now.refusal});
    });
}
}
