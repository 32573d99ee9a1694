/*
 * Keeps the open screens in a list from bottom to top and lets late ones slip beneath what was
 * opened meanwhile. add() only picks the place in the list; settle() later moves the layers on the
 * stage to match, once they stand there. Gone screens stay listed until a settle() that follows an
 * add(), so the queries skip them. Numbers rise with each add() and tell the age of a screen, not
 * its place.
 */
#include "engine/display/Screens.h"

#include "engine/display/Stage.h"

#include <algorithm>

namespace {
bool share(const Screens::Errands& some, const Screens::Errands& others) {
    const auto isAmongOthers = [&](const auto& errand) {
        // Neither owner before the other means the same object; this holds for expired pointers
        // too.
        return std::ranges::any_of(
            others, [&](const auto& other) { return !errand.owner_before(other) && !other.owner_before(errand); });
    };
    return std::ranges::any_of(some, isAmongOthers);
}

// What stands on the stage with this screen in it; null if that is a scene.
DisplayPtr layerOf(const GroupPtr& screen) {
    const Group* root = stage().root().get();
    DisplayObject* at = screen.get();
    while (at && at->parent() != root) at = at->parent();
    return at ? at->shared_from_this() : nullptr;
}
}

// With 1 and 2 open, an errand that began on 1 puts its screen 3 between them, giving 1, 3, 2. If
// 2 shares an opener with it, 3 goes on top, as it does when beganOn is no longer listed.
void Screens::add(const GroupPtr& screen, Errands openers, int beganOn, int newest) {
    const auto isSame = [&](const Screen& known) { return known.group.lock() == screen; };
    if (std::ranges::any_of(open, isSame)) return;
    const Place own = find(beganOn);
    const GroupPtr asking = own == open.end() ? nullptr : own->group.lock();
    const bool isOnScene = asking && !layerOf(asking);    // every box lies over every scene
    // For an errand that began in a box, a screen on a scene is no cover, as the new one may lie
    // over it.
    const auto isCover = [&](const Screen& other) {
        return !other.isGone() && !share(other.openers, openers) && (isOnScene || layerOf(other.group.lock()));
    };
    const Place cover = own == open.end() ? own : std::find_if(own + 1, open.cend(), isCover);
    isSettled = false;
    open.insert(cover, {.number = ++last,
                           .group = screen,
                           .openers = std::move(openers),
                           .newestBefore = newest,
                           .hasSlid = cover != open.end()});
}

void Screens::settle() {
    if (std::exchange(isSettled, true)) return;    // as in most frames
    // The upper ones first, as each goes beneath the next.
    for (auto one = open.rbegin(); one != open.rend(); ++one) {
        // The flag is cleared at once, so a screen is moved at most one time.
        if (!std::exchange(one->hasSlid, false) || one->isGone()) continue;
        const GroupPtr screen = one->group.lock(), cover = over(*screen);
        const DisplayPtr layer = layerOf(screen), above = cover ? layerOf(cover) : nullptr;
        // Only a layer that stands too high is moved; it takes the index of the one above and so
        // comes beneath it.
        if (layer && above && layer != above && stage().root()->indexOf(*layer) > stage().root()->indexOf(*above))
            stage().root()->insert(layer, stage().root()->indexOf(*above));
    }
    std::erase_if(open, [](const Screen& screen) { return screen.isGone(); });
}

bool Screens::has(int number) const {
    const Place found = find(number);
    return found != open.end() && !found->isGone();
}

int Screens::around(const DisplayObject& object) const {
    // Goes from the object outwards, so the innermost screen wins.
    for (const DisplayObject* at = &object; at; at = at->parent())
        for (const Screen& screen : open)
            if (screen.group.lock().get() == at && !at->isRemoved()) return screen.number;
    return 0;
}

int Screens::top() const { return highestBelow(open.end()); }

// In the order 1, 3, 2, closing 2 leads to 3. If nothing is left below, the lowest screen still
// open is taken, and 0 if there is none. An unknown number gives the top one.
int Screens::after(int closed) const {
    const int below = highestBelow(find(closed));
    const auto lowest = std::ranges::find_if_not(open, &Screen::isGone);
    return below || lowest == open.end() ? below : lowest->number;
}

GroupPtr Screens::over(const Group& screen) const {
    const Place next = nextOver(screen);
    return next == open.end() ? nullptr : next->group.lock();
}

GroupPtr Screens::cover(const Group& screen) const {
    const Place next = nextOver(screen);
    // A higher number than newestBefore means it was opened after the errand began. The second
    // search cannot fail, as nextOver() has already found the screen.
    return next == open.end() || next->number <= find(screen)->newestBefore ? nullptr : next->group.lock();
}

Screens::Place Screens::nextOver(const Group& screen) const {
    const Place own = find(screen);
    return own == open.end() ? own
                             : std::find_if(own + 1, open.cend(), [](const Screen& one) { return !one.isGone(); });
}

Screens::Place Screens::find(const Group& screen) const {
    return std::ranges::find_if(open, [&](const Screen& one) { return one.group.lock().get() == &screen; });
}

Screens::Place Screens::find(int number) const { return std::ranges::find(open, number, &Screen::number); }

int Screens::highestBelow(Place end) const {
    // The step back comes before the look, so the screen at end itself is left out.
    while (end != open.begin())
        if (!(--end)->isGone()) return end->number;
    return 0;
}
