/*
 * Shows a message on a panel and moves it by one clock, `passed`, which each frame advances.
 * `show` derives height and opacity from that clock alone, so `restart` needs only to set it back.
 * When coming, staying and going are used up, the toast removes itself.
 */
#include "ui/widgets/Toast.h"

#include "engine/display/Image.h"
#include "engine/display/Text.h"
#include "ui/widgets/UiCommon.h"

#include <algorithm>

namespace {
constexpr double coming = 150, going = 250;    // ms
constexpr float place = 104, rise = 12;

double readingTime(const std::string& text) {
    // Counts letters, not bytes: in UTF-8 the bytes of the form 10xxxxxx only continue a letter.
    // Up to 40 letters stay 1600 ms, 100 letters 3400 ms.
    const auto letters = std::ranges::count_if(text, [](char byte) { return (byte & 0xC0) != 0x80; });
    return 1600 + 30. * double(std::max<std::ptrdiff_t>(0, letters - 40));
}
}

Toast::Toast(const std::string& text) : message(text), stays(readingTime(text)) {
    constexpr float widest = 880, lowest = 56, ends = 240, edge = 26;
    auto line = std::make_shared<Text>(text, TextStyle{.size = 22});
    if (line->width() > widest) line->setStyle({.size = 22, .width = widest});
    add<Panel>("panel_toast", line->width() + ends, std::max(lowest, line->height() + edge));
    insert(line);
    x = screenMiddle.x;
    show();
    // By frames, as a logout ends all transitions but leaves its message standing.
    onFrame([this](double ms) {
        passed += ms;
        if (passed >= coming + stays + going) return removeSelf();
        // Anything inserted later would cover the message, so it moves up again whenever it is not
        // the last child.
        if (parent() && parent()->children().back().get() != this) toFront();
        show();
    });
}

void Toast::show() {
    // The square slows the arrival: `y` is 116 at 0 ms, 107 at 75 ms and 104 from 150 ms on.
    const double left = 1 - std::min(passed / coming, 1.);
    y = place + rise * float(left * left);
    alpha = float(std::clamp(std::min(passed / coming, (coming + stays + going - passed) / going), 0.01, 1.));
}

// A toast that is already fading returns to full opacity; one still coming just goes on.
void Toast::restart() { passed = std::min(passed, coming); }
