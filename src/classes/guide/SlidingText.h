// Tells a story whose lines rise out of the dark, two at a time. Its end, or a touch, ends the step.
#pragma once
#include "ui/widgets/View.h"

class SlidingText : public View {
public:
    SlidingText(Group& layer, Value story);    // {strs, time1: to arrive, time2: to move up, time3: to fade}

private:
    void bringLine(int number);
    void makeRoom();
    void fadeOut();
    void finish();

    const Value story;
    DisplayPtr cover;
    GroupPtr textGroup;
    std::vector<DisplayPtr> lines;
};
