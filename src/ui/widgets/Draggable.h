// What moves when something inside it is dragged: a press on a button there goes over to it once it has become a drag.
#pragma once
#include "engine/display/touch.h"
#include "engine/display/wheel.h"

class Draggable : public Wheeled {
public:
    enum class Way { none, upAndDown, sideways };

    virtual void takeFocus(const TouchEvent& event) = 0;    // takes over the touch
    Way dragWay() const { return way; }

protected:
    explicit Draggable(Way draggedAlong = Way::upAndDown) : way(draggedAlong) {}
    ~Draggable() = default;

    Way way;
};
