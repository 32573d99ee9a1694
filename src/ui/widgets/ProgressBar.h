// A bar that fills.
#pragma once
#include "engine/display/Group.h"

class ProgressBar : public Group {
public:
    ProgressBar(float width, double ratio);

    void setRatio(double ratio, double time = 300);    // ms, 0: at once

private:
    const float room;
    DisplayPtr bar;
};
