/*
 * Keeps what stands on the screen placed, listening and alive until it is removed. Removal by
 * removeSelf(), by a group's clearing or by the destructor ends in finalize(), and the `removed`
 * flag tells the rest of the code that it has happened. Points go out through the chain of groups
 * by multiplied transforms and come back by the inverse. Touches, taps, frame calls and timers run
 * as errands, so that what they open is tied to a screen.
 */
#include "engine/display/DisplayObject.h"

#include "engine/Frames.h"
#include "engine/display/Errand.h"
#include "engine/display/Group.h"
#include "log/log.h"

#include <cmath>
#include <numbers>

namespace {
long objectCount = 0;
}

long DisplayObject::liveObjects() { return objectCount; }

DisplayObject::DisplayObject() { objectCount++; }

DisplayObject::~DisplayObject() {
    objectCount--;
    // The derived part is already gone here, so only this class's share can run. It still tells
    // the finalizers of an object that was dropped without removeSelf().
    if (!removed) DisplayObject::finalize();
}

void DisplayObject::removeSelf() {
    if (removed) return;
    // This pointer holds the object through finalize(), as the group may have held the last one.
    // Taking comes first because finalize() forgets the group.
    const DisplayPtr self = group ? group->take(*this) : weak_from_this().lock();
    finalize();
}

void DisplayObject::finalize() {
    // Set before the finalizers are told, so that a removeSelf() from one of them returns at once.
    removed = true;
    group = nullptr;
    for (const auto& tell : std::exchange(finalizers, {})) guarded("finalize", tell);
    life.renew();
    touchListeners.clear();
    tapListeners.clear();
    for (const Timer::Handle& handle : std::exchange(timers, {})) timer().cancel(handle);
    // A screen may be closing itself: what is kept goes once its function has returned.
    if (!kept.empty())
        timer().performWithDelay(
            1, [owned = std::exchange(kept, {})] {}, 1, Timer::Owner::framework);
}

void DisplayObject::toFront() {
    if (group) group->insert(shared_from_this());
}

void DisplayObject::toBack() {
    if (group) group->insert(shared_from_this(), 1);
}

Transform DisplayObject::transform() const {
    if (rotation == 0) return {xScale, 0, 0, yScale, x, y};
    const float angle = rotation * std::numbers::pi_v<float> / 180;
    const float cosine = std::cos(angle), sine = std::sin(angle);
    // Scale comes before rotation: 90 degrees with xScale 2 and yScale 1 gives about {0, 2, -1, 0,
    // x, y}.
    return {cosine * xScale, sine * xScale, -sine * yScale, cosine * yScale, x, y};
}

Bounds DisplayObject::localBounds() const {
    const auto [width, height] = size();
    // The anchor is the origin: a width of 100 runs from -50 to 50 with anchorX 0.5, and from 0 to
    // 100 with anchorX 0.
    return {-anchorX * width, -anchorY * height, (1 - anchorX) * width, (1 - anchorY) * height};
}

Transform DisplayObject::toContent() const { return group ? group->insideToContent() * transform() : transform(); }

Point DisplayObject::localToContent(Point local) const { return toContent() * local; }

Point DisplayObject::contentToLocal(Point content) const {
    const Transform out = toContent();
    return out.canInvert() ? out.inverse() * content : Point{};
}

Bounds DisplayObject::contentBounds() const { return boundsThrough(toContent(), localBounds()); }

void DisplayObject::onFrame(std::function<void(double)> listener) {
    // The bare `this` is held only under whileAlive(), whose life finalize() renews.
    const auto hear = [this, listener = std::move(listener)](
                          double ms) { Errand::begin(*this, [&] { listener(ms); }); };
    keep(frames().each(life.whileAlive(hear)));
}

Timer::Handle DisplayObject::performWithDelay(double ms, std::function<void()> run, int count) {
    // Without this sweep, an object that keeps starting timers would gather dead handles until its
    // removal.
    std::erase_if(timers, [](const auto& handle) { return handle.expired(); });
    // A single delay goes on with the errand that asked for it and can be late with it. A
    // repeating one, or one asked for outside an errand, begins a new errand at each ring.
    const Errand present = count == 1 ? Errand::current() : Errand();
    const auto ring = [this, present, run = std::move(run)] {
        if (present) present.goOn(run);
        else Errand::begin(*this, run);
    };
    timers.push_back(timer().performWithDelay(ms, life.whileAlive(ring), count));
    return timers.back();
}

// Each takes a copy of its listeners: one that runs may remove the object.
bool DisplayObject::dispatch(TouchEvent event) {
    event.target = this;
    const DisplayPtr self = weak_from_this().lock();
    bool isTaken = false;
    for (const auto& listener : std::vector(touchListeners))
        if (!removed && !isTaken) guarded("touch", [&] { Errand::begin(*this, [&] { isTaken = listener(event); }); });
    return isTaken;
}

bool DisplayObject::dispatch(TapEvent event) {
    event.target = this;
    const DisplayPtr self = weak_from_this().lock();
    bool isTaken = false;
    for (const auto& listener : std::vector(tapListeners))
        if (!removed && !isTaken) guarded("tap", [&] { Errand::begin(*this, [&] { isTaken = listener(event); }); });
    return isTaken;
}

bool DisplayObject::touchAt(Point content, const Offer& offer, bool& isHit) {
    if (!isVisible || alpha <= 0 || removed || !localBounds().contains(contentToLocal(content))) return false;
    // Set even if the offer is refused, so that the group around it knows it was hit and may offer
    // itself next.
    isHit = true;
    return offer(*this);
}
