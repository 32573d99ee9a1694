// A window onto content that is taller than it, moved by the finger. Its place is its upper left corner.
#pragma once
#include "engine/display/Group.h"

struct ScrollArea {
    float left = 0, top = 0, width = 400, height = 300;
    float bottomPadding = 0;
};

class ScrollView : public Group {
public:
    explicit ScrollView(ScrollArea area);

    const GroupPtr& content() const { return inner; }    // from its upper left corner down
    float contentY() const { return inner->y; }          // 0 at the top, negative further down
    void scrollTo(float contentY, double time = 0);
    // A child hands over a touch that has become a drag.
    void takeFocus(const TouchEvent& event);

    std::function<void()> onMoved = {};    // while the content moves

private:
    GroupPtr inner;
    ScrollArea area;
};
