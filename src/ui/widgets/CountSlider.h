// Chooses a count from 1 up.
#pragma once
#include "engine/display/Group.h"
#include "engine/display/Text.h"

struct CountRange {
    float width = 250, height = 44;
    std::int64_t maxValue = 1, value = 1;
    bool showNum = true;         // the chosen count, before the bar
    bool hideHaveNum = false;    // else the most that can be chosen stands behind it
    std::vector<std::function<void(std::int64_t)>> updateUi = {};    // told of every change, by whatever it came
};

class CountSlider : public Group {
public:
    explicit CountSlider(CountRange range);

    void setValue(std::int64_t count);    // within the range
    void setMaxValue(std::int64_t most);
    std::int64_t value() const { return range.value; }

private:
    void show();
    bool touch(const TouchEvent& event);

    CountRange range;
    DisplayPtr filled, knob;
    std::shared_ptr<Text> chosen, most;
};
