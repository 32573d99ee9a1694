/*
 * Moves a hand picture, or a beating ring, to the place to tap or along a swipe. Both ways of
 * pointing first call rest, which cancels the movement under way and freezes the hand, so the
 * latest request wins. A tap plays the hand on arrival; a swipe calls itself again at its end,
 * back from the same point.
 */
#include "classes/guide/GuideFinger.h"

#include "classes/guide/script.h"
#include "engine/display/Transition.h"
#include "ui/widgets/UiCommon.h"

namespace {
constexpr Point fingertip{0.3f, 0.8f};    // of the hand's picture
constexpr int restingFrame = 11;
constexpr double wayTime = 800, slideTime = 2000, halfBeat = 450;    // ms
constexpr float swollen = 1.08f;

// Each half beat starts the other one: at scale 1 the ring grows to 1.08, above 1 it returns to 1,
// which makes 900 ms for a whole beat.
void beat(DisplayObject& ring) {
    const float scale = ring.xScale > 1 ? 1 : swollen;
    Motion motion{.xScale = scale, .yScale = scale, .time = halfBeat, .easing = Easing::sine};
    motion.onComplete = [&ring] { beat(ring); };
    transition().to(ring.shared_from_this(), std::move(motion));
}
}

GuideFinger::GuideFinger() : hand(sprite().create({.sprName = "guideFinger", .autoRemove = false})) {
    setXY(screenMiddle.x, screenMiddle.y);
    insert(hand);
    hand->anchorChildren = true;
    hand->setAnchor(fingertip.x, fingertip.y);
    if (hand->children().empty()) beat(*add<Image>("guide_ring"));
}

void GuideFinger::pointAt(Point target) {
    rest();
    Motion way{.x = target.x, .y = target.y, .time = wayTime, .easing = Easing::outCubic};
    way.onComplete = [this] { hand->play(); };
    transition().to(shared_from_this(), std::move(way));
}

void GuideFinger::slide(Point from, const Value& swipe) {
    rest();
    setXY(from.x, from.y);
    Motion way{.x = from.x + script::number(swipe[1]),
        .y = from.y + script::number(swipe[2]),
        .time = swipe[3].number(slideTime),
        .easing = Easing::outCubic};
    way.onComplete = [=, this] { slide(from, swipe); };
    transition().to(shared_from_this(), std::move(way));
}

void GuideFinger::rest() {
    transition().cancel(*this);
    hand->pause();
    hand->setFrame(restingFrame);
}
