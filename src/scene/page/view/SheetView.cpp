/*
 * Lays out a sheet in its box from the edges inwards: banner on top, board at the left, foot
 * below, and the list in what remains. `show` keeps that order because each step reads what the
 * earlier ones leave, in `banner.depth`, `beside.xMin` and `foot.depth`. Banner, foot and empty
 * words remember the look they were drawn with and are drawn again when it changes. Presses from
 * the board, the list and the foot pass through `press`, which ends typing before the page acts.
 */
#include "scene/page/view/SheetView.h"

#include "engine/display/Text.h"
#include "scene/page/view/PlayGridView.h"
#include "scene/page/view/TypingLine.h"
#include "scene/page/view/banner.h"
#include "scene/page/view/pieces.h"
#include "scene/page/words.h"
#include "ui/widgets/UiCommon.h"

#include <limits>

namespace page {
namespace {
constexpr float betweenParts = 10;
}

SheetView::SheetView(const Bounds& box, std::string bannerTitle, Press toPage)
    : room(box), title(std::move(bannerTitle)), press([this, toPage = std::move(toPage)](const Action& action) {
          if (typing) typing->endEditing();
          toPage(action);
      }) {
    banner.group->setXY(room.xMin, room.yMin);
}

int SheetView::columns() const {
    constexpr float narrowestCell = 148;
    // The fraction is dropped: a width of 800 gives 5 cells.
    return int(room.width() / narrowestCell);
}

// Tells whether there is something to draw, not merely whether the look changed. A look that
// becomes empty clears the part and returns false, and the depth of 0 gives its room to the
// neighbours. Whoever draws a part that takes up room must set its depth again.
bool SheetView::Part::needsDrawing(std::string newLook) {
    if (newLook == look) return false;
    look = std::move(newLook);
    group->clear();
    depth = 0;
    return !look.empty();
}

void SheetView::show(std::shared_ptr<const Contents> newer) {
    contents = std::move(newer);
    showBanner();
    showGrid();
    showFoot();
    showList();
}

void SheetView::setLowerEdge(float y) {
    room.yMax = beside.yMax = y;
    // The foot's look does not contain its height on the screen, so it is given one that no foot
    // has, and the foot is drawn at the new edge. Board and list notice the change by their own
    // length and box.
    foot.look = "elsewhere";
    show(contents);
}

float SheetView::neededHeight() const {
    constexpr float aroundWords = 24;
    if (contents->grid) return std::numeric_limits<float>::max();
    // The words stand in the list's place, so the larger of the two counts. Words 40 high ask for
    // 88.
    const float words = emptyWords.look.empty() ? 0 : emptyWords.group->size().height + 2 * aroundWords;
    return banner.depth + std::max(words, list->neededHeight()) + foot.depth;
}

void SheetView::showBanner() {
    // All digits are equally wide, so a second that passes changes the clock alone.
    std::string look =
        contents->countdownEnd ? lookOfAll(contents->countdownLabel, timeLeft(contents->countdownEnd).size()) : "";
    for (const Status& status : contents->statuses) look += lookOf(status.icon) + lookOfAll(status.label, status.value);
    if (banner.needsDrawing(look)) {
        const Banner drawn = drawBanner(*banner.group, room.width(), title, *contents);
        banner.depth = drawn.height + betweenParts;
        // Kept so that the time can be set later without drawing the banner again.
        clock = drawn.clock;
    } else if (clock && contents->countdownEnd) setClock(*clock, contents->countdownEnd);
}

void SheetView::showGrid() {
    const float length = room.height() - banner.depth;
    if (grid && (!contents->grid || grid->length != length)) std::exchange(grid, nullptr)->removeSelf();
    // Set before the early return, so that the list and the foot get the full width back when the
    // board goes.
    beside.xMin = room.xMin + (contents->grid ? length + betweenParts : 0);
    if (!contents->grid) return;
    if (!grid) grid = add<PlayGridView>(length, press);
    grid->setXY(room.xMin, room.yMin + banner.depth);
    grid->show(*contents->grid);
}

// The buttons stand in the middle, or beside the line to type in.
void SheetView::showFoot() {
    constexpr std::size_t mostButtons = 4;
    constexpr float between = 16, widest = 200, besideInput = 132;
    std::vector<Action> buttons = contents->buttons;
    buttons.resize(std::min(buttons.size(), contents->input ? mostButtons / 2 : mostButtons));
    const std::size_t sendButton = buttons.size();
    std::string look;
    if (const auto& input = contents->input) {
        buttons.push_back({.label = input->label.empty() ? common("SEND") : input->label});
        look = lookOfAll(input->placeholder, input->mostLetters);
    }
    // The left edge is part of the look because a board that comes or goes moves the buttons. It
    // is added per button, so a foot with no buttons and no input keeps an empty look.
    for (const Action& action : buttons) look += lookOf(action) + lookOfAll(beside.xMin);
    if (!foot.needsDrawing(look)) {
        if (!contents->input) typing = nullptr;
        return;
    }

    float height = 0;
    for (const Action& action : buttons) height = std::max(height, heightOf(action));
    foot.depth = height + betweenParts;
    const float count = float(buttons.size()), top = room.yMax - height;
    // Across 800, four buttons are 188 wide and leave no rest. Two are 200 wide and leave 384, so
    // the first begins 192 in. With an input, one button and the send button take 132 each; the
    // rest is 520, and the line to type in gets 504.
    const float width = contents->input ? besideInput : std::min(widest, (beside.width() + between) / count - between);
    const float rest = beside.width() - count * (width + between) + between;
    float left = beside.xMin + (contents->input ? rest : rest / 2);
    // The action is looked up in `contents` at the tap. Newer contents that look the same leave
    // these buttons standing, yet the tap runs the newer action.
    for (std::size_t index = 0; index < buttons.size(); index++, left += width + between)
        addButton(*foot.group, {left + width / 2, top + heightOf(buttons[index]) / 2}, width, buttons[index],
            [=, this] { index == sendButton ? sendTyped() : press(contents->buttons[index]); });
    if (contents->input) addTypingLine(rest - between, top + heightOf(buttons.back()) / 2);
    else typing = nullptr;
}

// With what was typed into the one before it.
void SheetView::addTypingLine(float width, float y) {
    // The foot has been cleared by now, but `typing` still holds the old line, so its text must be
    // read before it is replaced.
    const std::string typed = typing ? typing->text() : "";
    const Input& input = *contents->input;
    typing = foot.group->add<TypingLine>(width, input.placeholder, input.mostLetters, [this] { sendTyped(); });
    typing->setXY(beside.xMin + width / 2, y);
    typing->setText(typed);
}

void SheetView::sendTyped() {
    const std::string typed = typing->text();
    if (!contents->input->send) return;
    if (typed.empty()) return uiCommon().prompt(common("WRITE_FIRST"));
    // Empties the line only if it still holds what was sent, so that words typed in the meantime
    // are kept.
    const auto forget = whileAlive([this, typed] {
        if (typing && typing->text() == typed) typing->setText({});
    });
    press(
        {.run = [typed, forget, send = contents->input->send](const Done& done) { send(typed, done.after(forget)); }});
}

void SheetView::showList() {
    const Bounds box{beside.xMin, room.yMin + banner.depth, room.xMax, room.yMax - foot.depth};
    // The mark left by `startAnew` is used up here. A list that merely gets another box is made
    // anew at the line it had reached; another list opens where its contents say.
    const bool keepsPlace = !std::exchange(hasOtherList, false) && list;
    if (!keepsPlace || box != listBox) {
        const int firstLine = keepsPlace ? list->firstLine() : contents->opensAt;
        if (list) list->removeSelf();
        list = add<LineList>(box, press, firstLine);
        listBox = box;
    }
    list->show(contents);

    const std::string text = contents->lineCount() > 0 ? "" : contents->emptyText;
    if (emptyWords.needsDrawing(text))
        emptyWords.group->add<Text>(
            clipped(text, 300, 4), TextStyle{.colour = Colour::faint, .width = box.width() - 120});
    emptyWords.group->setXY(box.middle().x, box.middle().y);
}
}
