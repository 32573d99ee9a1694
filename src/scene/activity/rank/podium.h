// The first three of a ranking on their pedestals. Of an alliance its leader stands there.
#pragma once
#include "engine/display/Group.h"
#include "value/value.h"

void addPodium(Group& parent, Point foot, const Value& ranking);    // `foot`: the middle of its lower edge
