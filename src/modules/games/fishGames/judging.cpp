/*
 * Checks told casts against the board by geometry alone. Since nobody knows where a swimming thing
 * was at the time, both checks take in its whole range and refuse only what fits no position in
 * it.
 */
#include "modules/games/fishGames/judging.h"

#include "modules/games/fishGames/Angling.h"

#include <algorithm>
#include <cmath>
#include <functional>

namespace fishGames {
namespace {
struct Reach {
    double nearest, farthest;
};

// Inside the span of the box an axis adds nothing to the nearest distance. From (0, 0) to a box of
// x 30 to 60 and y 40 to 80 the results are 50 and 100.
Reach distances(Point from, const Bounds& box) {
    const double besideX = std::max({box.xMin - from.x, from.x - box.xMax, 0.f}),
                 besideY = std::max({box.yMin - from.y, from.y - box.yMax, 0.f}),
                 acrossX = std::max(std::abs(box.xMin - from.x), std::abs(box.xMax - from.x)),
                 acrossY = std::max(std::abs(box.yMin - from.y), std::abs(box.yMax - from.y));
    return {std::hypot(besideX, besideY), std::hypot(acrossX, acrossY)};
}

// Somewhere on its way the one meets the blast of the other.
bool canMeet(const Thing& thing, const Thing& bomb) {
    Thing widened = thing;
    // Both may swim towards each other, so ranges of 50 and 20 widen the thing by 140 in all.
    widened.size.width += 2 * (thing.range + bomb.range);
    widened.place.x = thing.home;
    return isInBlast(widened.box(), {bomb.home, bomb.place.y});
}
}

bool couldBurst(const std::vector<Thing>& lying, const std::string& bombUuid, const std::vector<std::string>& taken) {
    std::vector<const Thing*> bombs, others;
    for (const Thing& thing : lying)
        if (thing.uuid == bombUuid && thing.isBomb) bombs.push_back(&thing);
        else if (std::ranges::count(taken, thing.uuid) > 0) others.push_back(&thing);
    // The list grows while it is walked, as bombs that are reached set off others; hence the
    // index, which stays good when the vector moves.
    for (std::size_t next = 0; next < bombs.size(); next++) {
        const auto reached = std::partition(
            others.begin(), others.end(), [bomb = bombs[next]](const Thing* thing) { return !canMeet(*thing, *bomb); });
        // Reached bombs must be copied before they are erased from the others.
        std::copy_if(reached, others.end(), std::back_inserter(bombs), std::mem_fn(&Thing::isBomb));
        others.erase(reached, others.end());
    }
    // An unknown uuid never got into `others`, so an empty `others` alone would not prove that
    // everything taken was on the board.
    const auto lies = [&](const std::string& uuid) { return std::ranges::count(lying, uuid, &Thing::uuid) == 1; };
    return !bombs.empty() && others.empty() && std::ranges::all_of(taken, lies);
}

bool couldHangAt(Point place, const Thing& thing, std::int64_t paid) {
    constexpr double rounding = 2;
    if (paid <= 0 || paid >= thing.power || place.y > thing.place.y + rounding) return false;
    const Bounds middles{thing.home - thing.range, thing.place.y, thing.home + thing.range, thing.place.y},
        all = thing.everywhere(),
        bites{all.xMin - hookSize, all.yMin - hookSize, all.xMax + hookSize, all.yMax + hookSize};
    // With half the power paid and a rope of 500 to 700 at the bite, it came up 200 to 300 points;
    // the place must lie 198 to 302 from somewhere on its swimming line.
    const Reach came = distances(place, middles), rope = distances(Angling::reel, bites);
    const double part = double(paid) / double(thing.power);
    return came.farthest >= (rope.nearest - Pull::shortestRope) * part - rounding &&
           came.nearest <= (rope.farthest - Pull::shortestRope) * part + rounding;
}
}
