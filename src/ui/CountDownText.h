// A text that counts down to a moment of the server's time, second by second.
#pragma once
#include "engine/Callback.h"
#include "engine/display/Text.h"

struct CountDown {
    std::string endTime;                    // date-time text
    Callback<Text&> finishListener = {};    // once, at zero. Of an end already past: after the first frame
    TextStyle style = {.isBold = true, .hasEvenDigits = true};
};

class CountDownText : public Text {
public:
    explicit CountDownText(CountDown countDown);

private:
    void tick();

    CountDown target;
};
