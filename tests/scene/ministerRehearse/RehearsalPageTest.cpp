/*
 * Plays a ladder-climbing event through its pages the way a player would, against a practice court
 * that answers as the server. Most tests prepare the court's blocks first, because the page takes
 * its data on opening, then press buttons, let time pass and compare what is shown, toasted or
 * sent. A step is made by holding the pointer for a time worked out from the gap ahead. Some tests
 * change the court or the module only afterwards, to see what happens when the page knows less
 * than the server or its time runs out.
 */
#include "Fault.h"
#include "WalkTest.h"
#include "modules/expeditions/ministerRehearse/Gap.h"
#include "modules/expeditions/ministerRehearse/MinisterRehearseMod.h"
#include "practice/clock.h"
#include "scene/page/words.h"
#include "tools/time.h"

using ministerRehearse::Gap;

namespace {
class RehearsalPageTest : public WalkTest {
protected:
    void open() {
        visit("Cross-Server");
        press("Rehearsal");
    }
    // In the game: holds the ladder until it is so long, and waits for what becomes of it.
    static void lay(int rungs) {
        // The drag starts and ends at one point, so only the time it is held sets the length of
        // the ladder.
        constexpr Point anywhere{700, 300};
        drag(anywhere, anywhere, gap().timeFor(rungs));
        passTime(4000);
    }
    // Aims midway between the nearest and the farthest length that reach; in the first test this
    // sends a LadderLength of 3.
    static void layAcross() { lay((gap().near + gap().far) / 2); }
    // Read anew at each call, because NextStep belongs to the step ahead: a Gap kept from an
    // earlier step could give a wrong length.
    static Gap gap() { return Gap(ministerRehearseMod().getMinisterRehearseRoleCfg()["NextStep"]); }
};
}

TEST_F(RehearsalPageTest, TheChosenMinisterClimbsUntilHeFalls) {
    open();
    press("Set Ladder");
    EXPECT_EQ(lastToast(), "Choose the minister who rehearses.");
    press("Choose");
    press(page::ministerName(12));
    press("Set Ladder");
    picture("rehearsal_stage");
    layAcross();
    // StepCount is the number of steps made before this one, so the first ladder sends 0 while the
    // page then shows 1.
    EXPECT_TRUE(
        same(sent(17005), R"({"ActivityId": "rehearsal1", "LadderLength": 3, "StepCount": 0, "LevelType": 1})"));
    EXPECT_EQ(lastToast(), "Safely across! A reward awaits you.");
    EXPECT_TRUE(sees("Steps 1, score 10"));
    back();
    look("rehearsal_climb");
    press("(1/1)", "Claim");
    press("OK");
    press("Set Ladder");
    // Two pairs of shoes carry him from step 1 to step 3 without a ladder, and at 10 points a step
    // the score becomes 30.
    for (int leap = 0; leap < 2; leap++) {
        press("Tricks");
        look("rehearsal_tricks");
        press("Cloud Shoes", "Use");
    }
    EXPECT_TRUE(sees("A new best score!"));
    press("OK");
    // One rung is too short. That costs a life but neither steps nor score, and as a run has two
    // lives it goes on; the longest ladder then costs the second and ends it.
    lay(1);
    EXPECT_TRUE(sees("Steps 3, score 30"));
    lay(gap().longest());
    look("rehearsal_over");
    press("New Run");
    EXPECT_TRUE(sees("Steps 0, score 0"));
    back();
    EXPECT_TRUE(sees("Stamina 4/10") && sees("Steps 0, score 0, lives 2"));

    const auto isPassRed = [] { return bool(ministerRehearseMod().getMinisterRehearseRed()["ActiveRed"]); };
    EXPECT_TRUE(isPassRed());
    press("Pass");
    press("Level 1", "Claim");
    press("OK");
    EXPECT_FALSE(isPassRed());
    look("rehearsal_pass");
    expectOwnsWhatTheServerSays();
}

TEST_F(RehearsalPageTest, ARunThatBeatsTheLastOnesIsToldOfAtItsEnd) {
    // With one life left a single fall ends the run, and a best of 5 is beaten by the first step,
    // which brings 10.
    court().block("RehearseRole").merge({{"MinisterCfgId", 12}, {"CurHp", 1}});
    court().block("RehearseBest").merge({{"Score", 5}, {"OfLastRuns", 5}});
    open();
    press("Set Ladder");
    layAcross();
    // The record is already beaten here, but it may be told only when the run is over.
    EXPECT_FALSE(sees("A Record"));
    lay(1);
    look("rehearsal_record");
    EXPECT_TRUE(sees("This run scored 10. Your best had been 5."));
    press("Leave");
    EXPECT_TRUE(sees("No run is under way."));
}

TEST_F(RehearsalPageTest, TheAdvancedRunStaysShownAfterAPurchase) {
    court().block("RehearseRole").set("MinisterCfgId", 12);
    open();
    press("Advanced");
    press("Set Ladder");
    layAcross();
    back();
    press("Buy Stamina");
    press("Buy");
    back();
    // The purchase brings new data, which must not switch the page back to the normal level. Its
    // steps are counted apart: 1 here, 0 under Normal.
    EXPECT_TRUE(sees("Stamina 10/10") && sees("Steps 1, score 10") && sees("(1/2)"));
    press("Normal");
    EXPECT_TRUE(sees("Steps 0, score 0"));
    expectOwnsWhatTheServerSays();
}

TEST_F(RehearsalPageTest, StaminaThatHasComeBackIsKeptByAPurchaseAndPaysForARun) {
    // The stored stamina is 0, but 3700 seconds have brought back 2. The purchase adds 5, so 7
    // must show; reckoned from the stored 0 it would be 5. CurHp 0 means no run is under way, so
    // New Run is offered.
    court()
        .block("RehearseRole")
        .merge({{"MinisterCfgId", 12}, {"CurHp", 0}, {"VitData", {{"Remaining", 0}}},
            {"LastRecoverVitTime", Court::timeOf("now-3700")}});
    open();
    passTime(1100);
    EXPECT_TRUE(sees("Stamina 2/10"));
    press("Buy Stamina");
    press("Buy");
    back();
    EXPECT_TRUE(sees("Stamina 7/10"));
    press("New Run");
    EXPECT_TRUE(sees("Stamina 6/10"));
}

TEST_F(RehearsalPageTest, NoRunBeginsAfterTheHours) {
    const Value event = court().block("CrossRehearseActivity"), hours = Value::list({"00:00:00", "12:00:40"});
    event.set("OpenTime", hours);
    court().block("RehearseRole").merge({{"MinisterCfgId", 12}, {"CurHp", 0}});
    open();
    // The hours change at the court after the page has read them. The page still believes the
    // stage open and sends the request, and the refusal has to come from the server.
    event.set("OpenTime", Value::list({"00:00:00", "11:00:00"}));
    press("New Run");
    EXPECT_EQ(timesSent(17007), 1) << "the server has the last word";
    EXPECT_EQ(lastToast(), "The stage is closed at this hour.");
    event.set("OpenTime", hours);
    press("New Run");

    court().block("RehearseRole").set("CurHp", 1);
    press("Set Ladder");
    // Goes to one second before closing, turning seconds into milliseconds. Laying the ladder
    // takes more than four seconds, so the fall comes after 12:00:40, when another run can't
    // begin.
    passTime(1000. * double(dateToSec(secToDate(Court::now(), "12:00:39")) - Court::now()));
    lay(gap().longest());
    EXPECT_TRUE(sees("The Run Is Over"));
    EXPECT_FALSE(sees("New Run")) << "it would be refused";
}

TEST_F(RehearsalPageTest, ALadderThatTheServerNeverHeardOfCostsNothing) {
    court().block("RehearseRole").set("MinisterCfgId", 12);
    // Captured by reference, so the loop below can change what happens to the next ladder without
    // setting up the disturbance again.
    Fault next = Fault::none;
    disturbRequests([&next](int action, const Value&) { return action == 17005 ? next : Fault::none; }, 3000);
    open();
    press("Set Ladder");
    // The late one has to come last: it does reach the server and makes the step, whereas after
    // the other two he must still stand at step 0.
    for (const Fault fault : {Fault::lost, Fault::refused, Fault::late}) {
        next = fault;
        layAcross();
        passTime(3000);
        EXPECT_EQ(sees("Steps 1, score 10"), fault == Fault::late) << int(fault);
    }
    expectOwnsWhatTheServerSays();
}

TEST_F(RehearsalPageTest, AStepThatIsUnderWayAtTheEndOfTheEventIsFinished) {
    court().block("RehearseRole").set("MinisterCfgId", 12);
    disturbRequests([](int action, const Value&) { return action == 17005 ? Fault::late : Fault::none; }, 5000);
    open();
    press("Set Ladder");
    layAcross();
    // The step's answer is still held back when the event ends. Leaving at once would lose a step
    // that the server counts.
    ministerRehearseMod().getRehearseActivityData().set("EndTime", secToDate(Court::now()));
    passTime(1100);
    EXPECT_EQ(lastToast(), "Event Over");
    EXPECT_TRUE(sees("Tricks")) << "he is still on his ladder";
    passTime(3000);
    EXPECT_TRUE(sees("Steps 1, score 10, lives"));
}

TEST_F(RehearsalPageTest, NoRunBeginsFromABoxThatIsStillOpenAfterTheEndOfTheEvent) {
    court().block("RehearseRole").merge({{"MinisterCfgId", 12}, {"CurHp", 1}});
    open();
    press("Set Ladder");
    lay(gap().longest());
    // Here the module itself learns of the end, so New Run is stopped before anything is sent,
    // unlike a closing that only the server knows of.
    ministerRehearseMod().getRehearseActivityData().set("EndTime", secToDate(Court::now()));
    passTime(2000);
    press("New Run");
    EXPECT_EQ(timesSent(17007), 0);
    EXPECT_EQ(lastToast(), "The rehearsal has ended. Only its rewards remain.");
    EXPECT_TRUE(sees("Rewards end in")) << "he is back on the page";
}

TEST_F(RehearsalPageTest, TheEventThatFollowsDuringARunIsFetched) {
    court().block("RehearseRole").set("MinisterCfgId", 12);
    disturbRequests([](int action, const Value&) { return action == 17005 ? Fault::late : Fault::none; }, 3000);
    open();
    press("Set Ladder");
    layAcross();
    // The court moves on to another event while an answer is outstanding. The wait is long enough
    // for a sync, after which the new event's stamina shows and the minister is still chosen.
    court().block("CrossRehearseActivity").set("ActivityId", "rehearsal2");
    passTime(70000);
    EXPECT_TRUE(sees("Stamina 5/10"));
    EXPECT_TRUE(sees(page::ministerName(12)));
}

TEST_F(RehearsalPageTest, AnAwardOfTheOtherLevelKeepsItsDot) {
    const auto isRed = [] { return bool(ministerRehearseMod().getMinisterRehearseRed()["ProcessRed"]); };
    court()
        .block("RehearseRole")
        .merge({{"MinisterCfgId", 12}, {"AdvancedMaxStepCount", 2}, {"ProcessAwardStat", Value::list({1})}});
    open();
    ministerRehearseMod().setMinisterRehearseRed({{"ProcessRed", true}});
    press("Set Ladder");
    layAcross();
    back();
    // The step was made at the normal level, while the award still unclaimed belongs to the
    // advanced one. Judging by the level on show alone would put the dot out too early.
    EXPECT_TRUE(isRed());
    press("Advanced");
    press("(2/2)", "Claim");
    press("OK");
    EXPECT_FALSE(isRed());
}

TEST_F(RehearsalPageTest, ItShowsItsRankingsAndLeadsBackToTheHub) {
    open();
    press("Ranking");
    press("Best Score");
    EXPECT_TRUE(sees("Empress Liang 1 940"));
    back();
    press("Rank Rewards");
    look("rehearsal_rank_awards");
    back();
    back();
    EXPECT_TRUE(sees("Cross-Server"));
    expectCleanVisits("Cross-Server", {"Rehearsal", "Advanced", "Pass", "Ranking"});
}

TEST_F(RehearsalPageTest, WhoPlaysOverTheEndFindsHisPrizeAndHowLongItWaits) {
    court().block("RehearseRole").set("MinisterCfgId", 12);
    open();
    practiceClock::begin(court().block("CrossRehearseActivity"), "EndTime", 20);
    practiceClock::tellAtOnce(court());
    press("Set Ladder");
    layAcross();
    passTime(20'000);
    press("Ranking");
    press("Rank Rewards");
    // Only hours and minutes are compared, as the seconds depend on how long the walk here took.
    EXPECT_TRUE(sees("My Rank: 4") && sees("23:59:"));
    press("Claim");
    EXPECT_TRUE(same(sent(17011), R"({"ActivityId": "rehearsal1", "RankType": 1})"));
}

TEST_F(RehearsalPageTest, ARankAwardIsClaimedOnce) {
    court().block("CrossRehearseActivity").set("EndTime", Court::timeOf("now-60"));
    court().block("RehearseBest").set("Score", 60);
    open();
    press("Rank Rewards");
    press("Claim");
    // Leaves for the hub and comes in again, so that the second look doesn't rest on what the open
    // page remembers.
    back();
    back();
    press("Rehearsal");
    press("Rank Rewards");
    EXPECT_TRUE(sees("Leaderboard"));
    expectOwnsWhatTheServerSays();
}
