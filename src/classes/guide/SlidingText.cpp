/*
 * Tells a story line by line over a picture, then darkens it and ends the step. bringLine keeps
 * itself going: the end of each line's rise calls it for the next number, and the first number
 * without a text leads to fadeOut. The cover clears as the second line comes and returns at the
 * end. It also takes the touches, so lifting a finger can finish the story early, as an event can.
 */
#include "classes/guide/SlidingText.h"

#include "classes/guide/script.h"
#include "engine/display/Transition.h"
#include "engine/display/shapes.h"
#include "ui/widgets/UiCommon.h"

namespace {
constexpr float top = -160, lineGap = 30;
constexpr TextStyle lineStyle{
    .size = 24, .colour = Colour::onPicture, .width = 500, .align = TextStyle::left, .outline = Colour::outline};

// ms
constexpr double deafTime = 100, firstWait = 100, firstSlower = 200, secondWait = 500, readingTime = 1300;
constexpr double roomWait = 1200, dawn = 700, textFading = 300, duskWait = 200, dusk = 500;
constexpr double usualArriving = 1200, usualMovingUp = 700, usualFading = 300;
}

SlidingText::SlidingText(Group& layer, Value told) : View(layer.add<Group>()), story(std::move(told)) {
    group()->add<Image>("assets/unpack/bg/emperor_minister_bg_2.jpg")->setXY(screenMiddle.x, screenMiddle.y);
    cover = group()->add<Rect>(contentWidth, contentHeight);
    textGroup = group()->add<Group>();
    cover->setXY(screenMiddle.x, screenMiddle.y);
    textGroup->setXY(screenMiddle.x, screenMiddle.y);
    cover->onTap([](const TapEvent&) { return true; });
    // The touch that ended the step before must not end this one too.
    cover->onTouch([this, heardFrom = timer().uptime() + deafTime](const TouchEvent& event) {
        if (event.phase == TouchEvent::ended && event.time >= heardFrom) finish();
        return true;
    });
    hear("clean_guide_scene", [this](Value) { finish(); });
    bringLine(1);
}

void SlidingText::bringLine(int number) {
    const Value text = story["strs"][number];
    if (!text) return fadeOut();
    Motion rise{.y = top, .alpha = 1, .time = story["time1"].number(usualArriving), .easing = Easing::outQuad};
    if (number == 1) {
        rise.delay = firstWait;
        rise.time += firstSlower;
    } else {
        // The new line is not yet in the list, so back() is the one above it. If that is 60 high,
        // the new one stops at -160 + 60 + 30 = -70.
        rise.delay = number == 2 ? secondWait : readingTime;
        rise.y = top + lines.back()->contentHeight() + lineGap;
    }
    if (number == 2) transition().to(cover, {.alpha = script::unseen, .time = dawn, .delay = secondWait});
    // Must stay before the new line is added, since it takes the last two lines for those now on
    // the screen.
    if (number > 2) makeRoom();
    rise.onComplete = [=, this] { bringLine(number + 1); };

    const DisplayPtr line = lines.emplace_back(textGroup->add<Text>(text.text(), lineStyle));
    line->setAnchor(0.5f, 0);
    line->alpha = 0;
    transition().to(line, std::move(rise));
}

void SlidingText::makeRoom() {
    const DisplayPtr &upper = lines[lines.size() - 2], &lower = lines.back();
    // In usual times the upper line is gone at 1500 ms and the lower one is at the top at 1900,
    // before the new line, which sets out at 1300, arrives at 2500.
    transition().to(upper, {.alpha = 0, .time = story["time3"].number(usualFading), .delay = roomWait});
    transition().to(lower, {.y = top, .time = story["time2"].number(usualMovingUp), .delay = roomWait});
}

void SlidingText::fadeOut() {
    transition().to(textGroup, {.alpha = 0, .time = textFading, .delay = readingTime});
    // The text is gone at 1600 ms, the cover starts at 1800 and is full at 2300, when the step
    // ends.
    Motion darken{.alpha = 1, .time = dusk, .delay = readingTime + textFading + duskWait};
    darken.onComplete = [this] { finish(); };
    transition().to(cover, std::move(darken));
}

void SlidingText::finish() {
    close();
    script::nextStep();
}
