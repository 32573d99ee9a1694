/*
 * Walks round the buildings one at a time: check() looks at `current`, moves on, and either shows
 * a tip, whose end calls check() again, or leaves the next look to a timer that repeats each
 * second. `pending` remembers where the round began, so that a pause follows when the walk comes
 * back there.
 */
#include "classes/mainMap/MapTips.h"

#include "classes/mainMap/BuildingTips.h"
#include "classes/mainMap/Theme.h"
#include "engine/display/Transition.h"
#include "modules/player/guide/GuideMod.h"

namespace {
constexpr double second = 1000;
}

MapTips::MapTips(std::vector<Point> places, const std::string& tag)
    : positions(std::move(places)), types(std::min(int(positions.size()), BuildingTips::count)),
      panel(add<TipPanel>(types, tag)) {
    // Without places `types` is 0, and advance() would divide by it.
    if (types > 0) check();
}

void MapTips::check() {
    const int type = current;
    const bool isOn = BuildingTips::isOn(type);
    if (!isOn && pending == type) pending.reset();
    advance();
    if (!isOn || guideMod().isRunning()) return poll();

    stopTimers();
    // The round is complete. With 1 and 3 on out of three, tips run 1, 3, then `current` is set
    // back to 1 and about two seconds pass before it speaks again: one resting, one until the poll
    // fires.
    if (pending == type) {
        current = type;
        pending.reset();
        resting = performWithDelay(second, [this] { poll(); });
        return;
    }
    if (!pending) pending = type;
    panel->showTips(type, positions[std::size_t(type - 1)], [this] { check(); });
}

// The throne room is never locked, so this ends.
void MapTips::advance() {
    do current = current % types + 1;
    while (buildingTips().isLocked(current));
}

void MapTips::poll() {
    constexpr int withoutEnd = 0;
    const auto next = [this] { check(); };
    if (polling.expired()) polling = performWithDelay(second, next, withoutEnd);
}

void MapTips::stopTimers() {
    timer().cancel(std::exchange(polling, {}));
    timer().cancel(resting);
}

void MapTips::clean() {
    stopTimers();
    transition().cancel(Theme::mapEffectTag);
    panel->stop();
}
