// Knows where the screen was touched last, whatever takes the touch.
#pragma once
#include "engine/registry.h"

class GlobalTouchRect {
public:
    GlobalTouchRect();

    float touchX = 0, touchY = 0;
};

inline GlobalTouchRect& globalTouchRect() { return process<GlobalTouchRect>(); }
