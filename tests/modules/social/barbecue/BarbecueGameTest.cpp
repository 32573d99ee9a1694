/*
 * Checks the barbecue's rules at three depths. A bare Kitchen takes single moves at times chosen
 * by hand, so that prices, refusals and reservations can be followed exactly. A whole Game is
 * driven by random moves beside a sensible guest, and the kitchen is compared before and after
 * each judged move. Last, two guests play alone, to measure what they earn and whether they leave
 * orders to take. Chance is seeded, so a failing game can be played again.
 */
#include "modules/social/barbecue/Game.h"

#include "practice/BarbecueRoom.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <random>

using namespace barbecue;

namespace {
const std::vector<std::string> cooks{"7", "8", "9"};

int pointsOfAll(const Kitchen& kitchen) {
    int points = 0;
    for (const auto& [id, cook] : kitchen.cooks) points += cook.points;
    return points;
}

// An ASSERT leaves only this function and not the test, so the caller has to wrap it in
// ASSERT_NO_FATAL_FAILURE.
void expectSound(const Kitchen& kitchen) {
    ASSERT_LE(kitchen.orders.size(), 5u);
    for (const auto& [id, cook] : kitchen.cooks) {
        const auto isReserved = [who = id](const Order& order) { return order.cook == who && order.points == 0; };
        ASSERT_LE(std::ranges::count_if(kitchen.orders, isReserved), 1);
        // Through JSON text and back, so that a field which record() writes and of() reads
        // differently shows up.
        ASSERT_EQ(Cook::of(Value::parse(cook.record().json())), cook);
    }
    for (const Order& order : kitchen.orders) {
        ASSERT_EQ(Order::of(Value::parse(order.record().json())), order);
        ASSERT_TRUE(std::ranges::is_sorted(order.spices) && !order.spices.empty());
    }
}

// Somebody who tries anything, possible or not, and mostly at the right time.
Move anyMove(std::mt19937& chance, Ms now) {
    const auto draw = [&](int most) { return int(chance() % std::uint32_t(most + 1)); };
    // Braces evaluate from left to right, so a seed gives the same moves each time. Stoves are
    // drawn from 0 to stoveCount + 1, so some do not exist. One move in ten is dated 5 seconds
    // back, the others at most 300 ms.
    return {Move::Kind(draw(Move::reserve)), draw(stoveCount + 1), draw(6), now - (draw(9) == 0 ? 5000 : draw(300))};
}
}

TEST(BarbecueGameTest, RandomGamesKeepTheirRulesAndGoOnToTheirEnd) {
    int served = 0;
    for (std::uint32_t seed = 1; seed <= 2000; seed++) {
        SCOPED_TRACE(seed);
        std::mt19937 chance(seed);
        Game game(seed, cooks);
        BarbecueGuest sensible(cooks[0], seed);
        Ms lastChance = 0;    // when there was something to cook for
        while (!game.isOver()) {
            game.advance(game.now() + Ms(chance() % 1900 + 100));
            sensible.act(game);
            const std::string& who = cooks[chance() % cooks.size()];
            Move move = anyMove(chance, game.now());
            // These two name an order, so the drawn 0 to 6 gives way to the id of the first order,
            // or to 1 when there is none.
            if (move.kind == Move::serve || move.kind == Move::reserve)
                move.what = game.kitchen().orders.empty() ? 1 : game.kitchen().orders.front().id;
            // A copy, taken after the guest has acted, so that the comparison covers the judged
            // move alone.
            const Kitchen before = game.kitchen();
            // The declarators are evaluated in order: isPaid has to look at the kitchen after
            // judge() has changed it.
            const bool isAgreed = game.judge(who, move), isPaid = pointsOfAll(game.kitchen()) > pointsOfAll(before);
            ASSERT_EQ(isPaid, isAgreed && move.kind == Move::serve);
            ASSERT_TRUE(isAgreed || game.kitchen() == before) << "a refused move changes nothing";
            if (seed % 50 == 0) ASSERT_NO_FATAL_FAILURE(expectSound(game.kitchen()));
            const auto isFree = [&](const Order& order) { return order.cook.empty() && order.isOpen(game.now()); };
            if (std::ranges::any_of(game.kitchen().orders, isFree)) lastChance = game.now();
            // Until gameTime there must be an open order that nobody has reserved at least every
            // 10 seconds; after it no new one is demanded.
            ASSERT_TRUE(game.now() - lastChance < 10000 || game.now() >= gameTime) << "nothing is left to do";
        }
        served += pointsOfAll(game.kitchen()) > 0;
    }
    EXPECT_GT(served, 1000) << "most games come to nothing";
}

TEST(BarbecueGameTest, AnOrderIsPaidOnceByHowTheFoodWasGrilled) {
    struct Case {
        const char* what;
        Ms front, verso;      // on the fire
        int spice, points;    // 0: it is refused
    };
    // Each dark side takes 5 off the 20. In the first row the dish goes on at 4000, is turned at
    // 10000 and served at 16000, which gives both sides 6000 ms.
    for (const Case& c : std::initializer_list<Case>{{"golden on both sides", 6000, 6000, 0, 20},
             {"dark on one side", 8000, 6000, 0, 15}, {"dark on both", 8000, 8000, 0, 10},
             {"raw below", 6000, 4900, 0, 0}, {"burnt above", 10000, 6000, 0, 0},
             {"another spice as well", 6000, 6000, 1, 0}}) {
        SCOPED_TRACE(c.what);
        Kitchen kitchen{.orders = {{.id = 4, .food = 2, .spices = {3}, .start = 0, .end = patience}}};
        kitchen.cooks["7"];
        Ms now = 4000;
        const auto play = [&](Move::Kind kind, int what, Ms after) {
            return kitchen.play("7", {kind, 1, what, now += after});
        };
        EXPECT_TRUE(play(Move::cook, 2, 0));
        EXPECT_TRUE(play(Move::season, 3, 0));
        if (c.spice) EXPECT_TRUE(play(Move::season, c.spice, 0));
        EXPECT_TRUE(play(Move::turn, verso, c.front));
        EXPECT_FALSE(play(Move::turn, verso, 0)) << "the same turn again would put it back";
        EXPECT_EQ(play(Move::serve, 4, c.verso), c.points > 0);
        EXPECT_FALSE(play(Move::serve, 4, 0));
        EXPECT_EQ(kitchen.cooks["7"].points, c.points);
        // A refused dish stays on its stove; a paid one leaves it.
        EXPECT_EQ(bool(kitchen.cooks["7"].on(1)), c.points == 0);
    }
}

TEST(BarbecueGameTest, AReservedOrderIsBarredToTheOthersUntilItsCookChoosesAnother) {
    Kitchen kitchen{.orders = {{.id = 1, .end = 9}, {.id = 2, .end = 9}}};
    for (const std::string& cook : cooks) kitchen.cooks[cook];
    EXPECT_TRUE(kitchen.play("7", {Move::reserve, 0, 1}));
    EXPECT_FALSE(kitchen.play("8", {Move::reserve, 0, 1}));
    // Reserving 2 releases 1, which is why 8 gets it in the next line.
    EXPECT_TRUE(kitchen.play("7", {Move::reserve, 0, 2}));
    EXPECT_TRUE(kitchen.play("8", {Move::reserve, 0, 1}));
}

TEST(BarbecueGameTest, ADishOnAStoveThatIsNotThereIsPassedOver) {
    // The last number is 2^32 + 1, which would turn into stove 1 if it were cut to 32 bits before
    // the check.
    for (const std::int64_t stove : {std::int64_t(-1), std::int64_t(0), std::int64_t(4), (std::int64_t(1) << 32) + 1})
        EXPECT_EQ(Cook::of({{"StoveList", Value::list({{{"StoveId", stove}, {"FoodId", 1}}})}}), Cook()) << stove;
}

// Also shows what the goals of the awards are worth.
TEST(BarbecueGameTest, GuestsCookWellButLeaveEnoughToThePlayer) {
    int total = 0;
    constexpr int games = 50;
    for (std::uint32_t seed = 1; seed <= games; seed++) {
        Game game(seed, {"8", "9"});
        BarbecueGuest first("8", seed), second("9", seed + 1);
        int idle = 0;
        for (; !game.isOver(); game.advance(game.now() + 100)) {
            first.act(game);
            second.act(game);
            const auto isFree = [&](const Order& order) { return order.cook.empty() && order.isOpen(game.now()); };
            // Counts the 100 ms steps without an open, unreserved order, leaving out the first 5
            // seconds and everything from gameTime on.
            idle += game.now() > 5000 && game.now() < gameTime && std::ranges::none_of(game.kitchen().orders, isFree);
        }
        EXPECT_EQ(idle, 0) << "no order was left";
        for (const auto& [id, cook] : game.kitchen().cooks) {
            EXPECT_GT(cook.points, 50);
            total += cook.points;
        }
    }
    // The average of one guest in one game: over 50 games with two guests each, the total must
    // stay under 20000.
    EXPECT_LT(total / games / 2, 200);
}
