/*
 * Checks the climb through one building without any module or login. A Climb is built from
 * weighted floors, their crews and a starting health; each leapTo picks a sector of the bar,
 * fights the crew of that floor and leaves only higher floors on the bar. It ends with an empty
 * bar, either taken or lost.
 */
#include "modules/family/haremFight/Climb.h"

#include <gtest/gtest.h>

#include <random>

using namespace haremFight;

namespace {
// The weights add up to 100, so the floors end at 0.4, 0.7, 0.9 and 1 on the bar. Floor 3's crew
// of 400 beats any health used here.
Climb fourFloors(Health health) {
    return {{{1, 40}, {2, 30}, {3, 20}, {4, 10}}, {{1, {10}}, {2, {20, 30}}, {3, {400}}, {4, {5}}}, health};
}

// A random building, in which floors may be empty, share a row, have no weight or come in any order.
Climb randomBuilding(std::mt19937& random) {
    const auto upTo = [&](int most) { return std::uniform_int_distribution(0, most)(random); };
    std::vector<FloorRow> rows;
    Climb::Crews crews;
    for (int row = upTo(7) + 1; row > 0; row--) {
        // One factor is 0 in about a quarter of the rows, so floors without weight come up often.
        rows.push_back({upTo(9), double(upTo(3) * upTo(50))});
        for (int people = upTo(3); people > 0; people--) crews[rows.back().floor].push_back(upTo(200));
    }
    return {rows, crews, upTo(900) + 1};
}

void expectWholeBar(const Climb& climb) {
    double end = 0;
    std::int64_t floor = -1;
    for (const Sector& sector : climb.bar()) {
        // Sectors must join without gaps from 0 to 1, and even a floor of weight 0 keeps a width
        // of about 0.03 so that it can be hit.
        EXPECT_DOUBLE_EQ(sector.from, end);
        EXPECT_GE(sector.to - sector.from, 0.0299);
        EXPECT_GE(sector.floor, floor);
        end = sector.to;
        floor = sector.floor;
    }
    EXPECT_NEAR(end, 1, 1e-9);
}
}

TEST(ClimbTest, OnlyThePeopleOfTheFloorThatIsHitFight) {
    Climb climb = fourFloors(100);
    const Leap leap = climb.leapTo(0.5);
    EXPECT_EQ(leap.sector.floor, 2);
    ASSERT_EQ(leap.bouts.size(), 2u);
    EXPECT_EQ(climb.health(), 50);
    ASSERT_EQ(climb.bar().size(), 2u);
    // Floors 3 and 4 are left with weights 20 and 10, so floor 3 ends near 20 / 30.
    EXPECT_NEAR(climb.bar()[0].to, 2 / 3., 0.02) << "the floors above share the bar";
    climb.leapTo(1);
    EXPECT_TRUE(climb.isTaken());
    EXPECT_EQ(climb.health(), 45);
}

TEST(ClimbTest, WhoHasAsMuchHealthAsSheBeatsHer) {
    // Floor 2 costs 20 and then 30. From 50 she meets the second with 30 against 30 and loses;
    // from 51 she wins with 1 left.
    for (const Health own : {50, 51}) {
        Climb climb = fourFloors(own);
        const Leap leap = climb.leapTo(0.5);
        EXPECT_EQ(climb.isLost(), own == 50);
        EXPECT_EQ(leap.bouts.back().isWon, own == 51);
        EXPECT_EQ(climb.health(), own - 50);
    }
}

TEST(ClimbTest, ThePointerGoesUpAndDown) {
    // A full swing takes twice the 500: at 600 the pointer is 100 into its way back, at 0.8.
    const std::pair<double, double> places[] = {{0, 0}, {250, 0.5}, {500, 1}, {600, 0.8}, {1000, 0}, {1250, 0.5}};
    for (const auto& [time, place] : places) EXPECT_NEAR(pointerAt(time, 500), place, 1e-9) << time;
}

TEST(ClimbTest, ThousandsOfRandomClimbsAllComeToAnEnd) {
    // The fixed seed makes a failure repeatable with the same standard library.
    std::mt19937 random(7);
    int taken = 0, lost = 0;
    for (int game = 0; game < 20000; game++) {
        Climb climb = randomBuilding(random);
        std::int64_t stands = -1;
        while (!climb.bar().empty()) {
            expectWholeBar(climb);
            const Health before = climb.health();
            const Leap leap = climb.leapTo(std::uniform_real_distribution(0., 1.)(random));
            ASSERT_GT(leap.sector.floor, stands) << "she only goes up";
            stands = leap.sector.floor;
            Health harm = 0;
            for (const Bout& bout : leap.bouts) harm += bout.harm;
            EXPECT_EQ(climb.health(), before - harm);
            EXPECT_GE(climb.health(), 0);
            EXPECT_GE(leap.hit, 1);
        }
        EXPECT_NE(climb.isTaken(), climb.isLost());
        (climb.isTaken() ? taken : lost)++;
    }
    EXPECT_GT(taken, 1000);
    EXPECT_GT(lost, 1000);
}
