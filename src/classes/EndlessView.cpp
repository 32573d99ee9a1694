/*
 * Scrolls a long list with a small pool of rows, which are moved from one end to the other and
 * filled anew as the content passes. Dragging sets the place of the content directly; release and
 * wheel only set a speed, which a timer then plays out and slows down. Both go through place(), so
 * the rows keep up with the content. create() has to come first, as it sets the limits, makes the
 * rows and starts the timer. More entries can be asked for, one request at a time.
 */
#include "classes/EndlessView.h"

#include "configs/CfgManager.h"
#include "engine/display/Stage.h"
#include "engine/display/shapes.h"
#include "ui/widgets/Sprite.h"
#include "ui/widgets/UiCommon.h"

#include <cmath>

namespace {
constexpr double tickTime = 10;
}

void EndlessView::create(const EndlessList& list) {
    look = list;
    yMax = list.topPadding;
    getMoreFlag = list.getMoreFlag;
    contentMax = list.initContentCount;
    window = add<Container>(list.width, list.height);
    window->setXY(list.width / 2, list.height / 2);
    window->add<Rect>(list.width, list.height, list.bgColor.value_or(Colour{0, 0, 0}))->alpha = list.bgAlpha;
    auto corner = window->add<Group>();
    corner->setXY(-list.width / 2, -list.height / 2);
    content = corner->add<Group>();
    fillPool();
    onTouch([this](const TouchEvent& event) { return touch(event); });
    runTimer = performWithDelay(
        tickTime, [this] { tick(); }, 0);
}

// Goes on after the rows there are, so a later call adds just the missing ones: with a pool of 12,
// 8 entries make 8 rows, and a count of 20 then adds rows 9 to 12.
void EndlessView::fillPool() {
    for (int index = int(contents.size()) + 1; index <= std::min(contentMax, look.minContentCount); index++) {
        const Row row = createContent(index);
        row->index = row->filledIndex = index;
        if (const auto place = calContentPos(index)) row->setXY(place->x, place->y);
        content->insert(row);
        contents.push_back(row);
        fitLimits(boundsThrough(row->transform(), row->localBounds()));
    }
}

// yMin is the content's y with the lowest known row at the bottom: for a height of 600, a padding
// of 20 and a row down to 1000 it is -420. Here it can only sink, as further rows are filled.
void EndlessView::fitLimits(const Bounds& row) { yMin = std::min(yMin, look.height - look.bottomPadding - row.yMax); }

// contents stays sorted by index. If there is no further entry or no place for it, nothing is
// changed and null comes back, which ends the loops of reachedLimit(). At least one row has to
// exist.
EndlessView::Row EndlessView::recycle(bool isForward) {
    const int index = isForward ? contents.back()->index + 1 : contents.front()->index - 1;
    const auto place = index >= 1 && index <= contentMax ? calContentPos(index) : std::nullopt;
    if (!place) return nullptr;
    const Row row = isForward ? contents.front() : contents.back();
    if (isForward) {
        contents.pop_front();
        contents.push_back(row);
    } else {
        contents.pop_back();
        contents.push_front(row);
    }
    row->index = index;
    row->setXY(place->x, place->y);
    // Right for a row that comes in at the top; reachedLimit() brings those at the bottom to the
    // front, so the stacking follows the index.
    row->toBack();
    return row;
}

void EndlessView::reachedLimit(float dy) {
    constexpr float reachBelow = 100;
    while (dy < 0 && screenY(contents.front()) < look.reachedLimitMinY) {
        const Row row = recycle(true);
        if (!row) break;
        row->toFront();
    }
    while (dy > 0 && screenY(contents.back()) > look.height + reachBelow && recycle(false)) {}
}

void EndlessView::recycleAfter(float dy) {
    if (contents.empty() || std::ssize(contents) < look.minContentCount) return;
    reachedLimit(dy);
    // A row that went round several times in one long move is filled only once.
    for (const Row& row : contents) {
        if (std::exchange(row->filledIndex, row->index) == row->index) continue;
        row->update(row->index);
        fitLimits(boundsThrough(row->transform(), row->localBounds()));
    }
}

void EndlessView::place(float toY) { recycleAfter(toY - std::exchange(content->y, toY)); }

void EndlessView::contentMove(float toY) {
    place(toY);    // first, as the rows that come in may move the ends on
    if (!look.bounce && isBeyondEnd()) stopAtEnd();
}

void EndlessView::stopAtEnd() {
    const bool isAbove = content->y > yMax;
    if (isAbove) reachedTop();
    else reachedBottom();
    const float end = isAbove ? yMax : yMin;
    if (look.bounce) bounceTransition = transition().to(content, {.y = end, .time = 600, .easing = Easing::outQuart});
    else place(end);
}

void EndlessView::groupMove(float dy) { transition().to(content, {.y = content->y + dy, .time = 200}); }

// Two columns, rows 100 apart: entry 1 is at 250, 50, entry 2 at 670, 50 and entry 3 at 250, 150.
std::optional<Point> EndlessView::calContentPos(int index) const {
    return Point{index % 2 ? 250.f : 670.f, 50 + float((index - 1) / 2) * 100};
}

void EndlessView::scrollViewToIndex(int index) {
    transition().cancel(bounceTransition);
    velocityY = 0;
    if (const auto place = calContentPos(std::min(index, contentMax))) contentMove(-place->y);
}

void EndlessView::tick() {
    constexpr float friction = 0.9f, slowest = 0.01f;
    const DisplayPtr self = shared_from_this();    // whoever is asked for more may close the list
    if (velocityY != 0) {
        contentMove(content->y + velocityY);
        // During a bounce the content is still beyond the end, so without the last test a tick
        // could start it again.
        if (look.bounce && isBeyondEnd() && !isBouncing()) stopAtEnd();
        velocityY *= friction;
        if (std::abs(velocityY) < slowest) velocityY = 0;
    }
    contentUpdate();
}

void EndlessView::takeFocus(const TouchEvent& event) {
    stage().setFocus(this);
    dragStart = {content->y, event.y, event.time};
    velocityY = 0;
    transition().cancel(bounceTransition);
}

void EndlessView::wheel(float points) {
    if (!lock) velocityY += points / 10;    // it glides ten times as far as it moves in a tick
}

// A drag holds the focus until it ends, even if the lock is set meanwhile. The content follows
// from where it began: at -200, with the finger going from 300 to 250, it moves to -250.
bool EndlessView::touch(const TouchEvent& event) {
    if (event.phase == TouchEvent::began && !lock) takeFocus(event);
    else if (!stage().hasFocus(*this)) return true;
    else if (event.phase != TouchEvent::moved) release(event);
    else if (!lock) contentMove(dragStart.contentY + event.y - dragStart.y);
    return true;
}

void EndlessView::release(const TouchEvent& event) {
    constexpr double shortest = 10, frame = 1000. / 60;
    constexpr float nudge = 0.1f;    // a list that was held still may yet stand beyond an end
    const double ms = event.time > dragStart.time ? event.time - dragStart.time : shortest;
    // Points per 60th of a second over the whole drag, rounded down: 100 in 200 ms give 8
    // downwards and -9 upwards.
    velocityY = float(std::floor((event.y - dragStart.y) / ms * frame));
    if (velocityY == 0) velocityY = nudge;
    stage().setFocus(nullptr);
}

void EndlessView::askForMore() {
    // The flag falls with the first request and is set again once the answer is applied, so calls
    // in between do nothing.
    if (!std::exchange(getMoreFlag, false)) return;
    velocityY = 0;
    showLoading(true);
    getMoreContent(whileAlive([this](const More& more) { applyAtRest(more); }));
}

void EndlessView::applyAtRest(const More& more) {
    // Holds a copy of the answer, as it is tried every 10 ms until a bounce is over; then it stops
    // its own timer.
    const auto apply = [=, this] {
        if (isBouncing()) return;
        timer().cancel(getTimer);
        showLoading(false);
        setContentMax(more.count, more.dy);
        getMoreFlag = true;
    };
    timer().cancel(getTimer);
    getTimer = performWithDelay(tickTime, apply, 0);
}

void EndlessView::setContentMax(int count, std::optional<float> dy) {
    if (count == contentMax) return uiCommon().prompt(cfgManager().contents("TIPS")["NOT_MORE"].text());
    contentMax = count;
    fillPool();
    // Counts as a move upwards, so rows already above the view can go to the new entries at once.
    // It needs the new contentMax.
    recycleAfter(-1);
    // Without a dy the content moves on by growth(); 0 leaves it where it is.
    if (dy != 0.f) groupMove(dy.value_or(growth()));
}

void EndlessView::showLoading(bool isShown) {
    constexpr float fromBottom = 30;
    if (!loading) {
        loading = sprite().create({.sprName = "loading2", .autoRemove = false});
        loading->setScale(0.5f);
        loading->setXY(0, look.height / 2 - fromBottom);
        window->insert(loading);
    }
    loading->isVisible = isShown;
    if (isShown) loading->play();
    else loading->pause();
}

void EndlessView::hide() {
    isVisible = false;
    timer().pause(runTimer);
}

void EndlessView::show() {
    isVisible = true;
    timer().resume(runTimer);
}
