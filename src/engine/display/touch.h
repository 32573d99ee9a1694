// What a finger does. Positions are content points.
#pragma once
#include <functional>

class DisplayObject;

struct TouchEvent {
    enum Phase { began, moved, ended, cancelled } phase;
    float x, y, xStart, yStart;
    double time = 0;    // uptime in ms
    DisplayObject* target = nullptr;
};

struct TapEvent {
    float x, y;
    DisplayObject* target = nullptr;
};

// Returning true keeps the event from the objects below.
using TouchListener = std::function<bool(const TouchEvent&)>;
using TapListener = std::function<bool(const TapEvent&)>;
