/*
 * Checks that a match drawn from its recorded replay agrees with its score. The live module first
 * produces the goal and frame records for a given result, MatchPlay is built from the same teams
 * and records, and the tests then sample ball and players at chosen frames. Frames are asked for
 * freely, so the answers may depend on nothing but teams, replay and frame.
 */
#include "modules/games/football/MatchPlay.h"

#include "modules/games/football/FootballLiveMod.h"
#include "modules/games/football/FootballTest.h"
#include "modules/games/football/stages.h"
#include "scene/football/live.h"

using namespace football;

namespace {
// The final score to be played and the length of the match; the frame loops up to 10800 cover the
// default 180 seconds at 60 frames each.
struct Match {
    int red, blue;
    std::int64_t seconds = 180;
};

class MatchPlayTest : public FootballTest {
protected:
    // Sets the match length before running, because the run takes it from the configuration. The
    // replay is filled by the callback, which has to run before runTest returns.
    static Value played(Match match, int day = 1) {
        configure(Value{{"CrossSoccerDurationRegular", match.seconds}}.json().c_str());
        Value replay;
        live::runTest(teams(match, day), [&](const Value& goals, const Value& ends) {
            replay = {{"goalRecord", goals}, {"frameRecord", ends}};
        });
        return replay;
    }
    // The day serves only to vary the team ids, day against day + 1, so that equal scores can give
    // different matches.
    static Value teams(Match match, int day = 1) {
        return {{"Red", {{"TeamId", day}, {"TeamScore", match.red}}},
            {"Blue", {{"TeamId", day + 1}, {"TeamScore", match.blue}}}};
    }
    static MatchPlay playOf(Match match, int day = 1) { return live::playOf(teams(match, day), played(match, day)); }
};

// On or behind a goal line and strictly between the posts; a ball on the post itself is not in.
bool isInGoal(Spot ball) {
    return (ball.x <= 0 || ball.x >= pitch::length) && std::abs(ball.y - pitch::middle.y) < pitch::post;
}

// Compares with exactly zero distance on purpose: the same input has to give the same numbers, not
// merely close ones.
bool isSameMoment(const MatchPlay& one, const MatchPlay& other, double frame) {
    const auto players = one.players(frame), others = other.players(frame);
    bool isSame = distance(one.ball(frame).at, other.ball(frame).at) == 0;
    for (int player = 0; player < playersOnPitch; player++)
        isSame = isSame && distance(players[player].at, others[player].at) == 0;
    return isSame;
}
}

TEST_F(MatchPlayTest, TheBallIsInTheGoalAtTheRecordedFramesAlone) {
    int day = 0;
    // The scores include no goals at all, nine in a single minute and 139 in three; with 20
    // repeats each, that makes 120 different pairings.
    for (const Match match :
        {Match{0, 0}, Match{1, 3}, Match{12, 12}, Match{0, 9, 60}, Match{99, 40}, Match{7, 8, 300}})
        for (int repeat = 0; repeat < 20; repeat++) {
            SCOPED_TRACE(std::to_string(match.red) + ":" + std::to_string(match.blue) + " " + std::to_string(++day));
            const Value replay = played(match, day);
            const MatchPlay play = live::playOf(teams(match, day), replay);
            int goals = 0;
            // Chances include misses. A goal must be in at its own frame and not one frame
            // earlier, and a miss must stay out.
            for (const Chance& chance : chancesOf(replay)) {
                const auto at = double(chance.frame);
                const Spot ball = play.ball(at).at;
                ASSERT_EQ(isInGoal(ball), chance.isGoal) << at;
                ASSERT_FALSE(isInGoal(play.ball(at - 1).at)) << at;
                // Multiplying by the side's direction makes the value positive only towards the
                // goal that side attacks, so a ball in the wrong goal fails.
                ASSERT_GT((ball.x - pitch::middle.x) * pitch::forward(chance.side), 45) << "the right goal";
                // Players are numbered side by side, so dividing by the size of a side gives the
                // side of the shooter.
                ASSERT_EQ(play.shooterAt(chance.frame) / playersOfSide, int(chance.side));
                goals += chance.isGoal;
            }
            ASSERT_EQ(goals, match.red + match.blue);
        }
}

TEST_F(MatchPlayTest, WhoComesLateSeesTheSame) {
    const MatchPlay watched = playOf({2, 3});
    // One play is asked for every sampled frame in turn; at every fifth sample, 185 frames apart,
    // a fresh play is asked for that frame alone. Anything remembered from earlier queries would
    // show as a difference.
    for (double frame = 0; frame < 10800; frame += 37) {
        static_cast<void>(watched.players(frame));
        if (int(frame) % 5 == 0) { ASSERT_TRUE(isSameMoment(watched, playOf({2, 3}), frame)) << frame; }
    }
}

TEST_F(MatchPlayTest, PlayersRunAndStayOnThePitchAndOneOfThemHasTheBall) {
    // The ball may move less than 8 between samples, which are three frames apart. Players may run
    // up to 4 past the goal lines.
    constexpr double sprint = 48, atFoot = 3, aroundPitch = 4;
    for (int day = 1; day <= 12; day++) {
        // Because 4 and 3 share no factor, the twelve days go through every score from 0:0 to 3:2
        // once.
        const MatchPlay play = playOf({day % 4, day % 3}, day);
        Spot before = play.ball(0).at;
        for (int frame = 0; frame < 10800; frame += 3) {
            const Spot ball = play.ball(frame).at;
            ASSERT_LT(distance(ball, before), 8) << "it flies, it does not leap: " << frame;
            before = ball;
            double nearest = 100;
            for (const PlayerNow& player : play.players(frame)) {
                nearest = std::min(nearest, distance(player.at, ball));
                ASSERT_LT(std::hypot(player.speed.x, player.speed.y), sprint) << day << " at " << frame;
                ASSERT_GT(player.at.x, -aroundPitch);
                ASSERT_LT(player.at.x, pitch::length + aroundPitch);
            }
            // A negative holder means that nobody has the ball, as in a pass or a shot, and then
            // no player needs to be near.
            if (play.holderAt(frame) >= 0) { ASSERT_LT(nearest, atFoot) << frame; }
        }
    }
}
