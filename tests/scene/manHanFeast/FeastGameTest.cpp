/*
 * Plays the dish game on the screen and through its module, with the practice court as the server.
 * The fixture reckons shots with the client's own DishLine, so a test can choose to play well or
 * badly. One test plays a game until it is lost, one sends thousands of shots straight to the
 * module, and one moves between the levels of the cross feast.
 */
#include "WalkTest.h"
#include "engine/Timer.h"
#include "engine/display/Stage.h"
#include "modules/games/crossManHanFeast/CrossManHanFeastMod.h"
#include "modules/games/manHanFeast/DishLine.h"
#include "modules/games/manHanFeast/ManHanFeastMod.h"
#include "practice/Court.h"
#include "scene/manHanFeast/Brook.h"
#include "tools/random.h"

#include <cmath>

namespace {
class FeastGameTest : public WalkTest {
protected:
    // A fixed seed gives the same random numbers at each run, so a failing shot can be met again.
    FeastGameTest() { seedRandom(3); }

    // Where to point so that the dish in hand is worth most, or least.
    static Point aimOf(const Feast& game, bool isGood = true) {
        // Lists in a Value count from 1, so FireList[1] is the dish in hand: with {2, 1} it is a
        // 2.
        const feast::DishLine line(game.shots.getBallQuery());
        const auto dish = int(game.getManHanFeastRoleDate()["FireList"][1].integer());
        std::vector<Point> places;
        for (int place = 0; place < line.length(); place++) places.push_back(brook::pointAt(brook::wayOf(place)));
        Point best{};
        int most = -1;
        // Tries a full circle round the tray, in steps of 0.02 radians or about 314 directions.
        // Those that hit no place in the line are passed over.
        for (double turn = 0; turn < 6.28; turn += 0.02) {
            const Point at{float(brook::tray.x + 120 * std::cos(turn)), float(brook::tray.y + 120 * std::sin(turn))};
            const auto target = brook::aim(at, places);
            if (!target) continue;
            // serve() changes the line, so each try needs a fresh copy.
            feast::DishLine after = line;
            // For a bad shot the scale is turned round: a score of 0 is worth 1000 and a score of
            // 30 only 970. Among equals the first direction found stays.
            const int score = after.serve(target->place, dish).score, worth = isGood ? score : 1000 - score;
            if (worth > most) most = worth, best = at;
        }
        return best;
    }
    void serve(const Feast& game, bool isGood = true) {
        const Point at = aimOf(game, isGood);
        tapAt(at.x, at.y);
        // The dish must have landed and the line come to rest, since a tap during a shot serves
        // nothing.
        passTime(2600);
        if (sees("A Delicacy!")) press("OK");
    }
    static std::int64_t lengthOf(const Feast& game) { return game.shots.getBallQuery().length(); }
};
}

TEST_F(FeastGameTest, AGameIsPlayedFromTheFirstDishToTheThrone) {
    visit("Feast");
    const Feast& game = manHanFeastMod();
    EXPECT_TRUE(sees("Stamina 100/100"));
    look("feast_way_in");
    press("Buy Stamina");
    press("Buy");
    EXPECT_EQ(timesSent(17503), 0) << "it is full";
    back();
    press("To the Table");
    press("Feather Fan");
    press("OK");
    passTime(1000);
    EXPECT_EQ(lengthOf(game), 15 - feast::DishLine::fannedBack);
    for (int shot = 1; shot <= 12; shot++) serve(game);
    EXPECT_EQ(timesSent(17504), 12);
    // A shot costs one point of stamina: 100 less 12 leaves 88.
    EXPECT_TRUE(sees("Stamina 88/100"));

    // A finger that lets go over the tray has changed its mind.
    const Point at = aimOf(game);
    stage().touch(TouchEvent::began, at.x, at.y);
    passTime(100);
    picture("feast_aim");
    stage().touch(TouchEvent::moved, brook::tray.x, brook::tray.y);
    stage().touch(TouchEvent::ended, brook::tray.x, brook::tray.y);
    EXPECT_EQ(timesSent(17504), 12);

    press("Cleaver");
    tapAt(at.x, at.y);
    passTime(1500);
    // The Feather Fan was the first use of an item and the Cleaver is the second; both go out as
    // 17505.
    EXPECT_EQ(timesSent(17505), 2);
    expectOwnsWhatTheServerSays();

    while (lengthOf(game) < 33) serve(game, false);
    // The picture shows at least 33 dishes. The worst shots then go on until the line reaches
    // DishLine::most, which ends the game.
    picture("feast_danger");
    while (lengthOf(game) < feast::DishLine::most) serve(game, false);
    look("feast_lost");
    EXPECT_TRUE(sees("The Feast Is Over"));
    press("Play Again");
    EXPECT_EQ(lengthOf(game), 15);
    constexpr int fan = 1752, usesInAGame = 3;
    // One fan was spent in the lost game; a new game gives back the full number.
    EXPECT_EQ(game.shots.getCheatItemCanUseTime(fan), usesInAGame);
    serve(game);
    back();
    EXPECT_TRUE(sees("The Winding Brook"));
    expectOwnsWhatTheServerSays();
    expectCleanVisits("Feast", {"To the Table"});
}

TEST_F(FeastGameTest, TenThousandShotsAgreeWithTheServerUntilAFieldIsFalsified) {
    constexpr int shots = 10'000;
    visit("Feast");
    FeastShots& game = manHanFeastMod().shots;
    // This is the court's own record, not a copy: setting it before each shot keeps the stamina
    // from running out.
    const Value vitality = court().block("Feast")["Role"]["Vit"];
    // Serves at random and foretells the line as the screen would, then has the module compare it
    // with the server's. If no answer comes, agrees stays false and the shot counts as failed.
    const auto serve = [&](int falsified) {
        bool agrees = false;
        feast::DishLine line(game.getBallQuery());
        const auto place = int(randomNumber(0, line.length()));
        const auto dish = int(manHanFeastMod().getManHanFeastRoleDate()["FireList"][1].integer());
        // The module counts places from 1 and DishLine from 0, hence place + 1.
        game.getShotBallResult({}, place + 1, [&](const Value&) {
            // The innermost call comes first: the dish is served, its combo tells how far to move
            // back, and only then does the line move.
            line.moveBack(int(game.getMoveBack(line.serve(place, dish).combo())));
            const Value field = line.field();
            if (falsified) field.add(1, falsified);
            agrees = bool(game.checkBallQueryAndGetAdd(field));
        });
        // The answer must come within this time, because the callback writes to variables that are
        // gone once serve() returns.
        timer().advance(2);
        return agrees;
    };
    game.getSecondSceneData({});
    timer().advance(2);
    for (int shot = 0; shot < shots; shot++) {
        vitality.set("Remaining", 9);
        ASSERT_TRUE(serve(0)) << shot;
        if (lengthOf(manHanFeastMod()) < feast::DishLine::most) continue;
        game.replayGame({});
        timer().advance(2);
    }
    // One altered field must be noticed; without this, a check that agrees with everything would
    // pass the loop above.
    EXPECT_FALSE(serve(1));
}

TEST_F(FeastGameTest, EachLevelOfTheCrossFeastHasAGameOfItsOwn) {
    court().block("CrossSeasonActivity")["SeasonDataList"][1]["ActivityTypeList"].push(2014);
    visit("Cross-Server");
    press("Imperial Feast");
    const Feast& game = crossManHanFeastMod();
    look("feast_cross_way_in");
    press("Palace Feast", "To the Table");
    for (int shot = 1; shot <= 3; shot++) serve(game);
    EXPECT_EQ(sent(19404)["LevelType"], 2);
    look("feast_cross");
    // The line after three shots in the Palace Feast. The visit to the Garden Feast, which starts
    // with its own 15 dishes, must leave it as it was.
    const Value left = game.shots.getBallQuery();
    back();
    press("Garden Feast", "To the Table");
    EXPECT_EQ(lengthOf(game), 15);
    back();
    press("Palace Feast", "To the Table");
    EXPECT_TRUE(game.shots.getBallQuery().sameContent(left));
    expectOwnsWhatTheServerSays();
}
