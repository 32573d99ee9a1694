/*
 * Plays a PlayedGame against a server whose replies the tests write by hand. A move changes the
 * shown kitchen at once and goes out as a request; the reply then confirms it, takes it back or
 * puts the server's state in its place. A state whose MoveNum is behind the moves already
 * confirmed must not take anything back. Syncs go out as time passes and bring the whole room.
 */
#include "modules/social/barbecue/PlayedGame.h"

#include "ClientTest.h"
#include "modules/social/barbecue/Game.h"
#include "ui/Finger.h"

using namespace barbecue;

namespace {
class PlayedGameTest : public ClientTest {
protected:
    PlayedGameTest() {
        login({{"TbRole", {{"RoleGuid", role}}}});
        game = std::make_unique<PlayedGame>(state(1000));
    }

    // What the server says: one order that the dish on stove 1 fits, if there is one.
    static Value state(Ms time, int moves = 0, const char* stoves = "[]") {
        return {{"Stat", 0}, {"SportUuid", "room"}, {"SportRole", own(moves, stoves)},
            {"SportRoom",
                Value::parse(R"({"SportStatus": 2, "GameTime": )" + std::to_string(time) + R"(, "GoalScore": 50,
                "PlayerList": [{"RoleGuid": 7, "IsReady": true, "Score": 0}],
                "OrderList": [{"OrderId": 5, "FoodId": 2, "SpiceList": [3], "StartTime": 0, "EndTime": 90000}]})")}};
    }
    static Value own(int moves, const char* stoves = "[]", int points = 0) {
        return {{"MoveNum", moves}, {"Score", points}, {"StoveList", Value::parse(stoves)}};
    }

    void pass(double ms) {
        passTime(ms);
        game->advance();
    }
    // 0 stands for an empty stove.
    int foodOn(int stove) const { return game->own().on(stove) ? game->own().on(stove)->food : 0; }

    static constexpr const char* grilled =
        R"([{"StoveId": 1, "FoodId": 2, "SideType": 2, "AddTime": 1000, "FrontTime": 6000, "SpiceList": [3]}])";

    std::unique_ptr<PlayedGame> game;
};
}

TEST_F(PlayedGameTest, AMoveShowsAtOnceAndIsUndoneIfItIsRefusedOrLost) {
    for (const bool isRefused : {true, false}) {
        EXPECT_TRUE(game->play({Move::cook, 1, 2}));
        EXPECT_TRUE(game->play({Move::season, 1, 3}));
        EXPECT_TRUE(game->play({Move::cook, 2, 4}));
        EXPECT_FALSE(game->play({Move::cook, 1, 1})) << "the stove is taken";
        EXPECT_EQ(foodOn(1), 2);
        // An empty Value stands for a request that got no reply. Either way the dish on stove 1 is
        // undone and the spice still waiting for it is dropped, while the dish on stove 2 stays.
        answer(22072, isRefused ? Value{{"Stat", 1}, {"Info", "No"}} : Value());
        pass(1);
        EXPECT_EQ(foodOn(1), 0);
        EXPECT_FALSE(isAsked(22074)) << "there is nothing to spice any more";
        EXPECT_EQ(foodOn(2), 4);
        // Clears stove 2 as well, so that the second round starts with both free.
        answer(22072, {{"Stat", 1}, {"Info", "No"}});
        pass(1);
        // A sync that has fallen due meanwhile is answered, so that it does not stay open into the
        // next round.
        if (isAsked(22091)) answer(22091, state(game->clock()));
    }
}

TEST_F(PlayedGameTest, TheNextStepIsTheLowestThatIsNotReached) {
    // GoalScore, 50, counts as a step beside the stages, which come unsorted. With 20 points the
    // step at 20 is reached and 50 is next; at 90 nothing is left, which is told as 0.
    for (const auto& [points, next] : {std::pair(0, 20), {20, 50}, {60, 90}, {90, 0}}) {
        const Value told = state(game->clock());
        told["SportRole"].set("Score", points);
        told["SportRoom"].set("StageList", Value::parse(R"([{"Score": 90}, {"Score": 0}, {"Score": 20}])"));
        EXPECT_EQ(PlayedGame(told).nextStep(), next) << points;
    }
}

TEST_F(PlayedGameTest, ADishThatIsRefusedGoesBackToItsStoveWithItsPoints) {
    // The clock starts at 1000, so this brings it to the 7000 that the state names.
    pass(6000);
    answer(22091, state(7000, 3, grilled));
    EXPECT_TRUE(game->play({Move::serve, 1, 5}));
    EXPECT_EQ(foodOn(1), 0);
    EXPECT_GT(game->own().points, 0);
    EXPECT_FALSE(game->play({Move::serve, 1, 5}));
    // answer() returns the request that it answers, here the serving with the dish's FrontTime.
    EXPECT_EQ(answer(22075, {{"Stat", 1}, {"Info", "Too late"}})["FrontTime"], 6000);
    pass(1);
    EXPECT_EQ(foodOn(1), 2);
    EXPECT_EQ(game->own().points, 0);
    EXPECT_TRUE(game->play({Move::serve, 1, 5}));
    answer(22075, {{"Stat", 0}, {"SportRole", own(4, "[]", 33)}});
    EXPECT_EQ(game->own().points, 33) << "the server counts";
}

TEST_F(PlayedGameTest, AnAnswerThatIsLateOrComesTwiceTakesNothingBack) {
    pass(1000);    // a sync goes out, and the server answers it before it hears of the move
    EXPECT_TRUE(game->play({Move::cook, 1, 2}));
    const Value role = own(1, R"([{"StoveId": 1, "FoodId": 2, "SideType": 1, "AddTime": 2000}])");
    answer(22072, {{"Stat", 0}, {"SportRole", role}});
    // Comes with MoveNum 0, from before the cooking that the role above counts as move 1, so the
    // dish stays.
    answer(22091, state(2000, 0));
    EXPECT_EQ(foodOn(1), 2);
    EXPECT_TRUE(game->play({Move::discard, 1}));
    answer(22076, {{"Stat", 0}, {"SportRole", own(2)}});
    // Move 1 once more after move 2: if it were taken, the discarded dish would be back.
    eventManager().dispatchEvent("update_game_role_data", role.copy());
    EXPECT_EQ(foodOn(1), 0);
}

TEST_F(PlayedGameTest, TheServersStateHoldsWhereItContradicts) {
    EXPECT_TRUE(game->play({Move::cook, 1, 2}));
    answer(
        22072, {{"Stat", 0}, {"SportRole", own(1, R"([{"StoveId": 3, "FoodId": 4, "SideType": 1, "AddTime": 900}])")}});
    EXPECT_EQ(foodOn(1), 0);
    EXPECT_EQ(foodOn(3), 4);
    EXPECT_TRUE(game->play({Move::reserve, 0, 5}));
    EXPECT_EQ(agree(22077)["OrderId"], 5);
    EXPECT_EQ(game->kitchen().find(5)->cook, "7") << "its reply brings no state";
}

TEST_F(PlayedGameTest, WhoHearsNothingAnyMoreKnowsThatTheLineIsLost) {
    for (int sync = 1; sync <= 3; sync++) {
        EXPECT_FALSE(game->isLost());
        pass(1000);
        // No reply at all; the third in a row makes the line count as lost.
        answer(22091);
    }
    EXPECT_TRUE(game->isLost());
}
