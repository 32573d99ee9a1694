#include "classes/EndlessViewUp.h"

void EndlessViewUp::reachedLimit(float) {
    constexpr float reachAbove = 100;
    bool hasRisen = false;    // with too few rows it would want to go back at once
    while (screenY(contents.back()) > reachAbove && recycle(true)) hasRisen = true;
    while (!hasRisen && screenY(contents.front()) < look.height && recycle(false)) {}
}

void EndlessViewUp::fitLimits(const Bounds& row) { yMax = std::max(yMax, look.topPadding + row.height() - row.yMin); }
