// The small things in boxes that are touched or that move by themselves, and what each is made from.
#pragma once
#include "engine/Callback.h"
#include "engine/display/Group.h"
#include "engine/display/Text.h"
#include "value/value.h"

#include <array>
#include <string>

struct CheckText {
    std::string label;
    bool selectedFlag = false;
    bool boxIsLeft = true;
    Colour colorId = Colour::ink;
    float size = 20;
    Callback<bool> listener = {};    // the new state
};

class CheckGroup : public Group {
public:
    explicit CheckGroup(CheckText check);

    void changeSelect();    // flips it and tells the listener
    bool isSelected() const { return selected; }

private:
    Callback<bool> listener;
    bool selected;
    DisplayPtr mark;
};

// Chooses a count from 1 to `maxValue`.
struct CountRange {
    float width = 300;
    std::int64_t maxValue = 1, value = 1;
    bool showNum = true;
    bool hideHaveNum = false;    // else the most that can be chosen stands at its end
    std::vector<std::function<void(std::int64_t)>> updateUi = {};    // called with every change, by whatever it came
};

class CountSlider : public Group {
public:
    explicit CountSlider(CountRange range);

    void setValue(std::int64_t count);
    std::int64_t value() const { return range.value; }

private:
    CountRange range;
    DisplayPtr knob, bar;
    std::shared_ptr<Text> number;
};

struct WrittenText {
    struct Label {
        std::string label;
        Colour color = Colour::ink;
        float width = 0, yOffset = 0, size = 22;
    } text;
    double wordTime = 30;    // ms for each letter
    bool notBg = false;
    Callback<> finishListener = {};
};

// A text that writes itself.
class PlayText : public Group {
public:
    explicit PlayText(WrittenText text);

    void playText();    // begins
    void showText();    // all at once
    void endText();     // stops where it is
    void clean() { removeSelf(); }

    bool finish = false;    // all is written
    float txtWidth = 0, txtHeight = 0;

private:
    WrittenText written;
    std::shared_ptr<Text> line;
};

class ProgressBar : public Group {
public:
    ProgressBar(float width, double ratio);
    void setRatio(double ratio, double time = 300);    // ms, 0: at once

private:
    DisplayPtr bar;
    float width;
};
