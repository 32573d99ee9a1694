// What other screens show of the dragon emperors.
#pragma once
#include "engine/display/Group.h"
#include "value/value.h"

namespace dragonEmperorUi {
// A seal for each badge of {badge type: badge}. The first stands at the group's place, the others in this direction.
enum Direction { rightwards = 1, downwards };
GroupPtr createRoleBadgeGroupFunc(const Value& badges, Direction direction);
}
