/*
 * Rebuilds a small badge when its count changes: a plain dot for a negative count, a panel with
 * the number for a positive one.
 */
#include "ui/widgets/RedDot.h"

#include "engine/display/Image.h"
#include "engine/display/Text.h"
#include "engine/display/Transition.h"

void RedDot::show(int count) {
    constexpr double coming = 160;
    constexpr float side = 30, edge = 16;
    if (count == shown) return;
    // Only a badge that comes from 0 grows in; from 2 to 3 it is just redrawn.
    const bool isNew = std::exchange(shown, count) == 0;
    clear();
    if (count < 0) add<Image>("red_dot");
    if (count > 0) {
        auto number = std::make_shared<Text>(
            std::to_string(count), TextStyle{.size = 16, .colour = Colour::onPicture, .isBold = true});
        add<Panel>("badge", std::max(side, number->width() + edge), side);
        insert(number);
    }
    if (!isNew) return;
    setScale(0.01f);
    transition().to(shared_from_this(), {.xScale = 1, .yScale = 1, .time = coming});
}
