/*
 * Gathers what a tab writes into adjoining sections, each with a function that makes a line only
 * when it is asked for. A line is found by its index over all sections. As it is made anew each
 * time, nothing set on it lasts, so a dot put on a line is remembered by index and set again
 * whenever that line is made. The buttons of the foot are stored as they are and keep their dots.
 */
#include "scene/page/Sheet.h"

#include "modules/player/item/ItemMod.h"
#include "scene/page/view/Contents.h"
#include "scene/page/words.h"
#include "tools/text.h"
#include "value/lists.h"

#include <algorithm>

namespace page {
namespace {
// Of all sections together, and of the cells of one call.
constexpr int mostLines = 1'000'000;
constexpr int mostSearched = 200;    // for dots, each second, and for a button

// With a record at every position. A list that has is not copied, however long it is.
Value listOf(const Value& records) { return records.size() == records.length() ? records : joined({records}); }

bool hasLineDot(const Prose&) { return false; }
bool hasLineDot(const CellLine& line) { return std::ranges::any_of(line.cells, &Cell::hasDot); }
// A finished row has a stamp in place of its buttons, so their dots no longer count, though its
// own does.
bool hasLineDot(const Row& row) { return row.hasDot || (!row.isDone && std::ranges::any_of(row.actions, hasDot)); }

// These put a dot on the first thing that can be done there, and give whether there is one.
bool putDot(std::vector<Action>& actions) {
    // Of a plain, a refused and an open button, the third gets the dot.
    const auto first = std::ranges::find_if(actions,
        [](const Action& action) { return action.run && action.refusal.empty() && action.style != Action::plain; });
    // The assignment is meant: it sets the dot and yields true.
    return first != actions.end() && (first->hasDot = true);
}
// The dot of a row that has but one button stands on that.
void moveDotToButton(Row& row) {
    if (!row.hasDot || row.tap || row.isDone || row.actions.size() != 1) return;
    Action& only = row.actions.front();
    // If the button is grey, the row keeps its dot. The inner assignment yields false, which the
    // negation turns into the true of the button.
    if (only.run && only.refusal.empty()) only.hasDot = !(row.hasDot = false);
}

bool putDot(Prose&) { return false; }
bool putDot(Row& row) { return !row.isDone && putDot(row.actions); }
bool putDot(CellLine& line) {
    const auto first = std::ranges::find_if(
        line.cells, [](const Cell& cell) { return cell.tap && cell.refusal.empty() && !cell.isDone; });
    return first != line.cells.end() && (first->hasDot = true);
}
}

Action claimButton(Deed claim, bool canClaim) {
    return {.label = common("CLAIM"),
        .run = std::move(claim),
        .refusal = canClaim ? "" : common("NOTHING_TO_CLAIM"),
        .hasDot = canClaim};
}

Action claimAllButton(Deed claim, bool canClaim) {
    Action all = claimButton(std::move(claim), canClaim);
    all.label = common("CLAIM_ALL");
    return all;
}

bool hasDot(const Action& action) { return action.hasDot && action.refusal.empty(); }

bool Contents::hasAnyDot() const {
    if (lineWithDot >= 0 || std::ranges::any_of(buttons, hasDot)) return true;
    for (int index = 0; index < std::min(lineCount(), mostSearched); index++)
        if (std::visit([](const auto& line) { return hasLineDot(line); }, lineAt(index))) return true;
    return false;
}

// Why the buttons of this label cannot be used; empty if there is none, or if at least one of them
// is open. The foot is gathered before the rows, so of several refusals the one of the foot is
// told.
std::string Contents::refusalOf(const std::string& label) const {
    std::vector<Action> all = buttons;
    for (int index = 0; index < std::min(lineCount(), mostSearched); index++)
        if (const ListLine line = lineAt(index); const auto* row = std::get_if<Row>(&line))
            all.insert(all.end(), row->actions.begin(), row->actions.end());
    std::erase_if(all, [&](const Action& one) { return one.label != label; });
    const bool isOffered = std::ranges::any_of(all, [](const Action& one) { return one.refusal.empty(); });
    return all.empty() || isOffered ? "" : all.front().refusal;
}

// The dot set on a line here is lost with that copy; it only tells whether there is something to
// do. What stays is the index, by which lineAt sets the dot again. The foot is tried only if no
// searched line has anything.
void Contents::putDotOnFirstDeed() {
    for (int index = 0; index < std::min(lineCount(), mostSearched); index++) {
        ListLine line = lineAt(index);
        if (!std::visit([](auto& kind) { return putDot(kind); }, line)) continue;
        lineWithDot = index;
        return;
    }
    putDot(buttons);
}

ListLine Contents::lineAt(int index) const {
    const Section& section = *std::ranges::upper_bound(sections, index, {}, &Section::end);
    ListLine line = section.lineOf(index - section.begin);
    if (auto* row = std::get_if<Row>(&line)) moveDotToButton(*row);
    if (index == lineWithDot) std::visit([](auto& kind) { putDot(kind); }, line);
    return line;
}

// Lines beyond the limit are cut off, and a count of zero or less adds nothing. So no section is
// empty and their ends rise, which the search in lineAt relies on.
void Contents::addLines(int count, std::function<ListLine(int)> lineOf) {
    count = std::min(count, mostLines - lineCount());
    if (count > 0) sections.push_back({lineCount(), lineCount() + count, std::move(lineOf)});
}

void Sheet::status(const std::string& label, const std::string& value) { contents.statuses.push_back({label, value}); }

void Sheet::holding(const Value& itemType, const Value& itemId, const Value& activityId) {
    const Icon icon = Icon::item(itemType, itemId);
    contents.statuses.push_back(
        {itemName(icon.what), amount(itemMod().getItemNum(itemType, itemId, activityId)), icon});
}

// Once the moment has come there is none, though what follows may only be known with the next sync.
void Sheet::countdown(const std::string& label, const Value& end) {
    if (hasPassed(end)) return;
    contents.countdownLabel = label;
    contents.countdownEnd = end;
}

void Sheet::grid(PlayGrid board) { contents.grid = std::move(board); }

void Sheet::heading(const std::string& text) {
    contents.addLines(1, [text](int) { return Prose{text, true}; });
}

void Sheet::paragraph(const std::string& text) {
    if (text.empty()) return;
    std::vector<std::string> lines = split(text, "\n");
    // Counted first, since the capture below moves the lines away and arguments are evaluated in
    // no fixed order.
    const int count = int(lines.size());
    contents.addLines(count, [lines = std::move(lines)](int index) { return Prose{lines[index]}; });
}

void Sheet::row(Row row) {
    contents.addLines(1, [row = std::move(row)](int) { return row; });
}

void Sheet::rows(const Value& records, std::function<Row(const Value&)> rowOf) {
    const Value list = listOf(records);
    // Lines count from 0, records from 1. The function keeps its own list, as it is asked after
    // the sheet is written.
    contents.addLines(list.length(), [list, rowOf = std::move(rowOf)](int index) { return rowOf(list[index + 1]); });
}

void Sheet::numberedRows(int count, std::function<Row(int)> rowOf) {
    contents.addLines(count, [rowOf = std::move(rowOf)](int index) { return rowOf(index + 1); });
}

void Sheet::cells(const Value& records, std::function<Cell(const Value&)> cellOf, int columns) {
    const Value list = listOf(records);
    const auto cellAt = [list, cellOf = std::move(cellOf)](int number) { return cellOf(list[number]); };
    numberedCells(list.length(), cellAt, columns);
}

void Sheet::numberedCells(int count, std::function<Cell(int)> cellOf, int columns) {
    constexpr int mostColumns = 16;
    // The count of lines is divided by this, so the number that stands in when none is named must
    // be above zero.
    columns = columns > 0 ? std::min(columns, mostColumns) : contents.columns;
    // Bounded before the rounding up below, whose sum then cannot overflow.
    count = std::clamp(count, 0, mostLines);
    // Rounded up: 10 cells in 4 columns make (10 + 3) / 4 = 3 lines. The last one, at index 2,
    // starts at 8 and holds only cells 9 and 10.
    contents.addLines((count + columns - 1) / columns, [=, cellOf = std::move(cellOf)](int index) {
        CellLine line{{}, columns};
        for (int before = index * columns; before < std::min(count, (index + 1) * columns); before++)
            line.cells.push_back(cellOf(before + 1));
        return line;
    });
}

void Sheet::whenEmpty(const std::string& text) { contents.emptyText = text; }

void Sheet::openAt(int line) { contents.opensAt = std::max(line, 0); }

void Sheet::followEnd() { contents.followsEnd = true; }

void Sheet::button(Action action) { contents.buttons.push_back(std::move(action)); }

void Sheet::input(Input input) { contents.input = std::move(input); }
}
