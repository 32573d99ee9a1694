/*
 * Checks the rules of the dish line: what a served dish clears, what the knife and the fan take,
 * and how new dishes come in. Single shots are checked against tables of cases. A long random run
 * then plays a client's line beside the practice kitchen and compares both after every shot, which
 * holds only if shot, retreat and new dishes come in that order on both sides.
 */
#include "modules/games/manHanFeast/DishLine.h"

#include "modules/games/manHanFeast/BallQueue.h"
#include "practice/FeastKitchen.h"
#include "tools/random.h"

#include <gtest/gtest.h>

using namespace feast;

namespace {
Value lineOf(std::initializer_list<int> dishes) {
    const Value field = Value::table();
    for (const int dish : dishes) field.push(dish);
    return field;
}
const Value comboRows = Value::parse(R"([{"ComboTimes": 2, "RetreatCount": 2}, {"ComboTimes": 3, "RetreatCount": 4}])");
}

TEST(DishLineTest, ThreeAlikeVanishAndSoDoRunsThatMeetInTheGap) {
    // The place is the number of dishes before the new one, and a run is its first index and its
    // length at the moment it vanishes. Dish 2 at place 2 of 1 3 2 2 3 3 1 clears {2, 3} for 30;
    // the 3s then meet and clear {1, 3} for 60, which makes 90.
    const struct {
        const char* what;
        std::initializer_list<int> line;
        int place, dish;
        std::initializer_list<int> left;
        std::vector<feast::Run> runs;
        int score;
    } cases[] = {
        {"two alike stay", {1, 2, 3}, 1, 2, {1, 2, 2, 3}, {}, 0},
        {"a delicacy counts as its kind", {1, 22, 2, 3}, 1, 2, {1, 3}, {{1, 3}}, 30},
        {"the gap closes on two alike: they stay", {3, 2, 2, 3}, 3, 2, {3, 3}, {{1, 3}}, 30},
        {"and on three: they go for twice as much", {1, 3, 2, 2, 3, 3, 1}, 2, 2, {1, 1}, {{2, 3}, {1, 3}}, 90},
        {"what does not touch the dish stays", {1, 1, 1, 2}, 4, 3, {1, 1, 1, 2, 3}, {}, 0},
        {"at the head of the line", {4, 1, 1}, 3, 1, {4}, {{1, 3}}, 30},
        {"the last dishes", {1, 1}, 0, 1, {}, {{0, 3}}, 30},
    };
    for (const auto& [what, before, place, dish, left, runs, score] : cases) {
        SCOPED_TRACE(what);
        DishLine line(lineOf(before));
        const Outcome outcome = line.serve(place, dish);
        EXPECT_EQ(line.dishes(), Dishes(left));
        EXPECT_EQ(outcome.runs, runs);
        EXPECT_EQ(outcome.score, score);
    }
}

TEST(DishLineTest, TheKnifeTakesNeighboursAndTheFanLeavesOneDish) {
    DishLine line(lineOf({1, 2, 3, 24, 2, 1, 1, 3}));
    EXPECT_EQ(line.carve(3).delicacies, 1);    // 2 3 24 2 1: the gap closes on 1 | 1
    EXPECT_EQ(line.dishes(), (Dishes{1, 1, 3}));
    // The reach is cut off at the head of the line, so place 0 takes the dish there and the two
    // after it, which is all that is left.
    line.carve(0);
    EXPECT_EQ(line.length(), 0);
    line.letIn(lineOf({4, 5}));
    // Six are asked for, but one of the two dishes has to stay, so only one goes.
    EXPECT_EQ(line.moveBack(6), 1);
    EXPECT_EQ(line.dishes(), Dishes{5});
}

// Two lines play each other's shots: the server's, and that of a screen which only hears what came in.
TEST(DishLineTest, GamesGoOnToTheirEndAndBothSidesAgreeOnEveryShot) {
    constexpr int games = 3000, longest = 5000;
    seedRandom(1);
    for (int game = 0; game < games; game++) {
        const int kinds = 4 + game % 2;
        FeastKitchen kitchen(kinds);
        DishLine shown = kitchen.line();
        int shots = 0;
        // The limit on shots keeps a game that never fills its line from running forever; the
        // assertion after the loop tells the two endings apart.
        for (; !kitchen.line().isFull() && shots < longest; shots++) {
            // Colours are compared and not numbers, since a delicacy such as 22 counts as a 2.
            const auto isInHand = [&](int dish) { return colourOf(dish) == kitchen.inHand(); };
            ASSERT_TRUE(std::ranges::any_of(shown.dishes(), isInHand));    // so it can be of use
            const auto place = int(randomNumber(0, shown.length()));
            const bool carves = randomNumber(1, 20) == 1;
            // The shown line must play first, because the dish in hand belongs to this shot and
            // the kitchen moves on when it plays.
            const Outcome outcome = carves ? shown.carve(place) : shown.serve(place, kitchen.inHand());
            shown.moveBack(int(retreatAfter(outcome.combo(), comboRows)));
            carves ? kitchen.carve(place, comboRows) : kitchen.serve(place, comboRows);
            // The dishes let in are all that the screen learns from the kitchen's shot; it works
            // out the rest itself.
            shown.letIn(kitchen.released);
            ASSERT_EQ(shown.dishes(), kitchen.line().dishes());
            if (shots % 10 == 0) kitchen = FeastKitchen(kinds, kitchen.record());    // the player comes back to it
        }
        ASSERT_GT(shots, 4);
        ASSERT_LT(shots, longest);
    }
}
