/*
 * Works out the seconds left from the server's time at every tick instead of counting down, so a
 * late tick cannot make it drift. The constructor ticks once itself, so text and colour are right
 * before the first second has passed.
 */
#include "ui/widgets/CountDownText.h"

#include "modules/session/data/DataMod.h"
#include "tools/time.h"

namespace {
std::int64_t secondsUntil(const Value& end) {
    return std::max<std::int64_t>(0, momentOf(end) - dataMod().getNowTime());
}
}

Colour countDownColour(std::int64_t left) {
    constexpr int soon = 10800;
    return left == 0 ? Colour::closed : left < soon ? Colour::warning : Colour::own;
}

CountDownText::CountDownText(CountDown countDown)
    : Text({}, countDown.style), target(std::move(countDown)), left(secondsUntil(target.endTime)) {
    tick();
    performWithDelay(
        1000, [this] { tick(); }, 0);
}

void CountDownText::tick() {
    const bool wasRunning = left > 0;
    left = secondsUntil(target.endTime);
    TextStyle now = style();
    now.colour = countDownColour(left);
    setStyle(now);
    setText(formatTime(left));
    // An end already past at construction starts with `left` at 0, so `wasRunning` is false and
    // the listener stays silent.
    if (wasRunning && left == 0 && target.finishListener) target.finishListener(*this);
}
