#include "WalkTest.h"
#include "modules/expeditions/ministerRehearse/MinisterRehearseMod.h"
#include "scene/page/words.h"

namespace {
class RehearsalPageTest : public WalkTest {
protected:
    void open() {
        visit("Cross-Server");
        press("Rehearsal");
    }
    void setShortestLadder() {
        press("Set Ladder");
        look("rehearsal_ladder");
        press("OK");
    }
};
}

TEST_F(RehearsalPageTest, TheChosenMinisterClimbsUntilHeFalls) {
    open();
    press("Set Ladder");
    EXPECT_EQ(lastToast(), "Choose the minister who rehearses.");
    press("Choose");
    press(page::ministerName(12));
    setShortestLadder();
    EXPECT_TRUE(
        same(sent(17005), R"({"ActivityId": "rehearsal1", "LadderLength": 1, "StepCount": 0, "LevelType": 1})"));
    EXPECT_EQ(lastToast(), "Safely across! A reward awaits you.");
    look("rehearsal_climb");
    press("(1/1)", "Claim");
    press("OK");
    for (int leap = 0; leap < 2; leap++) {
        press("Tricks");
        look("rehearsal_tricks");
        press("Cloud Shoes", "Use");
    }
    EXPECT_TRUE(sees("A new best score!"));
    press("OK");
    setShortestLadder();
    EXPECT_TRUE(sees("Steps 3, score 30, lives 1"));
    setShortestLadder();
    press("New Run");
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
    court().block("RehearseRole").merge({{"MinisterCfgId", 12}, {"CurHp", 1}});
    court().block("RehearseBest").merge({{"Score", 5}, {"OfLastRuns", 5}});
    open();
    setShortestLadder();
    EXPECT_FALSE(sees("A Record"));
    setShortestLadder();
    look("rehearsal_record");
    EXPECT_TRUE(sees("This run scored 10. Your best had been 5."));
    press("OK");
    EXPECT_TRUE(sees("No run is under way."));
}

TEST_F(RehearsalPageTest, TheAdvancedRunStaysShownAfterAPurchase) {
    court().block("RehearseRole").set("MinisterCfgId", 12);
    open();
    press("Advanced");
    setShortestLadder();
    press("Buy Stamina");
    press("Buy");
    back();
    EXPECT_TRUE(sees("Stamina 10/10") && sees("Steps 1, score 10") && sees("(1/2)"));
    press("Normal");
    EXPECT_TRUE(sees("Steps 0, score 0"));
    expectOwnsWhatTheServerSays();
}

TEST_F(RehearsalPageTest, AnAwardOfTheOtherLevelKeepsItsDot) {
    const auto isRed = [] { return bool(ministerRehearseMod().getMinisterRehearseRed()["ProcessRed"]); };
    court()
        .block("RehearseRole")
        .merge({{"MinisterCfgId", 12}, {"AdvancedMaxStepCount", 2}, {"ProcessAwardStat", Value::list({1})}});
    open();
    ministerRehearseMod().setMinisterRehearseRed({{"ProcessRed", true}});
    setShortestLadder();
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

TEST_F(RehearsalPageTest, ARankAwardIsClaimedOnce) {
    court().block("CrossRehearseActivity").set("EndTime", Court::timeOf("now-60"));
    court().block("RehearseBest").set("Score", 60);
    open();
    press("Rank Rewards");
    press("Claim");
    back();
    back();
    press("Rehearsal");
    press("Rank Rewards");
    EXPECT_TRUE(sees("Leaderboard"));
    expectOwnsWhatTheServerSays();
}
