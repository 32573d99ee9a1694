// The floating button that opens the console. It can be dragged, and comes to rest at the nearer edge.
#pragma once
#include "engine/display/Group.h"

namespace console {
class CheatButton : public Group {
public:
    CheatButton();

private:
    bool touch(const TouchEvent& event);
    void comeToRest();

    const float left, right, restX;    // of its travel
    Point grabbed;                     // from the finger to its middle
    Timer::Handle fading;
    std::weak_ptr<Group> window;
};
}
