// How the play areas take touches.
#pragma once
#include "engine/Callback.h"
#include "engine/display/Group.h"
#include "engine/display/PictureName.h"

namespace reusable {
// Keeps touches off while a use is shown. A player who insists gets through.
class ReadyFlag {
public:
    explicit operator bool() const { return isReady; }
    void set(bool ready) { isReady = ready; }
    void reset() { *this = {}; }
    void countTouch() {
        if (++touches == releasingTouches) reset();
    }

private:
    static constexpr int releasingTouches = 5;
    bool isReady = true;
    int touches = 0;
};

// A touch that acts when it ends, wherever and however it does.
struct Hold {
    std::function<bool()> takes;    // asked when it begins
    Callback<> released;
    Callback<> notTaken = {};    // at the end of any other
};
void onHold(DisplayObject& target, Hold hold);

void addTapArea(Group& parent, Point middle, Size size, Callback<Point> tapped);

// A picture that takes touches where it is opaque. They end inside if they do within the box around that shape.
struct TouchLight {
    PictureName image;
    Callback<> onBegan = {}, onMoved = {}, onEndedInside = {}, onEndedOutside = {};
};
GroupPtr createTouchLight(TouchLight light);
}
