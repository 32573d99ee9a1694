// A sheet as it was written, for those who draw it.
#pragma once
#include "scene/page/PlayGrid.h"
#include "scene/page/Row.h"

#include <optional>
#include <variant>

namespace page {
struct Prose {
    std::string text;
    bool isHeading = false;
};

struct CellLine {
    std::vector<Cell> cells;
    int columns;
};

using ListLine = std::variant<Prose, Row, CellLine>;

struct Status {
    std::string label, value;
    Icon icon = {};
};

bool hasDot(const Action& action);    // a red one; not while it is refused

struct Contents {
    explicit Contents(int cellsInLine) : columns(cellsInLine) {}

    int lineCount() const { return sections.empty() ? 0 : sections.back().end; }
    ListLine lineAt(int index) const;    // from 0
    bool hasAnyDot() const;              // on a line or a button
    // Why the buttons of this label are grey; empty if there is none, or one that isn't.
    std::string refusalOf(const std::string& label) const;
    void putDotOnFirstDeed();    // what can be done here first, in the list rather than at the foot
    void addLines(int count, std::function<ListLine(int index)> lineOf);

    int columns;    // of a grid that names none
    std::vector<Status> statuses;
    std::string countdownLabel;
    Value countdownEnd;
    std::string emptyText;
    int opensAt = 0;
    bool followsEnd = false;
    std::vector<Action> buttons;
    std::optional<Input> input;
    std::optional<PlayGrid> grid;

private:
    struct Section {
        int begin, end;
        std::function<ListLine(int index)> lineOf;
    };
    std::vector<Section> sections;
    int lineWithDot = -1;
};
}
