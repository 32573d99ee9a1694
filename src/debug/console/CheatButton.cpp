/*
 * Draws a floating button that follows the finger, slides to an edge when let go and opens the
 * console on a tap. A new touch first cancels the fading and sliding left from the last one, which
 * would otherwise pull against the finger.
 */
#include "debug/console/CheatButton.h"

#include "debug/console/ConsoleWindow.h"
#include "engine/Window.h"
#include "engine/display/Stage.h"
#include "engine/display/Text.h"
#include "engine/display/Transition.h"
#include "engine/display/shapes.h"
#include "runtime/Switches.h"

namespace console {
namespace {
constexpr float side = 80, faint = 0.5f;
constexpr double sliding = 300;
}

CheatButton::CheatButton()
    : left(switches().IS_IPHONEX ? ::window().screen().xMin : 0), right(SCREEN_W - left),
      restX(switches().IS_IPHONEX ? left + 40 : left) {
    add<Rect>(side, side, Colour(255, 128, 128));
    add<Text>("作弊器", TextStyle{.size = 20, .colour = {0, 0, 0}});
    setXY(restX, SCREEN_H * 0.6f);
    alpha = faint;
    onTouch([this](const TouchEvent& event) { return touch(event); });
    onTap([this](const TapEvent&) {
        // The weak pointer does not keep a closed console alive. One that is still held elsewhere
        // but was removed from the display counts as closed too.
        if (const GroupPtr open = window.lock(); !open || open->isRemoved()) window = mainUi();
        return true;
    });
}

bool CheatButton::touch(const TouchEvent& event) {
    if (event.phase == TouchEvent::began) {
        toFront();
        timer().cancel(fading);
        transition().cancel(*this);
        alpha = 1;
        stage().setFocus(this);
        // Keeps the distance to the finger, so the button does not jump under it on the first
        // move.
        grabbed = {x - event.x, y - event.y};
    } else if (!stage().hasFocus(*this)) return false;
    else if (event.phase == TouchEvent::moved)
        setXY(
            std::clamp(event.x + grabbed.x, left, right - side), std::clamp(event.y + grabbed.y, 0.f, SCREEN_H - side));
    else comeToRest();
    return true;
}

void CheatButton::comeToRest() {
    stage().setFocus(nullptr);
    fading = performWithDelay(2000, [this] { alpha = faint; });
    // With `left` 0 and `right` 1000 the border is 460: from 300 it slides to 0, from 700 to 920
    // and then on to 960, half its width further.
    const bool isLeft = x <= (right - side) / 2;
    const auto tuckIn = [this, to = isLeft ? restX : right - side / 2] {
        transition().to(shared_from_this(), {.x = to, .alpha = faint, .time = sliding, .delay = 500});
    };
    transition().to(shared_from_this(), {.x = isLeft ? left : right - side, .time = sliding, .onComplete = tuckIn});
}
}
