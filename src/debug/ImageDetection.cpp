/*
 * Logs the pictures under a touch by walking the display tree, and draws the button that turns
 * this on and off. The rectangle over the whole screen claims touches and taps only while `isOn`
 * is set; otherwise its handlers return false. The button itself tells a tap from a drag.
 */
#include "debug/ImageDetection.h"

#include "engine/display/Image.h"
#include "engine/display/Stage.h"
#include "engine/display/shapes.h"
#include "log/log.h"
#include "runtime/Switches.h"

#include <cmath>

namespace {
// Goes down depth first. A group that is hidden or does not contain the point is skipped together
// with everything inside it.
void tellPictures(const Group& from, Point at) {
    for (const DisplayPtr& child : from.children()) {
        if (!child->isVisible || !child->contentBounds().contains(at)) continue;
        if (const auto* inner = dynamic_cast<const Group*>(child.get())) tellPictures(*inner, at);
        if (const auto* image = dynamic_cast<const Image*>(child.get()))
            note(image->picture().pack + " " + image->picture().file);
    }
}
}

void detectPos(float x, float y) { tellPictures(*stage().whole(), {x, y}); }

ImageDetection::ImageDetection() {
    auto screen = add<Rect>(SCREEN_W, SCREEN_H);
    screen->setXY(HALF_W, HALF_H);
    screen->alpha = 0.01f;
    screen->onTouch([this](const TouchEvent& event) { return isOn && detect(event); });
    screen->onTap([this](const TapEvent&) { return isOn; });
    auto button = add<Rect>(100.f, 40.f, Colour(255, 255, 255));
    button->setXY(50, 20);
    button->onTouch([this](const TouchEvent& event) { return press(event); });
    label = add<Text>("DI Off", TextStyle{.size = 24, .colour = {0, 0, 0}});
    label->setXY(50, 20);
}

bool ImageDetection::detect(const TouchEvent& event) {
    // The delayed step keeps its own copy of the event, as the reference may no longer be valid
    // when it runs.
    if (event.phase == TouchEvent::began) performWithDelay(1, [at = event] { detectPos(at.x, at.y); });
    return true;
}

// A touch counts as a drag once it has moved more than 15 along either axis: 10 across and 16 down
// is one, 15 and 15 is not. It remains a drag even if the finger returns.
bool ImageDetection::press(const TouchEvent& event) {
    constexpr float slip = 15;
    const Point moved{event.x - event.xStart, event.y - event.yStart};
    if (event.phase == TouchEvent::began) {
        stage().setFocus(event.target);
        before = {x, y};
        isDragged = false;
    }
    isDragged = isDragged || std::abs(moved.x) > slip || std::abs(moved.y) > slip;
    // Counted from where the button stood at the start, because `moved` is the whole way since
    // then and not the last step.
    if (isDragged) setXY(before.x + moved.x, before.y + moved.y);
    if (event.phase == TouchEvent::began || event.phase == TouchEvent::moved) return true;
    stage().setFocus(nullptr);
    if (!isDragged) label->setText((isOn = !isOn) ? "DI On" : "DI Off");
    return true;
}
