// A list of any length of which only a few rows exist: a row that leaves the window at one end is filled again and comes
// back at the other. A screen derives its list, says there what a row shows and where it stands, and calls `create`.
// The list's place is its upper left corner.
#pragma once
#include "engine/display/Colour.h"
#include "engine/display/Group.h"
#include "engine/display/Transition.h"
#include "ui/widgets/Draggable.h"

#include <deque>
#include <optional>

class Sprite;

class EndlessRow : public Group {
public:
    virtual void update(int newIndex) = 0;    // fills it for another item
    int index = 0;                            // of its item, from 1

private:
    friend class EndlessView;
    int filledIndex = 0;
};

struct EndlessList {
    int initContentCount = 0;    // the items that there are at first
    int minContentCount = 10;    // how many rows exist at most: enough for the window and what lies around it
    float width = 900, height = 600;
    float topPadding = 20, bottomPadding = 50;
    float reachedLimitMinY = -100;    // a row that stands higher may go to the other end
    bool bounce = true;
    bool getMoreFlag = true;
    std::optional<Colour> bgColor = {};
    float bgAlpha = 0.01f;
};

class EndlessView : public Group, public Draggable {
public:
    using Row = std::shared_ptr<EndlessRow>;

    void create(const EndlessList& list);

    // How many items there are now. The list moves by so many points to show the new ones; 0: it stays.
    void setContentMax(int count, std::optional<float> dy = {});
    void setMoreFlag(bool flag) { getMoreFlag = flag; }    // whether a pull beyond the end asks for more items

    float contentY() const { return content->y; }    // 0 at first, negative further down
    void contentMove(float y);
    void groupMove(float dy);             // glides there
    void scrollViewToIndex(int index);    // brings its row to the top

    const std::deque<Row>& getContents() const { return contents; }    // by index
    void hide();
    void show();
    bool lock = false;    // takes no touches

    void takeFocus(const TouchEvent& event) override;
    void wheel(float points) override;

protected:
    struct More {
        int count;    // of all items
        std::optional<float> dy = {};
    };

    virtual Row createContent(int index) = 0;
    virtual std::optional<Point> calContentPos(int index) const;    // none beyond the last item; else in two columns
    virtual void getMoreContent(std::function<void(More)> answer) { answer({contentMax}); }
    virtual void reachedTop() {}
    virtual void reachedBottom() { askForMore(); }
    virtual void contentUpdate() {}    // a hundred times a second

    // What differs in a list that grows upwards
    virtual void reachedLimit(float dy);             // sends rows to the other end after a move
    virtual void fitLimits(const Bounds& row);       // lets the content move as far as this row needs
    virtual float growth() const { return -100; }    // how far it moves to show new items

    void askForMore();
    Row recycle(bool isForward);    // the row that went to the other end, none if there is no item for it there
    float screenY(const Row& row) const { return row->y + content->y; }

    EndlessList look;
    std::deque<Row> contents;
    float yMin = 0, yMax = 0;    // the content rests between them

private:
    void fillPool();
    void recycleAfter(float dy);
    void place(float y);
    bool isBeyondEnd() const { return content->y > yMax || content->y < yMin; }
    void stopAtEnd();
    void tick();
    bool touch(const TouchEvent& event);
    void release(const TouchEvent& event);
    void applyAtRest(const More& more);
    void showLoading(bool isShown);
    bool isBouncing() const { return !bounceTransition.expired(); }

    GroupPtr window, content;
    int contentMax = 0;
    bool getMoreFlag = true;
    float velocityY = 0;    // points a tick
    struct {
        float contentY, y;
        double time;
    } dragStart{};
    Transition::Handle bounceTransition;
    Timer::Handle runTimer, getTimer;
    std::shared_ptr<Sprite> loading;
};
