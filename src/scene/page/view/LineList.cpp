/*
 * Keeps a short run of line views alive around the window of a scroll view, and moves it through
 * the contents. `first` is the index of the front line, and the content's y is where that line
 * begins, so the two have to change together. A new version of the contents comes through show(),
 * a movement through fill(); both end in stack() when lines have come, gone or changed height.
 */
#include "scene/page/view/LineList.h"

#include <limits>

namespace page {
namespace {
constexpr float margin = 60;    // beyond the window that is kept filled
constexpr float lastGap = 8;
}

LineList::LineList(const Bounds& box, Press toPage, int firstLine)
    : ScrollView(
          {.left = box.xMin, .top = box.yMin, .width = box.width(), .height = box.height(), .fade = "fade_paper"}),
      window{box.width(), box.height()}, press(std::move(toPage)), first(firstLine) {
    onMoved = [this] { fill(); };
}

void LineList::show(std::shared_ptr<const Contents> newer) {
    const float depthBefore = depth();
    const int countBefore = contents ? contents->lineCount() : 0, count = newer->lineCount();
    // Up to 16 short of the end still counts as being there, and so does a list that has shown
    // nothing yet.
    const bool wasAtEnd = !contents || (hasLastLine() && contentY() + depthBefore <= window.height + 2 * lastGap);
    contents = std::move(newer);
    const bool jumpsToEnd = first >= count || (contents->followsEnd && wasAtEnd && count != countBefore);
    // Either all lines go, or just those whose index the shorter list no longer has.
    while (!lines.empty() && (jumpsToEnd || first + std::ssize(lines) > count)) {
        lines.back()->removeSelf();
        lines.pop_back();
    }
    if (jumpsToEnd) first = std::max(0, count - 1);
    for (int index = first; const auto& line : lines) line->show(contents->lineAt(index++));
    if (count == countBefore && depth() == depthBefore) return stack();    // and it glides on

    if (jumpsToEnd) content()->y = 0;
    fill();
    // The last line's own gap of 8 ends up below the window: with 600 of height and 900 of lines
    // this is -292.
    const float endY = window.height + lastGap - depth();
    if (hasLastLine() && (contentY() < endY || (contents->followsEnd && wasAtEnd))) content()->y = endY;
    // The shift may have opened room above, which needs lines too.
    fill();
    stack();
    scrollTo(contentY());
}

std::shared_ptr<LineView> LineList::lineFor(int index) {
    if (spare.empty()) spare.push_back(content()->add<LineView>(window.width, press));
    const auto line = std::move(spare.back());
    spare.pop_back();
    line->show(contents->lineAt(index));
    return line;
}

// A line that has left at one end comes back at the other.
void LineList::fill() {
    // The view can be moved before it has been given contents.
    if (!contents) return;
    float& top = content()->y;
    const std::pair before(first, lines.size());
    // The top moves down by the depth of the line that goes, so the others stay where they are on
    // the screen. One line is kept as the anchor to build on.
    while (lines.size() > 1 && top + lines.front()->depth() <= -margin) {
        top += lines.front()->depth();
        spare.push_back(lines.front());
        lines.pop_front();
        first++;
    }
    while (lines.size() > 1 && top + depth() - lines.back()->depth() >= window.height + margin) {
        spare.push_back(lines.back());
        lines.pop_back();
    }
    while (!hasLastLine() && top + depth() < window.height + margin)
        lines.push_back(lineFor(first + int(lines.size())));
    while (first > 0 && top > -margin) {
        lines.push_front(lineFor(--first));
        top -= lines.front()->depth();
    }
    // Those not reused in this pass are taken off the screen, so `spare` is empty between calls.
    for (const auto& line : std::exchange(spare, {})) line->removeSelf();
    if (before != std::pair(first, lines.size())) stack();
}

void LineList::stack() {
    // Depths of 74 and 90 put the lines at 0, 74 and 164.
    for (float y = 0; const auto& line : lines) line->y = std::exchange(y, y + line->depth());
    measure();
}

float LineList::neededHeight() const {
    // The sum covers existing lines alone, so it is the whole height just when both ends exist.
    return first == 0 && hasLastLine() ? depth() : std::numeric_limits<float>::max();
}

float LineList::depth() const {
    float sum = 0;
    for (const auto& line : lines) sum += line->depth();
    return sum;
}
}
