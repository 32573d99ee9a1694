// What the screens of the couplet quiz are made of.
#pragma once
#include "engine/Callback.h"
#include "ui/widgets/captions.h"
#include "value/value.h"

namespace couplet {
Value texts();
std::string numbered(const Value& text, const Value& number);    // with it in the place of "{num}"

GroupPtr addEmblem(Group& parent, Point at, int roundNumber);
GroupPtr addAward(Group& parent, Point at, const Value& award, float side, bool hasName = false);

// A round button at the right edge, which comes in from beyond it.
GroupPtr addSideButton(Group& parent, float y, const char* glyph, double delay, Callback<> pressed);
void slideOutAndBack(const GroupPtr& sideButton, double pause);

// Paper between two rods. Its place is the middle of the upper rod, and it begins rolled up.
class HangingScroll : public Group {
public:
    HangingScroll(float width, float length);

    Group& paper() const { return *sheet; }
    void unroll(double time, double delay = 0) { rollTo(length, time, delay, {}); }
    void rollUp(double time, Callback<> rolled = {}) { rollTo(0, time, 0, std::move(rolled)); }

private:
    void rollTo(float shown, double time, double delay, Callback<> done);

    const float length;
    GroupPtr window, sheet;
    DisplayPtr lowerRod;
};
}
