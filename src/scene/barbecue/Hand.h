// The player's finger on the kitchen table. What it taps is used at once; what it drags hangs on it until it is let go.
#pragma once
#include "engine/Callback.h"
#include "engine/display/Group.h"

namespace barbecue {
class Hand : public Group {
public:
    struct Thing {
        std::function<DisplayPtr()> lift;    // a picture of it to drag; null: there is nothing to take
        Callback<Point> drop;
        Callback<> tap;
    };
    void offer(DisplayObject& target, const Thing& thing);

private:
    DisplayPtr held;
};
}
