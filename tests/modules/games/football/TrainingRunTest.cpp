/*
 * Checks the rules of a training run without client or server. A run leads through numbered nodes,
 * each a duel generated from a seed with short openings in which a tap passes. The caller reports
 * outcome and whole seconds left, and the run either accepts the claim and moves on or refuses it
 * unchanged. Because it is all seeded, a failure can be repeated from the number it prints.
 */
#include "modules/games/football/TrainingRun.h"

#include "classes/RandomNum.h"

#include <gtest/gtest.h>

using namespace football;

namespace {
constexpr int nodes = 10, thousands = 5000;

// A run over ten nodes, entered at the given node with the given hit points; the rule grants 2 at
// each node before the last and 1 at the last.
TrainingRun run(int node, int hitPoints, std::uint32_t seed = 1) {
    return {{nodes, [](int at) { return at < nodes ? 2 : 1; }}, node, hitPoints, seed};
}

// The whole seconds that are left in the first opening of the present duel.
int passingTime(const TrainingRun& of) { return Duel::timeLeftAt(of.duel().openings().front().from); }
}

TEST(TrainingRunTest, EveryOpponentCanBePassedAndTheRingsTellWhen) {
    constexpr double reaction = 0.08, moment = 0.001;
    for (int seed = 0; seed < thousands; seed++) {
        // The remainder spreads the seeds evenly over nodes 1 to 10.
        const Duel duel(seed % nodes + 1, nodes, std::uint32_t(seed * 7919));
        ASSERT_FALSE(duel.openings().empty()) << seed;
        double before = 1;    // nobody has to tap at once
        for (const Duel::Opening opening : duel.openings()) {
            ASSERT_GT(opening.from, before) << seed;
            ASSERT_GT(opening.to - opening.from, reaction) << seed;
            // The ring shrinks through the band: an opening starts when it is half a band above
            // and ends when it is half a band below.
            ASSERT_NEAR(duel.ringAt(opening.from), Duel::band + duel.halfBand(), 1e-6) << seed;
            ASSERT_NEAR(duel.ringAt(opening.to), Duel::band - duel.halfBand(), 1e-6) << seed;
            ASSERT_FALSE(duel.isOpenAt(opening.from - moment) || duel.isOpenAt(opening.to + moment)) << seed;
            // A claim carries whole seconds only, so the rounded time of a tap in the middle of an
            // opening must still be accepted.
            ASSERT_TRUE(duel.canPassWith(Duel::timeLeftAt((opening.from + opening.to) / 2))) << seed;
            before = opening.to;
        }
        ASSERT_LT(before, Duel::seconds) << seed;
    }
}

TEST(TrainingRunTest, ThousandsOfRunsComeToAnEnd) {
    RandomNum chance;
    int won = 0;
    for (int game = 0; game < thousands; game++) {
        TrainingRun played = run(1, 2, std::uint32_t(game));
        int passed = 0, tries = 0;
        while (!played.isOver()) {
            // With at most 2 tries at each of 10 nodes, no run can take more than 20.
            ASSERT_LT(tries++, 2 * nodes) << game;
            ASSERT_GE(played.hitPoints(), 1);
            ASSERT_EQ(played.node(), passed + 1);
            // Passes five times in six on average. A failure is reported as a time-out with 0
            // left, since a time-out with time left is refused.
            const bool passes = (chance.lcRandom() >> 16) % 6 != 0;
            passed += passes;
            ASSERT_TRUE(
                played.take(played.node(), passes ? FOOTBALL_TRAIN_STATUS::PASSED : FOOTBALL_TRAIN_STATUS::TIMEOUT,
                    passes ? passingTime(played) : 0));
        }
        ASSERT_EQ(played.passed(), passed);
        won += passed == nodes;
    }
    // The bounds are wide because the games are random: more than 500 of 5000 won, and at least
    // one lost.
    EXPECT_GT(won, thousands / 10);
    EXPECT_LT(won, thousands) << "it can be lost";
}

TEST(TrainingRunTest, WhatCannotBeIsRefusedAndChangesNothing) {
    struct Case {
        const char* why;
        int node, outcome, timeLeft;
    };
    using namespace FOOTBALL_TRAIN_STATUS;
    TrainingRun played = run(3, 2);
    for (const Case& claim : {Case{"a node that was passed", 2, PASSED, passingTime(played)},
             Case{"one that is not reached", 4, PASSED, passingTime(played)}, Case{"before anybody came", 3, PASSED, 9},
             Case{"after the time", 3, PASSED, -1}, Case{"a time-out with time left", 3, TIMEOUT, 4},
             Case{"more time than there is", 3, MISSED, 11}, Case{"another kick-off", 3, STARTED, 10}}) {
        EXPECT_FALSE(played.take(claim.node, claim.outcome, claim.timeLeft)) << claim.why;
        // Node 3 with 2 hit points reads as 32, so one number shows that neither has changed.
        EXPECT_EQ(played.node() * 10 + played.hitPoints(), 32) << claim.why;
    }
    // The accepted pass moves the run on to the next node, so the same claim sent twice cannot
    // count twice.
    EXPECT_TRUE(played.take(3, PASSED, passingTime(played)));
    EXPECT_FALSE(played.take(3, PASSED, 5)) << "the same try again";

    // At the last node with 1 hit point a single miss ends the run, with the nine nodes before it
    // counted as passed. Later claims are refused.
    TrainingRun last = run(nodes, 1);
    EXPECT_TRUE(last.take(nodes, MISSED, 5));
    EXPECT_TRUE(last.isOver());
    EXPECT_EQ(last.passed(), nodes - 1);
    EXPECT_FALSE(last.take(0, MISSED, 5));
}
