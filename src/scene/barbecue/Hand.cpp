#include "scene/barbecue/Hand.h"

#include "engine/display/Stage.h"

#include <cmath>

namespace barbecue {
void Hand::offer(DisplayObject& target, Thing thing) {
    target.onTap([tap = thing.tap](const TapEvent&) {
        tap();
        return true;
    });
    target.onTouch([this, thing = std::move(thing)](const TouchEvent& event) { return touch(event, thing); });
}

bool Hand::touch(const TouchEvent& event, const Thing& thing) {
    constexpr float reach = 14, aboveFinger = 26;
    if (event.phase == TouchEvent::began) return stage().setFocus(event.target), true;
    if (!stage().hasFocus(*event.target)) return true;
    const bool isFar = std::hypot(event.x - event.xStart, event.y - event.yStart) > reach;
    if (event.phase == TouchEvent::moved && !held && isFar && thing.lift)
        if ((held = thing.lift())) insert(held);
    if (held) held->setXY(event.x, event.y - aboveFinger);
    if (event.phase == TouchEvent::moved) return true;
    stage().setFocus(nullptr);
    if (!held) return true;
    std::exchange(held, nullptr)->removeSelf();
    thing.drop(event.phase == TouchEvent::ended ? Point{event.x, event.y} : Point{-1, -1});
    return true;
}
}
