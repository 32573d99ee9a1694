/*
 * Checks the fishing hook and the functions that judge whether a reported haul is possible.
 * Angling is laid with things, cast with the power that is left and advanced by pass() until a
 * haul comes back; the caller then books the cost and lays the remaining things again. Random
 * games run the hook against couldHangAt, so that a position the game itself produces is not
 * refused.
 */
#include "modules/games/fishGames/Angling.h"

#include "modules/games/fishGames/judging.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <random>

using namespace fishGames;
using Haul = Angling::Haul;

namespace {
constexpr double frame = 1000. / 60;

Thing at(const char* uuid, Point place, double weight = 1) {
    return {.uuid = uuid, .place = place, .size = {60, 60}, .weight = weight, .power = 4, .home = place.x};
}

// What comes up from straight below the reel, and how long that took.
struct Result {
    Haul haul;
    double time;
};
// The cast comes before the first pass, while the hook still hangs straight down. The loop ends
// with the first haul.
Result castDown(std::vector<Thing> things, std::int64_t power = 20) {
    Angling angling;
    angling.lay(std::move(things));
    angling.cast(power);
    for (double time = 0;; time += frame)
        if (const auto haul = angling.pass(frame)) return {*haul, time};
}

Thing& find(std::vector<Thing>& things, const std::string& uuid) {
    return *std::ranges::find(things, uuid, &Thing::uuid);
}
}

TEST(AnglingTest, TheFirstThingOnTheWayComesUpTheHeavierTheSlower) {
    const Result light = castDown({at("far", {568, 500}), at("near", {568, 400}), at("beside", {640, 300})});
    EXPECT_EQ(light.haul.end, Haul::caught);
    EXPECT_EQ(light.haul.thing.uuid, "near");
    EXPECT_GT(castDown({at("heavy", {568, 400}, 6)}).time, 1.5 * light.time);
    // However heavy the thing, the pull keeps a lowest speed, or a weight of 1000 would take far
    // longer than 4 seconds.
    EXPECT_LT(castDown({at("anchor", {568, 600}, 1000)}).time, 4000);
    EXPECT_EQ(castDown({at("beside", {640, 300})}).haul.end, Haul::missed);

    const Haul weak = castDown({at("near", {568, 400})}, 1).haul;
    EXPECT_EQ(weak.end, Haul::dropped) << "the power was gone after the first unit";
    // The thing needs 4 units and one was there, so it rises by a quarter of the rope between the
    // bite and the resting length of 100. A bite at 300 would lift it by 50.
    EXPECT_NEAR(weak.thing.place.y, 400 - (weak.ropeAtBite - 100) / 4, 1);
}

// Whoever plays, casts are paid in whole units and within the power that is left, and a server has no reason to refuse.
TEST(AnglingTest, RandomGamesNeitherCheatNorGetStuck) {
    std::mt19937 chance(33);
    const auto upTo = [&](int most) { return int(chance() % unsigned(most + 1)); };
    for (int game = 0; game < 2000; game++) {
        std::vector<Thing> things;
        for (int number = 0; number < 12; number++) {
            Thing thing = at(std::to_string(number).c_str(), {float(60 + upTo(1000)), float(240 + upTo(360))}, upTo(8));
            thing.size = {float(30 + 30 * upTo(3)), float(30 + 30 * upTo(2))};
            thing.range = float(upTo(1) * upTo(200));
            thing.isBomb = upTo(7) == 0;
            thing.power = 1 + upTo(7);
            things.push_back(thing);
        }
        Angling angling;
        angling.lay(things);
        std::int64_t power = 20;
        double idle = 0;
        while (power > 0) {
            // About one pass in four is a pause of up to 400 ms, to show that long steps neither
            // skip a cost nor jam the hook.
            const double ms = upTo(3) > 0 ? frame : upTo(400);
            angling.cast(power);
            if (upTo(40) == 0) angling.letGo();
            const auto haul = upTo(200) == 0 ? angling.finish() : angling.pass(ms);
            ASSERT_LT(idle += ms, 60'000) << "the hook is stuck";
            if (!haul) continue;
            idle = 0;
            std::int64_t cost = 1;
            if (haul->end == Haul::caught || haul->end == Haul::dropped) {
                Thing& thing = find(things, haul->thing.uuid);
                cost = Pull{haul->ropeAtBite, thing.power}.paidAt(haul->rope);
                if (haul->end == Haul::caught) ASSERT_EQ(cost, thing.power);
                else ASSERT_TRUE(couldHangAt(haul->thing.place, thing, cost)) << "game " << game;
                // What was paid stays paid: a dropped thing lies where it fell and needs just the
                // rest of its power next time.
                const std::int64_t left = thing.power - cost;
                thing = haul->thing;
                thing.power = left;
            }
            ASSERT_GE(cost, 1);
            ASSERT_GE(power -= cost, 0);
            if (haul->end != Haul::missed && haul->end != Haul::dropped)
                std::erase_if(things, [&](const Thing& thing) { return thing.uuid == haul->thing.uuid; });
            angling.lay(things);
        }
    }
}

TEST(AnglingTest, WhatCannotHaveHappenedIsToldFromWhatCan) {
    const Thing thing = at("a", {568, 400});    // a rope of 243 to 317 points at the bite
    // One unit lifts by a quarter of the rope beyond 100, here 36 to 54 points. So 50 for one unit
    // and 100 for two are possible, while 100 for one is too much and 2 for two too little. Four
    // units would have landed the thing, and a hold costs at least one.
    for (const auto& [place, paid, isPossible] : {std::tuple(Point{568, 350}, 1, true),
             std::tuple(Point{568, 300}, 2, true), std::tuple(Point{568, 300}, 1, false),
             std::tuple(Point{568, 398}, 2, false), std::tuple(Point{568, 430}, 1, false),
             std::tuple(Point{568, 220}, 4, false), std::tuple(Point{568, 400}, 0, false)})
        EXPECT_EQ(couldHangAt(place, thing, paid), isPossible) << place.y << " for " << paid;

    Thing bomb = at("bomb", {300, 400}), second = at("second", {400, 400}), swimmer = at("swimmer", {700, 400});
    bomb.isBomb = second.isBomb = true;
    swimmer.range = 200;
    // The second bomb stands closer to "above" and to the swimmer, whose range brings it nearer
    // than its place at 700. Both can therefore burst only when "second" is in the list. "far" is
    // out of reach and is no bomb itself, and "gone" does not lie there.
    const std::vector<Thing> lying{bomb, second, swimmer, at("far", {900, 400}), at("above", {400, 300})};
    EXPECT_TRUE(couldBurst(lying, "bomb", {"bomb", "second", "above", "swimmer"})) << "the second bomb reaches further";
    EXPECT_FALSE(couldBurst(lying, "bomb", {"above", "swimmer"})) << "without the second";
    EXPECT_FALSE(couldBurst(lying, "bomb", {"second", "far"}));
    EXPECT_FALSE(couldBurst(lying, "bomb", {"second", "gone"}));
    EXPECT_FALSE(couldBurst(lying, "far", {}));
}
