/*
 * Plays the football training run through its pages and checks what the game shows against the
 * court's record of it. start() leads to a running game, then each tryOnce() plays one opponent
 * and leaves the clock a fixed moment into the next, so calls can follow one another without
 * drifting. Taps are timed from the run kept by footballTrainMod(), while the court's
 * CrossSoccerTraining block tells what was counted.
 */
#include "Fault.h"
#include "WalkTest.h"
#include "modules/games/football/FootballTrainMod.h"
#include "practice/clock.h"

namespace {
class TrainingGameTest : public WalkTest {
protected:
    // Names a supported team and a trainee before the visit, so that Play begins the run without
    // asking for either.
    void start(const char* kind = "Training run") {
        court().block("CrossSoccerRole").set("SupportTeamId", 1);
        court().block("CrossSoccerTraining").set("TrainNpcId", 2);
        visit("Cross-Server");
        press("Football");
        press("Training");
        press(kind, "Play");
    }

    static constexpr double sinceItBegan = 50;    // ms, when the next opponent is looked at

    // Taps in the middle of the first opening, or far before it, and waits for the next opponent.
    static void tryOnce(bool passes = true) {
        // Openings are in seconds, so the sum of both ends times 500 is the middle in
        // milliseconds: 1.0 to 1.4 gives 1200, less the 50 already gone, 1150. The 400 of a
        // failing try relies on openings that begin later.
        const auto opening = footballTrainMod().getRun().duel().openings().front();
        passTime(passes ? (opening.from + opening.to) * 500 - sinceItBegan : 400);
        tapAt(400, 400);
        // Waits out the result and 50 ms of the next opponent, the head start that the next call
        // subtracts.
        passTime(1150 + sinceItBegan);
    }

    Value server() { return court().block("CrossSoccerTraining"); }
};
}

TEST_F(TrainingGameTest, AWonRunPaysForEveryOpponent) {
    start();
    EXPECT_TRUE(same(sent(16803), R"({"ActivityId":"cup1","NpcId":2,"TrainNode":0,"TrainType":1,"TrainStatus":0,
        "TimeLeft":10,"IsStart":1})"));
    passTime(900);
    picture("football_run");
    tryOnce(false);
    EXPECT_EQ(server()["TrainHpNum"], 2);
    for (int node = 1; node <= 9; node++) {
        EXPECT_EQ(server()["TrainNode"], node);
        tryOnce();
    }
    const auto last = footballTrainMod().getRun().duel().openings().front();
    passTime(last.from * 1000);
    picture("football_run_keeper");
    tapAt(400, 400);
    passTime(1500);
    picture("football_run_goal");
    passTime(2500);
    EXPECT_TRUE(sees("Past 10 of 10 opponents"));
    look("football_run_award");
    back();
    EXPECT_TRUE(sees("Training Power 2/5") && sees("Score 100"));
    // One start, one failed try, nine passes in the loop and the goal make twelve.
    EXPECT_EQ(timesSent(16803), 12);
    expectOwnsWhatTheServerSays();
}

TEST_F(TrainingGameTest, ARunIsLostStoppedOrTakenUpAgain) {
    start("Special run");
    tryOnce();
    back();
    press("Play On");
    back();
    press("End");
    EXPECT_TRUE(sees("Past 1 of 10 opponents"));
    back();
    EXPECT_TRUE(sees("Score 70"));

    press("Training run", "Play");
    tryOnce();
    tapAt(400, 400);
    passTime(10'000);
    EXPECT_EQ(sent(16803)["TrainStatus"], 3) << "the tap was too soon to count, and then the time was over";
    passTime(1300);
    logout();
    visit("Cross-Server");
    press("Football");
    press("Training");
    EXPECT_TRUE(sees("Opponent 2 of 10 is waiting."));
    press("Training run", "Continue");
    // The timeout took one of three hit points and logging in again gives none back, so two more
    // failures end the run.
    for (int point = 0; point < 2; point++) tryOnce(false);
    EXPECT_TRUE(sees("Past 1 of 10 opponents"));
    expectOwnsWhatTheServerSays();
}

TEST_F(TrainingGameTest, WhoHasNobodyInTrainingIsAskedForHerAndPlaysOn) {
    visit("Cross-Server");
    press("Football");
    press("Training");
    press("Training run", "Play");
    press("Cranes", "Support");
    press("OK");
    press("Lady Meilin");
    EXPECT_TRUE(sees("Tap when the ring is on the gold band!"));
    EXPECT_EQ(server()["TrainNode"], 1);
}

TEST_F(TrainingGameTest, WhateverBecomesOfAnAnswerTheGameFollowsTheServer) {
    using enum Fault;
    Fault next = none;    // of a try
    // Disturbs tries but not the start of a run. The exchange clears the fault as it is handed
    // out, so a repeated request gets through; next is held by reference to let each round choose
    // its own.
    const auto faultOf = [&next](int action, const Value& fields) {
        return action == 16803 && fields["IsStart"] != 1 ? std::exchange(next, none) : none;
    };
    disturbRequests(faultOf, 4000);
    court().block("CrossSoccerRole").set("TrainNum", 5);
    start();
    std::int64_t power = 5;
    for (const Fault fault : {lost, answerLost, refused, late}) {
        SCOPED_TRACE(int(fault));
        // start() has already begun the first run, with power going from 5 to 4, so only later
        // rounds press Play.
        if (--power < 4) press("Training run", "Play");
        next = fault;
        tryOnce();
        passTime(4500);
        const int passed = fault == answerLost || fault == late;    // the others never reached it
        EXPECT_EQ(server()["TrainNode"], 1 + passed);
        EXPECT_EQ(footballTrainMod().getRun().node(), 1 + passed);
        EXPECT_EQ(footballTrainMod().getRun().hitPoints(), 3);
        EXPECT_EQ(court().block("CrossSoccerRole")["TrainNum"], power) << "paid once";
        back();
        press("End");
        EXPECT_TRUE(sees(passed ? "Past 1 of 10 opponents" : "Past 0 of 10 opponents"));
        back();
    }
    expectOwnsWhatTheServerSays();
}

TEST_F(TrainingGameTest, WhoeverPlaysAtTheEndOfTheEventIsPaidForWhomSheGotPast) {
    // Loses just the first 16811 request; the lambda is mutable because it clears its own flag.
    disturbRequests(
        [isFirst = true](int action, const Value&) mutable {
            return action == 16811 && std::exchange(isFirst, false) ? Fault::lost : Fault::none;
        },
        4000);
    practiceClock::begin(court().block("CrossSoccerActivity"), "EndTime");
    enter();
    passTime(45'000);
    start();
    tryOnce();
    passTime(25'000);    // the next opponent is the last
    EXPECT_TRUE(sees("Rewards end in")) << "nobody has answered";
    press("Training run", "Continue");
    EXPECT_TRUE(sees("Past 1 of 10 opponents"));
    back();
    EXPECT_TRUE(sees("Score 64"));
    expectOwnsWhatTheServerSays();
}
