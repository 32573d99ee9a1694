// Movements that many screens share. A listener runs at the end, unless the target was removed before.
#pragma once
#include "engine/Callback.h"
#include "engine/display/Group.h"
#include "engine/display/Text.h"
#include "engine/display/Transition.h"

class ScrollView;

struct Pressable {
    DisplayPtr target;
    Callback<> finishListener = {};                 // released inside
    std::shared_ptr<ScrollView> scrollView = {};    // takes over a drag
    float offsetX = 10, offsetY = 10;               // beyond which a touch is a drag
};
void btnClick(Pressable button);

void popUpEffect(const GroupPtr& box);    // played last, once it is built

struct Curve {
    DisplayPtr target;
    std::vector<Point> posT;
    double time = 500;
    Callback<> listener = {};
};
Transition::Handle curve(Curve path);

struct Bounce {
    DisplayPtr target;
    double time = 300;
    bool notCancel = false;    // else what the target was doing ends
    std::string tag = {};
    float moveY = 12;
    Callback<> listener = {};
};
void upAndDown(Bounce bounce);

struct OneShot {
    DisplayPtr target;
    std::string tag = {};
    Callback<> listener = {};
};
void apply1(OneShot effect);
void apply8(OneShot effect);    // stamps a mark in

void transitionNumEffect(const std::shared_ptr<Text>& number, std::int64_t from, std::int64_t to, double time = 300);
