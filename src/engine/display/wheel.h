// The mouse's wheel moves the list under the pointer.
#pragma once
#include "engine/display/geometry.h"

class Wheeled {
public:
    virtual void wheel(float points) = 0;    // more than 0: towards the list's beginning

protected:
    ~Wheeled() = default;
};

// Only a list that holds the frontmost object at this place moves: not one behind a box.
void turnWheel(Point at, float points);
