// A text that writes itself.
#pragma once
#include "engine/Callback.h"
#include "engine/display/Group.h"
#include "engine/display/Text.h"

struct WrittenText {
    struct Label {
        std::string label;
        Colour color = Colour::body;
        float width = 0, yOffset = 0, size = 22;
    } text;
    double wordTime = 30;    // ms for each letter
    bool notBg = false;      // without the panel behind it
    Callback<> finishListener = {};
};

class PlayText : public Group {
public:
    explicit PlayText(const WrittenText& text);    // its place is its upper left corner

    void playText();    // begins
    void showText();    // all at once
    void endText();     // stops where it is
    void clean() { removeSelf(); }

    bool finish = false;    // all is written
    float txtWidth = 0, txtHeight = 0;

private:
    void write(std::size_t letters);

    struct Line {
        std::shared_ptr<Text> text;
        std::string whole;
    };
    std::vector<Line> lines;
    const double wordTime;
    Callback<> finishListener;
    Timer::Handle writing;
    std::size_t written = 0;    // letters
};
