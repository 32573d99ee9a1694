// A window onto content that is taller than it, moved by the finger. Its place is its upper left corner.
#pragma once
#include "engine/display/Group.h"
#include "ui/widgets/Draggable.h"

struct ScrollArea {
    float left = 0, top = 0, width = 400, height = 300;
    float bottomPadding = 0;
    const char* fade = nullptr;    // the picture over its lower edge while there is more: "fade_paper", "fade_lacquer"
};

class ScrollView : public Group, public Draggable {
public:
    explicit ScrollView(ScrollArea area);

    const GroupPtr& content() const { return inner; }    // from its upper left corner down
    // For a list of any length: a row between these depths of the content is made once it comes into sight.
    void whenSeen(float top, float bottom, std::function<void()> makeRow);
    void clearContent();                               // with the rows that were not made yet
    float contentY() const { return inner->y; }        // 0 at the top, negative further down
    void scrollTo(float contentY, double time = 0);    // no further than the content goes
    void takeFocus(const TouchEvent& event) override;
    void wheel(float points) override { scrollTo(contentY() + points); }

    std::function<void()> onMoved = {};    // while the content moves

protected:
    void measure();    // how far the content goes; it is asked by itself when rows come or go

private:
    struct Unseen {
        float top, bottom;
        std::function<void()> make;
    };
    bool isInSight(const Unseen& row) const;
    void makeRowsInSight();
    bool touch(const TouchEvent& event);
    void move(float contentY);
    void glide(double ms);

    const ScrollArea area;
    GroupPtr inner;
    std::vector<Unseen> unseen;
    float unseenEnd = 0;
    DisplayPtr fade;
    float lowest = 0;    // for `contentY`. Measured before a movement, as what is pressed shrinks
    float fingerY = 0;
    double fingerTime = 0;
    float speed = 0;    // points a ms
    bool isGliding = false;
    std::size_t measured = 0;    // how many rows there were
};
