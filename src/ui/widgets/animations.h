// Movements that many screens share. A listener runs at the end, unless the target was removed before.
#pragma once
#include "engine/Callback.h"
#include "engine/display/Group.h"
#include "engine/display/Text.h"
#include "engine/display/Transition.h"

// Makes an object a button: it shrinks while it is pressed, and runs `finishListener` after a release inside. In a
// list a press that becomes a drag moves the list instead. `LastPress` tells when a double tap counts once.
void btnClick(DisplayObject& target, Callback<> finishListener);
// The same with a look of its own.
void onPress(DisplayObject& target, std::function<void(bool isDown)> show, Callback<> released);

void popUpEffect(const GroupPtr& box);    // played last, once it is built

struct Curve {
    DisplayPtr target;
    std::vector<Point> posT;    // from where it is, through these
    double time = 500;
    Callback<> listener = {};
};
std::string curve(const Curve& path);    // the tag by which it can be cancelled

struct Bounce {
    DisplayPtr target;
    double time = 300;
    std::string tag = {};
    float moveY = 12;
    Callback<> listener = {};
};
void upAndDown(const Bounce& bounce);

struct OneShot {
    DisplayPtr target;
    std::string tag = {};
    Callback<> listener = {};
};
void apply1(const OneShot& effect);    // swells and settles
void apply8(const OneShot& effect);    // stamps a mark in

void removeAfter(const DisplayPtr& target, Motion last);    // a last movement, such as a fading

// Counts a shown number up or down.
Timer::Handle transitionNumEffect(
    const std::shared_ptr<Text>& number, std::int64_t from, std::int64_t to, double time = 300);
