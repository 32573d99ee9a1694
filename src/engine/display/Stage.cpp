#include "engine/display/Stage.h"

#include <cmath>

namespace {
constexpr float tapReach = 10;    // points that a finger may slip
}

Stage::Stage() : top(std::make_shared<Group>()) {}

Stage::~Stage() { top->removeSelf(); }

void Stage::setFocus(DisplayObject* object) {
    focus.reset();
    if (object) focus = object->weak_from_this();
}

void Stage::touch(TouchEvent::Phase phase, float x, float y) {
    if (phase == TouchEvent::began) {
        start = {x, y};
        isDown = true;
        hasMoved = false;
    }
    if (!isDown) return;
    hasMoved = hasMoved || std::hypot(x - start.x, y - start.y) > tapReach;
    const TouchEvent event{phase, x, y, start.x, start.y, timer().uptime()};
    const DisplayPtr focused = focus.lock();
    bool isHit = false;
    if (focused && !focused->isRemoved()) focused->dispatch(event);
    else
        top->touchAt(
            {x, y}, [&](DisplayObject& object) { return object.dispatch(event); }, isHit);
    if (phase == TouchEvent::began || phase == TouchEvent::moved) return;
    isDown = false;
    if (phase == TouchEvent::ended && !hasMoved) offerTap({x, y});
}

void Stage::offerTap(Point at) {
    bool isHit = false;
    top->touchAt(
        at,
        [&](DisplayObject& object) {
            return object.dispatch(TapEvent{at.x, at.y});
        },
        isHit);
}
