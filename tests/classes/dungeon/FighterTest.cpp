/*
 * Drives one fighter by hand across a field of dummies. Dummy replaces the dice, place, facing,
 * animation and blows with plain fields, so each result can be worked out exactly. The fixture
 * hands the hero a shared list of enemies that is still empty, enemyAt fills it afterwards, and
 * steps moves the time on by 10 before each step. Because setSequence does nothing, an animation
 * ends just when a test calls sequenceRanOut.
 */
#include "classes/dungeon/soldier/Fighter.h"

#include <gtest/gtest.h>

namespace {
using State = Fighter::State;

// His dice always show their lowest or their highest number.
struct Dummy : Fighter {
    explicit Dummy(Point start, bool isLucky = false)
        : Fighter([=](int low, int high) { return isLucky ? high : low; }), at(start) {
        enlist({2, 1, 50});
    }
    Point place() const override { return at; }
    void setPlace(Point to) override { at = to; }
    void face(int to) override { side = to; }
    void setSequence(State) override {}
    void strike() override { strikes++; }

    Point at;
    int side = 0, strikes = 0;
};

class FighterTest : public testing::Test {
protected:
    FighterTest() { hero.setTargetArmys(enemies); }
    Dummy& enemyAt(float x, float y) {
        enemies->push_back(kept.emplace_back(std::make_shared<Dummy>(Point{x, y})));
        return *kept.back();
    }
    void steps(int count, float multiplier = 1) {
        while (count-- > 0) hero.step(now += 10, multiplier);
    }

    Dummy hero{{300, 400}};    // 1 across and 0.5 down a step, and a range of 51
    std::vector<std::shared_ptr<Dummy>> kept;
    std::shared_ptr<Fighter::Army> enemies = std::make_shared<Fighter::Army>();
    double now = 0;
};
}

TEST_F(FighterTest, SpeedsAndRangeLieAroundThoseOfTheRole) {
    const auto listed = [](const Fighter& one) {
        return std::vector{one.traits().vx, one.traits().vy, one.traits().atkRange};
    };
    // Around the enlisted 2, 1 and 50, the lowest dice must give 1, 0.5 and 51, and the highest 3,
    // 1.5 and 60.
    EXPECT_EQ(listed(hero), (std::vector{1.f, 0.5f, 51.f}));
    EXPECT_EQ(listed(Dummy({}, true)), (std::vector{3.f, 1.5f, 60.f}));
}

TEST_F(FighterTest, HeGoesForTheFirstLivingEnemyWhoIsNearestInDepth) {
    // The depths differ from his by 20, 0, 10 and 10. The second enemy is dead, and of the two at
    // 10 the one listed first wins, though he stands much farther across.
    enemyAt(310, 420);
    enemyAt(400, 400).changeState(State::dead);
    const Dummy& across = enemyAt(900, 410);
    enemyAt(500, 390);
    steps(1);
    EXPECT_EQ(hero.livingTarget().get(), &across);
}

TEST_F(FighterTest, TheMultiplierScalesHisSteps) {
    enemyAt(900, 400);
    steps(1);
    // Going back to 1 after 2 shows that a multiplier counts for its own step and is not kept.
    for (const float multiplier : {1.f, 2.f, 1.f}) {
        const float before = hero.at.x;
        steps(1, multiplier);
        EXPECT_FLOAT_EQ(hero.at.x - before, multiplier);
    }
}

TEST_F(FighterTest, HeFollowsATargetThatMovesOnlyOnceASecond) {
    Dummy& enemy = enemyAt(900, 400);
    steps(1);
    enemy.at.x = 120;
    // The first step came at 10, so these end at 1010 with his old facing; the step at 1020 turns
    // him.
    steps(100);
    EXPECT_EQ(hero.side, 1);
    steps(1);
    EXPECT_EQ(hero.side, -1);
}

TEST_F(FighterTest, HeStaysOnTheField) {
    hero.at = {1030, 310};
    enemyAt(2000, 100);
    steps(20);
    // Twenty free steps would bring him to about 1050 and 300, so both coordinates are held back.
    EXPECT_EQ(hero.at.x, 1036);
    EXPECT_NEAR(hero.at.y, 307.05, 0.05);
}

TEST_F(FighterTest, WithinRangeHeStrikesAndRestsInTurnUntilTheTargetIsDead) {
    // He is 51.9 away and still within the range of 51, while the later enemy at 352 is 52 away
    // and out of it.
    Dummy& enemy = enemyAt(248.1f, 400);
    steps(2);
    EXPECT_EQ(hero.getCurState(), State::attack);
    EXPECT_EQ(hero.at, (Point{300, 400}));
    EXPECT_EQ(hero.side, -1);
    hero.sequenceRanOut(State::attack);
    steps(5);
    EXPECT_EQ(hero.getCurState(), State::stand);
    hero.sequenceRanOut(State::stand);
    steps(1);
    EXPECT_EQ(hero.getCurState(), State::attack);

    enemy.changeState(State::dead);
    enemyAt(352, 400);
    hero.sequenceRanOut(State::attack);
    steps(1);
    hero.sequenceRanOut(State::stand);
    // With a multiplier of 0 and an unchanged time he covers no ground, so he is judged while
    // still 52 away.
    hero.step(now, 0);
    EXPECT_EQ(hero.getCurState(), State::move) << "the next is one point too far";
    // The second attack ran out after its target had died, so it adds no strike.
    EXPECT_EQ(hero.strikes, 1);
}

TEST_F(FighterTest, HeMarchesWhenHisOpeningHasEnded) {
    hero.changeState(State::prepare);
    steps(3);
    EXPECT_EQ(hero.getCurState(), State::prepare);
    hero.sequenceRanOut(State::prepare);
    steps(1);
    EXPECT_EQ(hero.getCurState(), State::move);
}

TEST_F(FighterTest, TheDeadDoNothing) {
    enemyAt(900, 400);
    hero.changeState(State::dead);
    EXPECT_FALSE(hero.changeState(State::move));
    steps(3);
    EXPECT_TRUE(hero.isDead());
    EXPECT_EQ(hero.at, (Point{300, 400}));
}
