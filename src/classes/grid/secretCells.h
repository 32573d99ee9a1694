// The cells of secret paths, their entrances, and the treasures that look like them.
#pragma once
#include "classes/grid/Cell.h"

namespace grid {
GroupPtr glowingGround(const Cell& cell, std::int64_t stageType);
GroupPtr awardDisplay(const Cell& cell, const Value& award, bool isRare);    // without an award it stands still
GroupPtr entranceDecoration(const Cell& cell);
}
