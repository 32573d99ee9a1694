// A row of cells of any length that is dragged sideways. Only the cells in and around the window exist; they are filled
// again as others come in. Its place is the window's middle.
#pragma once
#include "engine/display/Group.h"
#include "ui/widgets/Draggable.h"

class EndlessCell : public Group {
public:
    virtual void updateContent(int newIndex) = 0;    // fills it for another item

private:
    friend class EndlessViewHorizontal;
    bool showContent = true;    // it stands in or around the window
};

struct EndlessStrip {
    float contentWidth, contentHeight;
    int maxContentNum;    // how many items there are
    bool notMoving = false;
    bool initAll = false;    // makes all cells at once
    bool isBack = false;     // each new cell goes behind the others
};

class EndlessViewHorizontal : public Group, public Draggable {
public:
    using Cell = std::shared_ptr<EndlessCell>;

    EndlessViewHorizontal() : Draggable(Way::none) {}
    void create(const EndlessStrip& strip);

    void movingToIndex(int index);                   // the window then begins between this cell and the one before it
    float contentX() const { return content->x; }    // 0 at first, negative further on

    void takeFocus(const TouchEvent& event) override;
    void wheel(float points) override;

protected:
    virtual Cell createContent(int index) = 0;
    virtual float calContentX(int index) const = 0;    // of its middle or edge, from the window's left edge
    // Asked at every move that meets the end. Answers with the number of all items.
    virtual void getMoreContent(std::function<void(int)> answer) { answer(0); }

private:
    void addCell(int index);
    bool isNear(float x) const;
    float end() const;
    void moveTo(float x);
    void showCells();
    bool touch(const TouchEvent& event);
    void glide(float speed);
    void askForMore();
    void showLoading(bool isShown);

    EndlessStrip look{};
    GroupPtr content;
    std::vector<Cell> cells;
    float cellWidth = 0;
    struct {
        float contentX, x;
        double time;
    } dragStart{};
    Timer::Handle inertia;
    GroupPtr loading;
    std::shared_ptr<class Sprite> loadingSprite;
};
