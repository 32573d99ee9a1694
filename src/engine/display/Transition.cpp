/*
 * Takes objects from the values they have when a motion begins to its targets, a step at each
 * advance. Motions and pauses wait in one list, which owns them; handles are weak and run out when
 * a motion leaves it. Cancelling both removes a motion and marks it as over, since advance walks
 * through a copy of the list.
 */
#include "engine/display/Transition.h"

#include "engine/TimeScale.h"
#include "engine/display/Errand.h"
#include "log/log.h"

#include <array>
#include <cmath>
#include <numbers>

namespace {
// Takes the part of the time that has passed, from 0 to 1, and gives the part of the way. Halfway
// in time, inQuad has gone 0.25 and outQuad 0.75.
float eased(Easing easing, float part) {
    const float rest = 1 - part;
    switch (easing) {
    case Easing::linear: return part;
    case Easing::outQuad: return 1 - rest * rest;
    case Easing::inQuad: return part * part;
    case Easing::outCubic: return 1 - rest * rest * rest;
    case Easing::outQuart: return 1 - rest * rest * rest * rest;
    case Easing::outBack: {
        constexpr float overshoot = 1.70158f;
        // Runs past the target and comes back: at 0.5 it is already at about 1.088.
        return 1 - rest * rest * ((overshoot + 1) * rest - overshoot);
    }
    case Easing::sine: return (1 - std::cos(part * std::numbers::pi_v<float>)) / 2;
    }
    return part;
}

// Both begin and move walk through these pairs. Width and height are not among them, as they have
// to go through setSize together.
constexpr std::array simple{std::pair{&Motion::x, &DisplayObject::x}, std::pair{&Motion::y, &DisplayObject::y},
    std::pair{&Motion::xScale, &DisplayObject::xScale}, std::pair{&Motion::yScale, &DisplayObject::yScale},
    std::pair{&Motion::rotation, &DisplayObject::rotation}, std::pair{&Motion::alpha, &DisplayObject::alpha}};
}

struct Transition::Running {
    std::weak_ptr<DisplayObject> object;
    bool isPause;
    Motion motion;
    Errand errand = Errand::current();
    double passed = 0;
    bool hasBegun = false, isOver = false;
    std::array<float, simple.size()> from{};
    Size fromSize{};

    // Called at the first step after the delay, so changes made to the object during the delay
    // count as its start.
    void begin(const DisplayObject& moved) {
        for (std::size_t i = 0; i < simple.size(); i++) from[i] = moved.*simple[i].second;
        if (motion.width || motion.height) fromSize = moved.size();
        hasBegun = true;
    }

    void move(DisplayObject& moved, float part) const {
        // The end is given as it is, since the sum might miss it by a rounding error.
        const auto between = [&](float start, float end) { return part == 1 ? end : start + (end - start) * part; };
        for (std::size_t i = 0; i < simple.size(); i++)
            if (const auto& target = motion.*simple[i].first) moved.*simple[i].second = between(from[i], *target);
        if (motion.width || motion.height)
            moved.setSize({between(fromSize.width, motion.width.value_or(fromSize.width)),
                between(fromSize.height, motion.height.value_or(fromSize.height))});
    }

    void advance(double ms) {
        const DisplayPtr moved = object.lock();
        // A pause has no object and must not end for that. A motion whose object is gone ends even
        // during its delay, without onComplete.
        if (!isPause && (!moved || moved->isRemoved())) {
            isOver = true;
            return;
        }
        passed += ms;
        const double active = passed - motion.delay;
        if (active < 0) return;
        // With a time of 0 this is true at once, so the division below is never by 0. With a delay
        // of 100 and a time of 200, 250 ms passed make a part of 0.75.
        isOver = active >= motion.time;
        if (moved) {
            if (!hasBegun) begin(*moved);
            move(*moved, isOver ? 1 : eased(motion.easing, float(active / motion.time)));
        }
        if (isOver) guarded("transition", [&] { errand.goOn(motion.onComplete); });
    }
};

Transition::Handle Transition::to(const DisplayPtr& object, Motion motion) {
    // A scale of 2 makes 250 ms of 500; the delay is not scaled.
    motion.time /= timeScale();
    running.push_back(std::make_shared<Running>(Running{object, false, std::move(motion)}));
    return running.back();
}

Transition::Handle Transition::wait(Motion motion) {
    motion.time /= timeScale();
    running.push_back(std::make_shared<Running>(Running{{}, true, std::move(motion)}));
    return running.back();
}

void Transition::cancelWhere(const std::function<bool(const Running&)>& test) {
    std::erase_if(running, [&](const auto& one) {
        const bool isCancelled = test(*one);
        if (isCancelled) one->isOver = true;    // it may be about to run in this very frame
        return isCancelled;
    });
}

void Transition::cancel(const Handle& handle) {
    // A handle that has run out gives null, which matches no motion.
    cancelWhere([one = handle.lock()](const Running& known) { return &known == one.get(); });
}

void Transition::cancel(const DisplayObject& object) {
    cancelWhere([&](const Running& known) { return known.object.lock().get() == &object; });
}

void Transition::cancel(const std::string& tag) {
    cancelWhere([&](const Running& known) { return known.motion.tag == tag; });
}

void Transition::cancelAll() {
    cancelWhere([](const Running&) { return true; });
}

void Transition::advance(double ms) {
    // A copy, because onComplete may start or cancel motions and so change the list. What it
    // starts gets its first step at the next advance.
    for (const auto& one : std::vector(running))
        if (!one->isOver) one->advance(ms);
    std::erase_if(running, [](const auto& one) { return one->isOver; });
}
