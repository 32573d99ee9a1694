/*
 * Raw touch events become callbacks for a hold, a tap and a press on a picture. A hold or press
 * gives its target the stage focus when it begins, and that focus marks the touch as its own until
 * it ends. The focus is given back before the closing callback runs.
 */
#include "scene/activity/reusable/play/touches.h"

#include "engine/display/Image.h"
#include "engine/display/Stage.h"
#include "engine/display/outline.h"
#include "engine/display/shapes.h"
#include "ui/widgets/LastPress.h"

namespace reusable {
void onHold(DisplayObject& target, Hold hold) {
    target.onTouch(meant([hold = std::move(hold)](const TouchEvent& event) {
        if (event.phase == TouchEvent::began) {
            if (hold.takes()) stage().setFocus(event.target);
        } else if (event.phase != TouchEvent::moved) {
            // A touch that takes() refused got no focus, so its end comes here and released() is
            // not run.
            if (!stage().hasFocus(*event.target)) return hold.notTaken(), true;
            stage().setFocus(nullptr);
            hold.released();
        }
        return true;
    }));
}

void addTapArea(Group& parent, Point middle, Size size, Callback<Point> tapped) {
    auto area = parent.add<TouchArea>(size.width, size.height);
    area->setXY(middle.x, middle.y);
    onMeantTap(*area, [tapped = std::move(tapped)](const TapEvent& tap) { tapped({tap.x, tap.y}); });
}

GroupPtr createTouchLight(TouchLight light) {
    auto group = std::make_shared<Group>();
    group->add<Image>(light.image);
    auto shape = group->add<TouchArea>(outlineOf(light.image));
    shape->onTouch(meant([light = std::move(light)](const TouchEvent& event) {
        if (event.phase == TouchEvent::began) {
            stage().setFocus(event.target);
            light.onBegan();
        } else if (!stage().hasFocus(*event.target)) {
            // Moves and ends of a touch that did not begin on this shape are dropped here.
            return true;
        } else if (event.phase == TouchEvent::moved) {
            light.onMoved();
        } else {
            stage().setFocus(nullptr);
            // The ending point is tested against the bounds, so a transparent corner within them
            // still counts as inside.
            if (event.target->contentBounds().contains({event.x, event.y})) light.onEndedInside();
            else light.onEndedOutside();
        }
        return true;
    }));
    return group;
}
}
