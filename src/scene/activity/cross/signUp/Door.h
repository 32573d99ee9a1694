#pragma once
// The great round button of the sign-up. It breathes while nobody presses it.
#include "engine/Callback.h"
#include "engine/display/Group.h"

class RedDot;
class Text;

class Door : public Group {
public:
    explicit Door(Callback<> pressed);
    void show(bool isSignedUp, bool hasRedDot);
    void breathe(bool inwards = true);

private:
    void touch(const TouchEvent& event);

    const Callback<> pressed;
    std::shared_ptr<Text> label;
    std::shared_ptr<RedDot> dot;
    DisplayPtr light;
};
