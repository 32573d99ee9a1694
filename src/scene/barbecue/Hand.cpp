/*
 * Gives a thing on the table its grip: a tap goes straight to its callback, a drag carries a
 * picture along.
 */
#include "scene/barbecue/Hand.h"

#include "ui/widgets/Grip.h"

namespace barbecue {
void Hand::offer(DisplayObject& target, const Thing& thing) {
    constexpr float aboveFinger = 26;
    Grip grip{.tap = thing.tap};
    if (thing.lift) {
        grip.lift = [this, picture = thing.lift](Point) {
            if ((held = picture())) insert(held);
        };
        grip.drag = [this](Point finger) {
            if (held) held->setXY(finger.x, finger.y - aboveFinger);
        };
        grip.drop = [this, drop = thing.drop](Point finger) {
            // Nothing was lifted, so nothing is dropped.
            if (!held) return;
            // The hand is emptied before the callback runs.
            std::exchange(held, nullptr)->removeSelf();
            drop(finger);
        };
    }
    offerGrip(target, std::move(grip));
}
}
