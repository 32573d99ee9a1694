/*
 * Turns a finger's place on a bar into a count and shows it. Touches and callers meet in setValue,
 * which clamps the count, redraws through show and then runs the updateUi functions. The
 * constructor ends with setValue as well, so they also hear the starting value.
 */
#include "ui/widgets/CountSlider.h"

#include "engine/display/Image.h"
#include "engine/display/Stage.h"
#include "engine/display/shapes.h"
#include "ui/widgets/UiCommon.h"

#include <cmath>

namespace {
constexpr float groove = 16, shortest = 24;    // of the filled part, which is a picture with ends of its own
}

CountSlider::CountSlider(CountRange of) : range(std::move(of)) {
    constexpr float gap = 34;
    add<Panel>("slider_track", range.width, groove);
    filled = add<Panel>("slider_fill", range.width, groove);
    filled->setAnchor(0, 0.5f);
    filled->x = -range.width / 2;
    knob = add<Image>("slider_knob");
    // The middle of the knob runs to both ends of the bar, so half of it stands out on each side
    // and must be touchable there.
    auto area = add<TouchArea>(range.width + knob->width(), std::max(range.height, knob->height()));
    area->onTouch([this](const TouchEvent& event) { return touch(event); });
    area->onTap([](const TapEvent&) { return true; });
    const auto number = [&](float side) {
        auto text = add<Text>("", TextStyle{.size = 22, .colour = Colour::value, .isBold = true});
        // Side -1 gives anchor 1, so the text grows to the left, away from the bar; side 1 gives
        // anchor 0, and it grows to the right.
        text->setAnchor((1 - side) / 2, 0.5f);
        text->x = side * (range.width / 2 + gap);
        return text;
    };
    if (range.showNum) chosen = number(-1);
    if (!range.hideHaveNum) most = number(1);
    setValue(range.value);
}

void CountSlider::setValue(std::int64_t count) {
    // The inner max keeps the upper bound from falling below 1, which std::clamp does not allow;
    // with a maxValue of 0 the count is 1.
    range.value = std::clamp<std::int64_t>(count, 1, std::max<std::int64_t>(1, range.maxValue));
    show();
    for (const auto& update : range.updateUi) update(range.value);
}

void CountSlider::setMaxValue(std::int64_t to) {
    range.maxValue = to;
    setValue(range.value);
}

void CountSlider::show() {
    const auto steps = range.maxValue - 1;
    // With one choice there is nothing to divide by, and the bar is full. Otherwise 3 of 5 gives 2
    // / 4 = 0.5, the middle.
    const float part = steps > 0 ? float(range.value - 1) / float(steps) : 1;
    knob->x = (part - 0.5f) * range.width;
    filled->setSize({std::max(shortest, part * range.width), groove});
    if (chosen) chosen->setText(uiCommon().numberWithSeparator(range.value));
    if (most) most->setText(uiCommon().numberWithSeparator(range.maxValue));
}

bool CountSlider::touch(const TouchEvent& event) {
    DisplayObject& area = *event.target;
    if (event.phase == TouchEvent::began) stage().setFocus(&area);
    else if (!stage().hasFocus(area)) return false;
    if (event.phase == TouchEvent::ended || event.phase == TouchEvent::cancelled) stage().setFocus(nullptr);
    const float part = std::clamp(contentToLocal({event.x, event.y}).x / range.width + 0.5f, 0.f, 1.f);
    // With a maxValue of 5 a touch at 0.6 of the width gives 1 + round(2.4) = 3.
    const std::int64_t count = 1 + std::llround(part * float(range.maxValue - 1));
    // Small moves within one step would otherwise run the updateUi functions again and again.
    if (count != range.value) setValue(count);
    return true;
}
