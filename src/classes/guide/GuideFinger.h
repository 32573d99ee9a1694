// Shows where to tap or how to swipe. Where its drawn hand is absent, a ring beats in its place.
#pragma once
#include "ui/widgets/Sprite.h"

class GuideFinger : public Group {
public:
    GuideFinger();

    void pointAt(Point target);                    // goes there and taps
    void slide(Point from, const Value& swipe);    // [dx, dy, time], again and again

private:
    void rest();

    const SpritePtr hand;
};
