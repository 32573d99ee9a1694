// The play of the fishing game between two answers of the server. The hook swings until it is cast; the rope runs out to
// the first thing on its way, or to the edge of the water; and what hangs on it comes up, for power.
#pragma once
#include "modules/games/fishGames/Pull.h"
#include "modules/games/fishGames/Thing.h"

#include <optional>
#include <vector>

namespace fishGames {
class Angling {
public:
    static constexpr Point reel{568, 120};
    static constexpr Bounds water{12, 220, 1124, 628};

    // What lies in the water now. What was there before swims on from where it is.
    void lay(std::vector<Thing> lying);
    const std::vector<Thing>& things() const { return inWater; }
    bool isCalm = false;    // nothing swims

    enum class Hook { swings, runsOut, pulls, comesBack };
    Hook hook() const { return state; }
    double ropeLength() const { return rope; }
    double angle() const;    // of the rope, in radians: 0 hangs straight down, and to the right is above 0
    Point tip() const;
    const std::string& hooked() const { return onHook; }    // empty while nothing is being pulled
    std::int64_t powerPaid() const { return onHook.empty() ? 0 : pulling.paidAt(rope); }

    void cast(std::int64_t powerLeft);    // unless it is out already
    void letGo();                         // as soon as the next unit of power is paid
    bool isLettingGo() const { return !onHook.empty() && end < pulling.power; }

    // What a cast came to: told once, when nothing can change it any more.
    struct Haul {
        enum End { missed, caught, dropped, burst } end;
        double ropeAtBite, rope;
        Thing thing = {};    // without uuid if it has missed. What was let go of hangs at whole points
    };
    std::optional<Haul> pass(double ms);
    std::optional<Haul> finish();    // at once, letting go of what hangs there. None if the hook isn't out

private:
    std::optional<Haul> step(double ms);
    std::optional<Haul> runOut(double ms);
    std::optional<Haul> bite(const Thing& thing);
    std::optional<Haul> pull(double ms);
    Thing* find(const std::string& uuid);

    std::vector<Thing> inWater;
    Hook state = Hook::swings;
    double swung = 0;    // ms since the hook hung straight down, without the casts
    double rope = Pull::shortestRope;

    std::string onHook;
    Pull pulling{};
    Point hanging;                      // the middle of what is on the hook, seen from its tip
    std::int64_t power = 0, end = 0;    // what is left at the cast, and the unit with which the pull ends
};
}
