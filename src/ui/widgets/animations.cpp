/*
 * Turns touches into button presses and builds the shared movements out of timed transitions. A
 * press holds the stage's focus from its beginning to its end, unless a surrounding list takes it
 * over as a drag. The movements first read the target's present place, scale or opacity as the
 * state to end in or start from, so starting one while another is still running takes a halfway
 * state for the resting one.
 */
#include "ui/widgets/animations.h"

#include "engine/display/Stage.h"
#include "ui/widgets/Draggable.h"
#include "ui/widgets/LastPress.h"
#include "ui/widgets/UiCommon.h"

#include <cmath>

namespace {
// What this touch on something inside it drags.
Draggable* draggedBy(const TouchEvent& event) {
    constexpr float dragBegins = 10;
    const bool isUpOrDown = std::abs(event.y - event.yStart) > dragBegins;
    const bool isSideways = std::abs(event.x - event.xStart) > dragBegins;
    // Looks outwards from the touched object for the nearest list that moves the way the finger
    // went. After 12 down and 3 sideways, a sideways list is passed over and an up-and-down list
    // around it is taken.
    for (Group* group = event.target->parent(); group; group = group->parent()) {
        auto* around = dynamic_cast<Draggable*>(group);
        const auto way = around ? around->dragWay() : Draggable::Way::none;
        if ((way == Draggable::Way::upAndDown && isUpOrDown) || (way == Draggable::Way::sideways && isSideways))
            return around;
    }
    return nullptr;
}

// A Catmull-Rom spline: `part` 0 gives the point at `span`, 1 the next one, and the neighbours on
// both sides bend the way between. At the ends the outermost point stands in for the missing
// neighbour. `points` must not be empty.
Point through(const std::vector<Point>& points, std::size_t span, float part) {
    const auto at = [&](std::size_t i) { return points[std::min(i, points.size() - 1)]; };
    const Point a = at(span > 0 ? span - 1 : 0), b = at(span), c = at(span + 1), d = at(span + 2);
    const auto smooth = [part](float p, float q, float r, float s) {
        return q + part / 2 * (r - p + part * (2 * p - 5 * q + 4 * r - s + part * (3 * (q - r) + s - p)));
    };
    return {smooth(a.x, b.x, c.x, d.x), smooth(a.y, b.y, c.y, d.y)};
}
}

void onPress(DisplayObject& target, std::function<void(bool)> show, Callback<> released) {
    target.onTouch([show = std::move(show), released = std::move(released)](const TouchEvent& event) {
        DisplayObject& pressed = *event.target;
        if (event.phase == TouchEvent::began) {
            stage().setFocus(&pressed);
            lastPress().begin(pressed);
            show(lastPress().counts(pressed));
            return true;
        }
        // Without the focus the touch did not begin here, or a list has taken it over.
        if (!stage().hasFocus(pressed)) return false;
        const bool isInside = pressed.contentBounds().contains({event.x, event.y});
        if (event.phase == TouchEvent::moved) {
            Draggable* list = draggedBy(event);
            // The pressed look is put back before the list takes the focus, since later moves then
            // no longer get past the check above.
            show(isInside && !list && lastPress().counts(pressed));
            if (list) list->takeFocus(event);
            return true;
        }
        // Focus and look are given back for a cancelled touch too; only then is it decided whether
        // the release counts.
        stage().setFocus(nullptr);
        show(false);
        if (event.phase != TouchEvent::ended || !isInside || !lastPress().counts(pressed)) return true;
        lastPress().note(pressed);
        // The touch ends first, or else its tap would reach what lies below a box that the release closes.
        pressed.performWithDelay(1, released);
        return true;
    });
    // Swallows the tap that belongs to the press, so that it does not reach objects below.
    target.onTap([](const TapEvent&) { return true; });
}

void btnClick(DisplayObject& target, Callback<> finishListener) {
    constexpr float pressedScale = 0.95f;
    // `show` is called on each move, but the scale may change only when the state does, or the
    // button would shrink further every time. The flag is shared because copies of the function
    // must agree on it.
    auto show = [isShown = std::make_shared<bool>(), &target](bool isDown) {
        if (isDown == std::exchange(*isShown, isDown)) return;
        // Multiplying and dividing keeps a scale of the target's own: 0.5 becomes 0.475 and then
        // 0.5 again.
        const float scale = isDown ? pressedScale : 1 / pressedScale;
        target.xScale *= scale;
        target.yScale *= scale;
    };
    onPress(target, std::move(show), std::move(finishListener));
}

void popUpEffect(const GroupPtr& box) {
    constexpr float smaller = 0.92f;
    // Taken before anything is changed, as this is where the box has to arrive.
    const Motion end{.x = box->x, .y = box->y, .xScale = box->xScale, .yScale = box->yScale, .alpha = box->alpha};
    const Bounds bounds = box->localBounds();
    if (!bounds.isEmpty()) {    // its middle stays where it is
        // With bounds from 0 to 200 at scale 1 the middle is at 100. Shrinking would draw it to
        // 92, so the box moves by 8.
        box->x += (bounds.xMin + bounds.xMax) / 2 * box->xScale * (1 - smaller);
        box->y += (bounds.yMin + bounds.yMax) / 2 * box->yScale * (1 - smaller);
    }
    box->xScale *= smaller;
    box->yScale *= smaller;
    box->alpha = 0;
    Motion grow = end;
    // `outBack` overshoots its goal, which suits place and size but not opacity; that gets a
    // motion without it.
    grow.alpha.reset();
    grow.time = 180;
    grow.easing = Easing::outBack;
    transition().to(box, std::move(grow));
    transition().to(box, {.alpha = end.alpha, .time = 180});
}

std::string curve(const Curve& path) {
    static int count = 0;
    constexpr int steps = 8;    // straight pieces between two points
    const std::string tag = "curve" + std::to_string(++count);
    std::vector<Point> points{{path.target->x, path.target->y}};
    points.insert(points.end(), path.posT.begin(), path.posT.end());
    const std::size_t pieces = path.posT.size() * steps;
    // Two points in 500 ms make 16 pieces of 31.25 ms, each delayed until the one before has
    // ended. The `max` avoids dividing by zero when there are no points.
    const double time = path.time / double(std::max<std::size_t>(pieces, 1));
    for (std::size_t piece = 0; piece < pieces; piece++) {
        // The last piece of a span has `part` 8/8, so the path meets each given point exactly.
        const Point to = through(points, piece / steps, float(piece % steps + 1) / steps);
        transition().to(path.target, {.x = to.x, .y = to.y, .time = time, .delay = time * double(piece), .tag = tag});
    }
    // Moves nothing and only carries the listener; having the same tag, it is cancelled along with
    // the pieces.
    transition().to(path.target, {.time = path.time, .tag = tag, .onComplete = path.listener});
    return tag;
}

void upAndDown(const Bounce& bounce) {
    const double half = bounce.time / 2;
    Motion up{.y = bounce.target->y - bounce.moveY, .time = half, .easing = Easing::outQuad, .tag = bounce.tag};
    // Names the resting height as its goal, read before either motion has begun. The listener
    // hangs on this second half, so it runs once.
    Motion down{.y = bounce.target->y, .time = half, .delay = half, .easing = Easing::inQuad, .tag = bounce.tag};
    down.onComplete = bounce.listener;
    transition().to(bounce.target, std::move(up));
    transition().to(bounce.target, std::move(down));
}

void apply1(const OneShot& effect) {
    // Waits out the 120 ms of the swelling and then returns to the scale read here, 300 ms in all.
    Motion settle{.xScale = effect.target->xScale, .yScale = effect.target->yScale, .time = 180, .delay = 120};
    Motion swell{.xScale = *settle.xScale * 1.15f, .yScale = *settle.yScale * 1.15f, .time = 120};
    settle.easing = swell.easing = Easing::outQuad;
    settle.tag = swell.tag = effect.tag;
    settle.onComplete = effect.listener;
    transition().to(effect.target, std::move(swell));
    transition().to(effect.target, std::move(settle));
}

void apply8(const OneShot& effect) {
    // The final look is read first; only then is the target doubled in size and hidden as the
    // starting state.
    Motion stamped{.xScale = effect.target->xScale, .yScale = effect.target->yScale, .alpha = effect.target->alpha};
    stamped.time = 200;
    stamped.easing = Easing::inQuad;
    stamped.tag = effect.tag;
    stamped.onComplete = effect.listener;
    effect.target->xScale *= 2;
    effect.target->yScale *= 2;
    effect.target->alpha = 0;
    transition().to(effect.target, std::move(stamped));
}

void removeAfter(const DisplayPtr& target, Motion last) {
    // Overwrites any `onComplete` that `last` brings along.
    last.onComplete = [gone = target.get()] { gone->removeSelf(); };
    transition().to(target, std::move(last));
}

Timer::Handle transitionNumEffect(
    const std::shared_ptr<Text>& number, std::int64_t from, std::int64_t to, double time) {
    constexpr double step = 30;    // ms
    const int steps = std::max(1, int(time / step));
    number->setText(uiCommon().numberWithSeparator(from));
    auto count = [=, passed = 0, text = number.get()]() mutable {
        const double rest = 1 - double(++passed) / steps;
        // The rest is cubed, so the number runs fast and then slows. From 0 to 1000 in 10 steps it
        // shows 271 after the first and 875 after the fifth; at the last the rest is 0, which
        // gives exactly `to`.
        const std::int64_t now = to - std::llround(double(to - from) * rest * rest * rest);
        text->setText(uiCommon().numberWithSeparator(now));
    };
    return number->performWithDelay(step, count, steps);
}
