// The awards of a claim, whose effect rises beside the button that was tapped.
#pragma once
#include "engine/display/geometry.h"
#include "value/value.h"

void receiveBeside(Point button, const Value& awards, bool notInBag = false);
