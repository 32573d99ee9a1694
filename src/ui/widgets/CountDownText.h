// A text that counts down to a moment of the server's time, second by second. Its colour tells when little is left.
#pragma once
#include "engine/display/Text.h"
#include "value/value.h"

struct CountDown {
    Value endTime;                                     // a date-time text or server seconds
    std::function<void(Text&)> finishListener = {};    // once, at zero; not for an end that was past from the beginning
    TextStyle style = {.isBold = true};
};

class CountDownText : public Text {
public:
    explicit CountDownText(CountDown countDown);

private:
    void tick();

    CountDown target;
    std::int64_t left;    // seconds
};

Colour countDownColour(std::int64_t left);    // by the seconds that are left
