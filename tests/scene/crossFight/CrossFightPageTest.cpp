#include "WalkTest.h"

namespace {
using CrossFightPageTest = WalkTest;
}

TEST_F(CrossFightPageTest, ThePlayerLinesUpFightsCheersAndVotes) {
    visit("Tournament");
    press("Line-up");
    look("tournament_line_up");
    press("Change");
    press("OK");
    EXPECT_EQ(sent(20608)["TeamDataList"], "[[1,2,3,0,0],[],[],[],[]]");
    press("Battle");
    press("Search");
    look("tournament_battle");
    press("Marquis Wei", "Attack");
    EXPECT_EQ(sent(20605)["AtkTeamDataList"], "[[1,2,3,0,0],[],[],[],[]]");
    EXPECT_TRUE(sees("Victory"));
    back();
    EXPECT_TRUE(sees("640") && sees("Search for an opponent."));
    press("Hour");
    press("Cheer");
    EXPECT_TRUE(sees("Reputation 45"));
    press("Votes");
    press("Marquis Wei", "Vote");
    press("OK");
    EXPECT_TRUE(sees("26") && sees("Vote tickets 4"));
    look("tournament_votes");
    press("Rewards");
    press("Claim");
    press("Shop");
    press("Buy");
    press("OK");
    EXPECT_EQ(sent(20622)["ShopId"], 1);
    look("tournament_shop");
    back();
    press("Ranking");
    press("Rank Rewards");
    look("tournament_awards");
    backToPalace();
    expectOwnsWhatTheServerSays();
    expectCleanVisits("Tournament");
}

TEST_F(CrossFightPageTest, BetweenTwoRunsTheTempleIsOpen) {
    court().block("CrossFightActivity").set("FightId", 1);
    visit("Tournament");
    press("Worship");
    EXPECT_TRUE(sees("+20"));
    back();
    look("tournament_temple");
    EXPECT_TRUE(sees("Lord Anping"));
}

TEST_F(CrossFightPageTest, AnEnemyCanBeAttackedThoughTheServerListsNoRedDots) {
    court().block("CrossFightActivity").set("RedList", {});
    visit("Tournament");
    press("Search");
    press("Marquis Wei", "Attack");
    EXPECT_TRUE(sees("Victory"));
}
