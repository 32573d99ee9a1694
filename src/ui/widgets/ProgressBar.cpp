/*
 * Draws a gold panel over a track and changes its width with the ratio.
 */
#include "ui/widgets/ProgressBar.h"

#include "engine/display/Image.h"
#include "engine/display/Transition.h"

namespace {
constexpr float edge = 3, thickness = 18;
}

ProgressBar::ProgressBar(float width, double ratio) : room(width - 2 * edge) {
    add<Panel>("bar_track", width, thickness + 2 * edge);
    bar = add<Panel>("bar_gold", room, thickness);
    // Anchored at its left end, the bar grows to the right only.
    bar->setAnchor(0, 0.5f);
    bar->x = -room / 2;
    setRatio(ratio, 0);
}

void ProgressBar::setRatio(double ratio, double time) {
    constexpr float shortest = 12;
    // With a room of 200, a ratio of 0.01 gives 12 instead of 2; at 0 the bar is hidden.
    const float width = std::max(shortest, room * float(std::clamp(ratio, 0., 1.)));
    // Otherwise an earlier transition would go on changing the width.
    transition().cancel(*bar);
    bar->isVisible = ratio > 0;
    if (time > 0) transition().to(bar, {.width = width, .time = time, .easing = Easing::outCubic});
    else bar->setSize({width, thickness});
}
