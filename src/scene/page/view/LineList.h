// The list of a page. Only the lines in sight exist, each as high as it needs, and nothing is ever measured beyond them:
// the content of the scroll view begins with the first line that exists, and is shifted whenever that changes.
#pragma once
#include "scene/page/view/LineView.h"
#include "ui/widgets/ScrollView.h"

#include <deque>

namespace page {
class LineList : public ScrollView {
public:
    LineList(const Bounds& box, Press toPage, int firstLine = 0);

    void show(std::shared_ptr<const Contents> newer);    // what is in sight stays where it is
    int firstLine() const { return first; }
    float neededHeight() const;    // beyond all bounds while lines are missing

private:
    std::shared_ptr<LineView> lineFor(int index);
    void fill();
    void stack();
    float depth() const;
    bool hasLastLine() const { return first + std::ssize(lines) >= contents->lineCount(); }

    const Size window;
    const Press press;
    std::shared_ptr<const Contents> contents;
    int first;
    std::deque<std::shared_ptr<LineView>> lines;
    std::vector<std::shared_ptr<LineView>> spare;
};
}
