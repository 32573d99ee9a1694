/*
 * Scrolls a strip by moving one group, `content`, behind a fixed window and refilling cells that
 * have left it. Drag, wheel, glide and `movingToIndex` all end in `moveTo`, which clamps the
 * position, asks for more items past the end and lets `showCells` match cells to the items nearby.
 * `create` has to run first: it builds `content` and measures the first cell, whose width decides
 * what is near.
 */
#include "classes/EndlessViewHorizontal.h"

#include "engine/display/Stage.h"
#include "ui/widgets/Sprite.h"
#include "ui/widgets/UiCommon.h"

#include <algorithm>
#include <cmath>

void EndlessViewHorizontal::create(const EndlessStrip& strip) {
    look = strip;
    auto window = add<Container>(strip.contentWidth, strip.contentHeight);
    auto edge = window->add<Group>();
    edge->x = -strip.contentWidth / 2;
    content = edge->add<Group>();
    for (int index = 1; index <= strip.maxContentNum; index++) {
        // Stops at the first cell out of reach, so positions have to grow with the index. A window
        // of 300 with cells 100 wide at 50, 150 and so on gets four: 350 is near, 450 is not. The
        // first is exempt, as `cellWidth` is still 0.
        if (index > 1 && !strip.initAll && !isNear(calContentX(index))) break;
        addCell(index);
    }
    if (strip.notMoving || cellWidth * float(cells.size()) <= strip.contentWidth) return;
    way = Way::sideways;
    onTouch([this](const TouchEvent& event) { return touch(event); });
}

void EndlessViewHorizontal::addCell(int index) {
    const Cell cell = createContent(index);
    content->insert(cell);
    cell->x = calContentX(index);
    if (look.isBack) cell->toBack();
    if (cells.empty()) cellWidth = cell->contentWidth();
    cells.push_back(cell);
}

bool EndlessViewHorizontal::isNear(float cellX) const {
    const float shown = cellX + content->x;
    return shown + cellWidth > 0 && shown - cellWidth < look.contentWidth;
}

// There the last cell is as far from the right edge as the first one is from the left edge at the beginning.
float EndlessViewHorizontal::end() const {
    // For ten such cells 300 - 950 - 50 = -700, which puts the last one at 250. The 0 keeps a
    // short strip at its beginning.
    return std::min(0.f, look.contentWidth - calContentX(look.maxContentNum) - calContentX(1));
}

void EndlessViewHorizontal::moveTo(float toX) {
    const bool isBeyondEnd = toX < end();
    content->x = std::clamp(toX, end(), 0.f);
    if (isBeyondEnd) {
        timer().cancel(inertia);
        // Asked before `showCells`, so that an answer given at once shows in this same move.
        askForMore();
    }
    showCells();
}

void EndlessViewHorizontal::showCells() {
    // Cells out of reach are freed first, for the loop below to fill again.
    for (const Cell& cell : cells) cell->showContent = cell->showContent && isNear(cell->x);
    for (int index = 1; index <= look.maxContentNum; index++) {
        const float cellX = calContentX(index);
        // Position alone tells which item a cell holds, so `calContentX` has to return exactly the
        // same number for an index each time.
        if (!isNear(cellX) ||
            std::ranges::any_of(cells, [&](const Cell& cell) { return cell->showContent && cell->x == cellX; }))
            continue;
        const auto free = std::ranges::find(cells, false, [](const Cell& cell) { return cell->showContent; });
        if (free == cells.end()) {
            addCell(index);
            continue;
        }
        (*free)->updateContent(index);
        (*free)->x = cellX;
        (*free)->showContent = true;
    }
}

void EndlessViewHorizontal::movingToIndex(int index) {
    // With cells at 250 and 350, index 4 moves to -300.
    if (index > 1) moveTo(-(calContentX(index - 1) + calContentX(index)) / 2);
}

void EndlessViewHorizontal::takeFocus(const TouchEvent& event) {
    stage().setFocus(this);
    timer().cancel(inertia);
    dragStart = {content->x, event.x, event.time};
}

void EndlessViewHorizontal::wheel(float points) {
    if (!look.notMoving) moveTo(contentX() + points);
}

bool EndlessViewHorizontal::touch(const TouchEvent& event) {
    const bool isOver = event.phase == TouchEvent::ended || event.phase == TouchEvent::cancelled;
    const float dragged = event.x - dragStart.x;
    if (!stage().hasFocus(*this)) {
        if (!isOver) takeFocus(event);
    } else if (!isOver) {
        moveTo(dragStart.contentX + dragged);
    } else {
        // The mean speed of the whole drag: 100 points in a time of 200 give 10 a step. `shortest`
        // prevents a division by zero.
        constexpr double shortest = 10, perStep = 20;
        stage().setFocus(nullptr);
        glide(float(dragged / (event.time > dragStart.time ? event.time - dragStart.time : shortest) * perStep));
    }
    return true;
}

void EndlessViewHorizontal::glide(float speed) {
    constexpr double step = 5;
    constexpr float friction = 0.9f, slowest = 1;
    // `x` is kept apart from the clamped position. From a speed of 10 the steps are 9, 8.1 and so
    // on; the 22nd falls below 1 and is the last.
    const auto move = [=, this, x = content->x]() mutable {
        const DisplayPtr self = shared_from_this();    // whoever is asked for more may close the list
        speed *= friction;
        if (std::abs(speed) < slowest) timer().cancel(inertia);
        moveTo(x += speed);
    };
    inertia = performWithDelay(step, move, 0);
}

void EndlessViewHorizontal::askForMore() {
    showLoading(true);
    getMoreContent(whileAlive([this](int count) {
        showLoading(false);
        // The count never falls, so the default answer of 0 changes nothing.
        look.maxContentNum = std::max(look.maxContentNum, count);
    }));
}

void EndlessViewHorizontal::showLoading(bool isShown) {
    if (!loading) {
        loading = add<Group>();
        uiCommon().createMaskLayer(
            {.x = 0, .y = 0, .width = look.contentWidth, .height = look.contentHeight, .parent = loading});
        loadingSprite = sprite().create({.sprName = "loading2", .autoRemove = false});
        loading->insert(loadingSprite);
    }
    loading->isVisible = isShown;
    if (isShown) loadingSprite->play();
    else loadingSprite->pause();
}
