// A thing that a finger can tap, or take and drag wherever it goes.
#pragma once
#include "engine/Callback.h"
#include "engine/display/DisplayObject.h"

class ScrollView;

struct Grip {
    Callback<> tap = {};
    Callback<Point> lift = {}, drag = {};    // from where it was touched, and along its way
    Callback<Point> drop = {};
    ScrollView* list = nullptr;    // it lies in this one, which a finger moves up and down, until it leaves it sideways
};
void offerGrip(DisplayObject& target, Grip grip);
