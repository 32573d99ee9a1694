/*
 * Moves a content group inside a clipped window, by finger, by glide or by scrollTo(). These ways
 * meet in move(), which also makes the waiting rows that came into sight and tells onMoved. The
 * content's y runs from 0 at the top down to `lowest`, which measure() works out from the rows
 * made and those still waiting. A drag may go beyond these ends; the glide that follows its
 * release brings the content back.
 */
#include "ui/widgets/ScrollView.h"

#include "engine/display/Image.h"
#include "engine/display/Stage.h"
#include "engine/display/shapes.h"

#include <algorithm>
#include <cmath>
#include <iterator>

namespace {
constexpr double slowing = 325, springing = 70;    // ms in which most of a speed, or of an overshoot, is gone
constexpr float slowest = 0.02f, nearEnough = 0.5f;

// Exponential, so two frames of 16 ms slow it as much as one of 32 ms.
float keptAfter(double ms, double most) { return float(std::exp(-ms / most)); }
}

ScrollView::ScrollView(ScrollArea of) : area(of) {
    setXY(area.left, area.top);
    auto window = add<Container>(area.width, area.height);
    window->setXY(area.width / 2, area.height / 2);
    window->add<TouchArea>(area.width, area.height);    // takes what falls between the rows
    auto corner = window->add<Group>();
    corner->setXY(-area.width / 2, -area.height / 2);
    inner = corner->add<Group>();
    if (area.fade) {
        constexpr float fadeHeight = 28;
        fade = add<Panel>(area.fade, area.width, fadeHeight);
        fade->setXY(area.width / 2, area.height - fadeHeight / 2);
        fade->isVisible = false;
    }
    onTouch([this](const TouchEvent& event) { return touch(event); });
    onFrame([this](double ms) {
        if (measured != inner->children().size()) measure();
        if (isGliding) glide(ms);
        if (fade) fade->isVisible = inner->y > lowest + 1;
    });
}

void ScrollView::measure() {
    measured = inner->children().size();
    // A window of 300 over content of 1000 with a padding of 20 gives -720. Content that fits
    // gives 0 and can't be scrolled.
    lowest = std::min(0.f, area.height - std::max(unseenEnd, inner->localBounds().yMax) - area.bottomPadding);
}

void ScrollView::whenSeen(float top, float bottom, std::function<void()> makeRow) {
    unseen.push_back({top, bottom, std::move(makeRow)});
    unseenEnd = std::max(unseenEnd, bottom);
    // Makes the next frame measure again once the content has children, even if their number is
    // unchanged.
    measured = 0;
    if (!isInSight(unseen.back())) return;
    // Taken out of the list before it is made, because making a row may add others and so move the
    // list's memory.
    const Unseen row = std::move(unseen.back());
    unseen.pop_back();
    row.make();
}

void ScrollView::clearContent() {
    inner->clear();
    unseen.clear();
    unseenEnd = 0;
}

bool ScrollView::isInSight(const Unseen& row) const {
    constexpr float margin = 40;
    return row.bottom + inner->y > -margin && row.top + inner->y < area.height + margin;
}

// The rows leave the list before the first is made, so their functions may call whenSeen(). The
// stable partition keeps them in the order in which they were added.
void ScrollView::makeRowsInSight() {
    const auto seen =
        std::stable_partition(unseen.begin(), unseen.end(), [this](const Unseen& row) { return !isInSight(row); });
    const std::vector<Unseen> rows(std::make_move_iterator(seen), std::make_move_iterator(unseen.end()));
    unseen.erase(seen, unseen.end());
    for (const Unseen& row : rows) row.make();
}

void ScrollView::move(float contentY) {
    if (inner->y == contentY) return;
    inner->y = contentY;
    makeRowsInSight();
    if (onMoved) onMoved();
}

void ScrollView::scrollTo(float contentY, double time) {
    isGliding = false;
    measure();
    const float from = inner->y, to = std::clamp(contentY, lowest, 0.f);
    constexpr double step = 16;
    const int steps = int(time / step);
    if (steps == 0) return move(to);
    performWithDelay(
        step,
        [=, this, passed = 0]() mutable {
            // Slows towards the end: after half the steps 0.5 cubed, or 12.5% of the way, is left.
            // The last step has a rest of 0 and lands exactly on the target.
            const float rest = 1 - float(++passed) / float(steps);
            move(to - (to - from) * rest * rest * rest);
        },
        steps);
}

void ScrollView::takeFocus(const TouchEvent& event) {
    stage().setFocus(this);
    measure();
    isGliding = false;
    speed = 0;
    fingerY = event.y;
    fingerTime = event.time;
}

bool ScrollView::touch(const TouchEvent& event) {
    if (event.phase == TouchEvent::began) {
        takeFocus(event);
        return true;
    }
    if (!stage().hasFocus(*this)) return false;
    // An ended and a cancelled touch both start the glide, which is also what pulls an overshoot
    // back.
    if (event.phase != TouchEvent::moved) {
        stage().setFocus(nullptr);
        isGliding = true;
        return true;
    }
    const float moved = event.y - fingerY;
    // At least 1 ms, as two events may carry the same time and the next line divides by it.
    const double ms = std::max(1., event.time - fingerTime);
    speed = (speed + moved / float(ms)) / 2;
    fingerY = event.y;
    fingerTime = event.time;
    const bool isBeyond = inner->y > 0 || inner->y < lowest;
    // Beyond either end the content follows at half the finger's way.
    move(inner->y + (isBeyond ? moved / 2 : moved));
    return true;
}

// An overshoot comes first: it drops the speed and shrinks, from 20 to about 16 in 16 ms, until
// less than half a point is left and it snaps to the end. Within the ends the content coasts until
// its speed is too low.
void ScrollView::glide(double ms) {
    const float end = std::clamp(inner->y, lowest, 0.f);
    if (inner->y != end) {
        speed = 0;
        const float left = (inner->y - end) * keptAfter(ms, springing);
        return move(std::abs(left) < nearEnough ? end : end + left);
    }
    if (std::abs(speed) < slowest) isGliding = false;
    else move(inner->y + speed * float(ms));
    speed *= keptAfter(ms, slowing);
}
