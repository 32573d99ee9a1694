/*
 * Shows a small plate with the time left in the last ten minutes of play, and can send its view
 * away once the event has ended. A frame callback compares the clock with the second it last saw,
 * so the work is done once a second and not on each frame. Each tick redraws the plate before it
 * looks at the end of the event.
 */
#include "scene/page/LastMinutes.h"

#include "engine/display/Image.h"
#include "modules/Module.h"
#include "modules/session/data/DataMod.h"
#include "scene/page/hours.h"
#include "scene/page/words.h"
#include "tools/time.h"
#include "ui/widgets/CountDownText.h"
#include "ui/widgets/StackPopup.h"
#include "ui/widgets/captions.h"
#include "ui/widgets/fontUtils.h"

namespace page {
namespace {
constexpr Size plateSize{236, 34};
}

LastMinutes::LastMinutes(std::function<PlayTimes()> timesOfPlay, Callback<> whenOver)
    : times(std::move(timesOfPlay)), over(std::move(whenOver)) {
    // Who taps it doesn't mean to play.
    add<Panel>("panel_tip", plateSize.width, plateSize.height)->onTouch([](const TouchEvent&) { return true; });
    text = addText(*this, {}, "");
    show();
    onFrame([this, second = dataMod().getNowTime()](double) mutable {
        const std::int64_t now = dataMod().getNowTime();
        if (std::exchange(second, now) != now) tick();
    });
}

void LastMinutes::tick() {
    show();
    const Value event = times().event;
    const bool isRunning = hasPassed(event["StartTime"]) && !hasPassed(event["EndTime"]);
    // If another box lies on top, `over` is kept and the next second tries again.
    if (isRunning || !over || !stackPopup().isOnTop(*parent())) return;
    Module::toast("ACTIVITY", "ACTIVITY_END");
    // Emptied before it is called, so it can't run twice if the view lives on for another tick.
    std::exchange(over, {})();
}

void LastMinutes::show() {
    constexpr std::int64_t lastMinutes = 600;
    constexpr float margin = 12;
    const PlayTimes now = times();
    const auto next = countdownOf(now);
    const std::int64_t left = next ? getRemainTimeInFormat(next->end).seconds : 0;
    // Both bounds matter: the plate shows with 600 seconds left, but not with 601 or 0.
    isVisible = 0 < left && left <= lastMinutes && !hasPassed(now.event["EndTime"]);
    if (!isVisible) return;
    const TextStyle style{.size = 18, .colour = countDownColour(left), .isBold = true};
    rewrite(*text, next->label + " " + formatTime(left), style, {plateSize.width - 2 * margin, 0});
}
}
