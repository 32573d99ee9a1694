/*
 * Moves the hook through its four states by small steps of time. pass and finish cut time into
 * steps; step lets the things swim and then swings, runs out, pulls or takes the hook back. A cast
 * ends in one Haul, from runOut at a miss, from bite at a bomb or from pull at the end, and the
 * hook comes back after it. The rope length and the swing phase are all that the tip is computed
 * from.
 */
#include "modules/games/fishGames/Angling.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace fishGames {
namespace {
// Speeds are in points a ms.
constexpr double widest = 78 * std::numbers::pi / 180, swingTime = 6000, runOutSpeed = 0.72, comeBackSpeed = 1.1;
constexpr double longestStep = 8, longestFrame = 250;    // ms
}

// A thing keeps its place and direction only if uuid, home and elementId all match; otherwise it
// starts where the new data puts it.
void Angling::lay(std::vector<Thing> lying) {
    for (Thing& thing : lying)
        if (const Thing* before = find(thing.uuid);
            before && before->home == thing.home && before->elementId == thing.elementId)
            thing.place = before->place, thing.direction = before->direction;
    inWater = std::move(lying);
    // pull dereferences what find gives, so a pull whose thing is gone must stop here. It ends
    // without a Haul.
    if (state == Hook::pulls && !find(onHook)) onHook.clear(), state = Hook::comesBack;
}

// Nearly at one speed from side to side, so that aiming is as hard everywhere.
double Angling::angle() const {
    constexpr double evenness = 0.96;
    // After 1500 ms, a quarter of swingTime, the sine is 1 and the two arcsines cancel, which
    // leaves the full 78 degrees. An evenness of 1 would give a plain zigzag; slightly less
    // softens the turns.
    const double phase = swung / swingTime * 2 * std::numbers::pi;
    return widest * std::asin(evenness * std::sin(phase)) / std::asin(evenness);
}

Point Angling::tip() const {
    return {reel.x + float(rope * std::sin(angle())), reel.y + float(rope * std::cos(angle()))};
}

void Angling::cast(std::int64_t powerLeft) {
    if (state != Hook::swings) return;
    state = Hook::runsOut;
    power = powerLeft;
}

void Angling::letGo() {
    // With 3 units paid the pull now ends at 4. The min keeps an earlier end, so calling this
    // again never prolongs the pull.
    if (state == Hook::pulls) end = std::min(end, pulling.paidAt(rope) + 1);
}

std::optional<Angling::Haul> Angling::pass(double ms) {
    // A frame of 300 ms counts as 250, and one of 20 ms runs as 8, 8 and 4. In 8 ms the rope grows
    // by less than 6 points, so the tip does not leap over things. A haul discards the rest of the
    // frame.
    for (double left = std::min(ms, longestFrame); left > 0; left -= longestStep)
        if (const auto haul = step(std::min(left, longestStep))) return haul;
    return {};
}

std::optional<Angling::Haul> Angling::finish() {
    while (state == Hook::runsOut || state == Hook::pulls) {
        // Repeated before each step, so that something which bites while the rope still runs out
        // is let go of, too.
        letGo();
        if (const auto haul = step(longestStep)) return haul;
    }
    return {};
}

std::optional<Angling::Haul> Angling::step(double ms) {
    if (!isCalm)
        for (Thing& thing : inWater)
            if (thing.uuid != onHook) thing.swim(ms);
    switch (state) {
    case Hook::swings: swung = std::fmod(swung + ms, swingTime); return {};
    case Hook::runsOut: return runOut(ms);
    case Hook::pulls: return pull(ms);
    case Hook::comesBack: break;
    }
    rope = std::max(rope - comeBackSpeed * ms, Pull::shortestRope);
    // The comparison is exact because max returns the bound itself.
    if (rope == Pull::shortestRope) state = Hook::swings;
    return {};
}

std::optional<Angling::Haul> Angling::runOut(double ms) {
    rope += runOutSpeed * ms;
    const Point at = tip();
    // If several boxes hold the tip, the first one in inWater bites, not the nearest.
    for (const Thing& thing : inWater)
        if (thing.catchBox().contains(at)) return bite(thing);
    // The top edge is not tested, as the reel at y 120 is itself above the water, which begins at
    // 220.
    if (at.x > water.xMin && at.x < water.xMax && at.y < water.yMax) return {};
    state = Hook::comesBack;
    return Haul{Haul::missed, rope, rope};
}

std::optional<Angling::Haul> Angling::bite(const Thing& thing) {
    if (thing.isBomb) {
        state = Hook::comesBack;
        return Haul{Haul::burst, rope, rope, thing};
    }
    state = Hook::pulls;
    onHook = thing.uuid;
    pulling = {rope, thing.power};
    hanging = {thing.place.x - tip().x, thing.place.y - tip().y};
    // With 5 units left and a thing that needs 8, the pull ends at 5 and the thing is dropped.
    end = std::min(power, thing.power);
    return {};
}

std::optional<Angling::Haul> Angling::pull(double ms) {
    Thing& thing = *find(onHook);
    const double way = pulling.ropeAtBite - Pull::shortestRope, last = pulling.ropeAfter(end);
    rope = std::max(rope - Pull::speed(way, thing.weight) * ms, last);
    thing.place = {tip().x + hanging.x, tip().y + hanging.y};
    if (rope > last) return {};

    const bool isUp = end >= pulling.power;
    thing.place = {std::round(thing.place.x), std::round(thing.place.y)};
    thing.home = thing.place.x;
    thing.range = 0;
    // The Haul copies the thing before erase_if invalidates the reference to it. onHook is cleared
    // only after that, since the predicate compares with it.
    Haul haul{isUp ? Haul::caught : Haul::dropped, pulling.ropeAtBite, rope, thing};
    if (isUp) std::erase_if(inWater, [this](const Thing& other) { return other.uuid == onHook; });
    onHook.clear();
    state = Hook::comesBack;
    return haul;
}

Thing* Angling::find(const std::string& uuid) {
    const auto found = std::ranges::find(inWater, uuid, &Thing::uuid);
    return found == inWater.end() ? nullptr : &*found;
}
}
