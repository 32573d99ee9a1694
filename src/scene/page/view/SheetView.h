// A sheet on the screen: its banner, its list and its foot.
#pragma once
#include "scene/page/view/LineList.h"

class Text;

namespace page {
class PlayGridView;
class TypingLine;

class SheetView : public Group {
public:
    SheetView(const Bounds& box, std::string bannerTitle, Press toPage);

    int columns() const;    // how many cells fit side by side
    void show(std::shared_ptr<const Contents> newer);
    void startAnew() { hasOtherList = true; }    // what is shown next begins at its top

    bool holdsAll() const { return neededHeight() <= room.height(); }
    float neededHeight() const;    // beyond all bounds if only a part of the list is there to be measured
    float lowerEdge() const { return room.yMax; }
    void setLowerEdge(float y);

private:
    void showBanner();
    void showGrid();
    void showFoot();
    void showList();
    void addTypingLine(float width, float y);
    void sendTyped();

    Bounds room;
    const std::string title;
    const Press press;
    std::shared_ptr<const Contents> contents;

    struct Part {
        bool needsDrawing(std::string newLook);    // empties it if so

        GroupPtr group;
        std::string look = {};
        float depth = 0;    // with the gap beside it
    };
    std::shared_ptr<Text> clock;    // of the banner
    Part banner{add<Group>()}, foot{add<Group>()}, emptyWords{add<Group>()};
    std::shared_ptr<PlayGridView> grid;
    Bounds beside = room;    // what the grid leaves to the list and the foot
    std::shared_ptr<LineList> list;
    Bounds listBox;
    bool hasOtherList = false;
    std::shared_ptr<TypingLine> typing;
};
}
