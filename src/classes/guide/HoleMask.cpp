/*
 * Lays four dark rectangles around a framed hole and catches the touches on a layer as large as
 * the screen. createMask chooses the variant of the hole, fills in its touch area if none is
 * given, and sets up the dark and the finger. A touch then goes one of three ways, by what the
 * hole holds: swipe, drag listener or press. Unless tapNext is set, a hit is first relayed to the
 * target, and then act runs the given action or ends the step.
 */
#include "classes/guide/HoleMask.h"

#include "classes/guide/GuideFinger.h"
#include "classes/guide/pointers.h"
#include "classes/guide/script.h"
#include "engine/display/Stage.h"
#include "engine/display/Transition.h"
#include "engine/display/shapes.h"
#include "event/EventManager.h"
#include "modules/player/role/RoleMod.h"
#include "runtime/Switches.h"
#include "ui/widgets/UiCommon.h"

#include <cmath>

namespace {
// Places in the hole's list, which counts from 1: after x, y, width and height comes 5.
enum Entry { endsStep = 5, wholeAlpha, darkAlpha };

Value variantOf(const Value& hole) {
    Value chosen = hole;
    if (const Value theme = roleMod().getThemeId(); theme && hole["themes"][theme]) chosen = hole["themes"][theme];
    // Looked up in what the theme has chosen, so the hole's own adapted variants count only where
    // no theme variant is taken.
    if (const Value adapted = chosen["adpaterRect"][switches().ADAPTER_PARAMS.NAME]) chosen = adapted;
    // The target is that of the hole itself, whichever variant is in force.
    chosen.set("targetId", hole["targetId"]);
    return chosen;
}

bool isAccepted(const Value& swipe) {
    // The differences are start minus present place, so their signs are turned round. From (100,
    // 50) to (180, 60) they are -80 and -10: the sideways part is larger and negative, hence
    // "right". Equal parts count as sideways.
    const double dx = swipe["xStart"].number() - swipe["x"].number(),
                 dy = swipe["yStart"].number() - swipe["y"].number();
    if (dx == 0 && dy == 0) return false;
    const char* direction = std::abs(dx) >= std::abs(dy) ? (dx < 0 ? "right" : "left") : (dy > 0 ? "up" : "down");
    return swipe["dir"][1] == direction || swipe["dir"][2] == direction;
}
}

HoleMask::HoleMask(Guide& running) : guide(running) {
    alpha = 0;
    const auto touchLayer = add<Rect>(SCREEN_W, SCREEN_H);
    touchLayer->setXY(HALF_W, HALF_H);
    touchLayer->alpha = script::unseen;
    touchLayer->onTap([](const TapEvent&) { return true; });
    touchLayer->onTouch([this](const TouchEvent& event) {
        touched(event);
        return true;
    });
    dark = add<Group>();
}

void HoleMask::createMask(const Value& hole) {
    alpha = 0;
    if (!hole) return;
    rect = variantOf(hole);
    alpha = script::number(rect[wholeAlpha], 1);
    const Bounds area = script::areaOf(rect);
    // Without a touch area of its own, the hole itself is where to press and where the finger
    // points.
    if (!rect["touch"]) rect.set("touch", Value::list({area.middle().x, area.middle().y, area.width(), area.height()}));
    darkenAround(area);
    if (!rect["notFinger"]) createFinger();
    // If given, only a number above 0 shows the finger: 1 shows it, while 0, true and false hide
    // it. If absent, the visibility is left as it is.
    if (const Value shown = rect["notShowFinger"]; finger && !shown.isNone())
        finger->isVisible = shown.kind() != Value::Kind::truth && shown.number() > 0;
    showEffect();
}

// Its origin is the middle of the hole, on which it closes in.
void HoleMask::darkenAround(const Bounds& hole) {
    constexpr Colour night{26, 28, 44};
    constexpr float opacity = 0.95f, usualAlpha = 0.8f, far = 2 * SCREEN_W;
    dark->clear();
    dark->setXY(hole.middle().x, hole.middle().y);
    const float right = hole.width() / 2, bottom = hole.height() / 2;
    // The upper and lower shades take the full width and the side ones only the hole's height, so
    // none overlap and the dark is even. For a hole of 200 by 100 the right one spans x from 100
    // outwards and y from -50 to 50. The usual alpha is 0.95 * 0.8 = 0.76.
    for (const Bounds side : {Bounds{-far, -far, far, -bottom}, Bounds{-far, bottom, far, far},
             Bounds{-far, -bottom, -right, bottom}, Bounds{right, -bottom, far, bottom}}) {
        const auto shade = dark->add<Rect>(side.width(), side.height(), night);
        shade->setXY(side.middle().x, side.middle().y);
        shade->alpha = opacity * script::number(rect[darkAlpha], usualAlpha);
    }
    dark->insert(newHoleFrame(hole));
}

void HoleMask::createFinger() {
    // Made once and used again for later holes; pointAt and slide end its earlier movement
    // themselves.
    if (!finger) finger = add<GuideFinger>();
    const Point middle = script::areaOf(rect["touch"]).middle();
    const Point at{script::number(rect["fingerX"], middle.x), script::number(rect["fingerY"], middle.y)};
    if (const Value swipe = rect["fingerMove"]) finger->slide(at, swipe);
    else finger->pointAt(at);
    finger->rotation = script::number(rect["fingerRotation"]);
    finger->xScale = script::number(rect["xScale"], 1);
    finger->yScale = script::number(rect["yScale"], 1);
}

void HoleMask::showEffect() {
    constexpr float wide = 1.12f;
    constexpr double closing = 600;
    // This is also the answer to a miss, so an earlier closing may still be running when the dark
    // jumps back to 1.12.
    transition().cancel(*dark);
    dark->setScale(wide);
    transition().to(dark, {.xScale = 1, .yScale = 1, .time = closing, .easing = Easing::outCubic});
}

void HoleMask::touched(const TouchEvent& event) {
    const Value hole = rect;    // a listener may bring the next one
    const Point at{event.x, event.y};
    const bool begins = event.phase == TouchEvent::began;
    if (const Value swipe = hole["queenGuideMove"]) swiped(event, swipe);
    else if (const GuideDrag* dragged = hole["hollowListener"].as<GuideDrag>(); dragged && hole["hollowRange"])
        (*dragged)(event, begins && !script::areaOf(hole["hollowRange"]).contains(at), guide);
    else if (begins) pressed(at);
}

void HoleMask::swiped(const TouchEvent& event, const Value& swipe) {
    if (!isAccepted(swipe)) return;
    if (event.phase == TouchEvent::began) isSwipeArmed = tapArea().contains({event.x, event.y});
    // The exchange disarms as it asks, so one arming serves a single end of a touch.
    if (event.phase != TouchEvent::ended || !std::exchange(isSwipeArmed, false)) return;
    if (rect["tapNext"]) return act({});
    script::relayTap(tapArea().middle(), rect["targetId"]);
    act({});
    eventManager().dispatchEvent(swipe["eventName"].text(), swipe.copy());
}

void HoleMask::pressed(Point at) {
    const Bounds area = tapArea();
    // With tapNext a press anywhere counts; otherwise a miss only closes the dark in again.
    if (!rect["tapNext"] && !area.contains(at)) return showEffect();
    // Or else the finger, as it lifts, would tap what has come since.
    stage().touch(TouchEvent::cancelled, at.x, at.y);
    if (rect["tapNext"]) return act(rect["exeListener"]);
    script::relayTap(area.middle(), rect["targetId"]);
    act(rect["tapCrossListener"]);
}

// It stays where the first touch has found it.
Bounds HoleMask::tapArea() const {
    const Value touch = rect["touch"];
    // Where x or y is a GuidePlace, the number worked out takes its place in the list, so later
    // calls find a plain number.
    for (const int entry : {1, 2})
        if (touch[entry].as<GuidePlace>()) touch.set(entry, script::number(touch[entry]));
    return script::areaOf(touch);
}

void HoleMask::act(const Value& listener) {
    if (isRemoved()) return;    // the relayed press has ended the tutorial
    // The action runs in place of nextStep, so it must itself move the tutorial on where that is
    // wanted.
    if (const GuideAction* own = listener.as<GuideAction>()) (*own)(guide);
    else if (rect[endsStep] != 0) script::nextStep();
}
