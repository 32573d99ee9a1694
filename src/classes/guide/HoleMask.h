// Darkens the screen but for one framed hole. No touch gets through: one in the hole is relayed to the button there.
//
// A hole is [x, y, width, height, 0 if a hit does not end the step, alpha of all, alpha of the dark] with named options.
// Its variants stand under `themes`, by the main screen's theme, and under `adpaterRect`, by the kind of screen.
#pragma once
#include "engine/display/Group.h"
#include "value/value.h"

class Guide;
class GuideFinger;

class HoleMask : public Group {
public:
    explicit HoleMask(Guide& guide);

    void createMask(const Value& hole);    // without one it hides

private:
    void darkenAround(const Bounds& hole);
    void createFinger();
    void showEffect();

    void touched(const TouchEvent& event);
    void swiped(const TouchEvent& event, const Value& swipe);
    void pressed(Point at);
    Bounds tapArea() const;
    void act(const Value& listener);

    Guide& guide;
    Value rect;    // the variant in force
    GroupPtr dark;
    std::shared_ptr<GuideFinger> finger;
    bool isSwipeArmed = false;
};
