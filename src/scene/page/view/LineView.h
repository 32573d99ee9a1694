// One line of a page's list on the screen: a row, a line of cells, a heading or a paragraph. Its place is its upper left
// corner.
#pragma once
#include "engine/Callback.h"
#include "engine/display/Group.h"
#include "scene/page/view/Contents.h"

namespace page {
using Press = Callback<Action>;    // the page carries it out

class LineView : public Group {
public:
    LineView(float lineWidth, Press toPage) : room(lineWidth), press(std::move(toPage)) {}

    // Draws only if it looks different; its taps are those of the new line in any case.
    void show(ListLine newer);
    float depth() const { return drawnDepth; }    // with the gap below it
    const ListLine& shown() const { return line; }

private:
    float build(const Prose& prose);
    float build(const Row& row);
    float build(const CellLine& cells);
    float drawButtons(const Row& row, Group& middle);
    void drawCell(std::size_t index, const Bounds& box, float iconSide, const GroupPtr& caption);

    const float room;
    const Press press;
    ListLine line;
    std::string look;
    float drawnDepth = 0;
};
}
