/*
 * Fights a naval battle by firing from its page against a practice court, and checks score,
 * awards, reports and requests. The first test follows a fixed row of shots and claims an award
 * during the battle; the second takes the lead, lets time end the battle and claims the rank
 * award.
 */
#include "WalkTest.h"
#include "modules/court/navalBattle/NavalBattleMod.h"
#include "modules/player/role/RoleMod.h"

using NavalBattlePageTest = WalkTest;

TEST_F(NavalBattlePageTest, ShipsAreSunkUntilOneHoldsOutAndTheServersAwardIsClaimed) {
    visit("Naval Battle");
    look("naval_battle");
    EXPECT_TRUE(sees("Orchid") || sees("Old Pine"));
    passTime(31000);
    // Half a minute on the open page brings a second request without any press.
    EXPECT_EQ(timesSent(13604), 2);
    // The order matters: two ships sink for 100 and 150 points, which makes the 250 below, and the
    // third adds nothing.
    for (const char* outcome : {"gained 100 points", "gained 150 points", "has held out"}) {
        press("Fire");
        EXPECT_TRUE(sees(outcome));
        back();
    }
    EXPECT_TRUE(sees("Score 250"));
    press("Rewards");
    press("sinks 100 ships", "Claim");
    EXPECT_EQ(roleMod().getResource("Golds"), 3050);
    EXPECT_FALSE(navalBattleMod().getServerAwardGetFlag());
    press("Reports");
    look("naval_reports");
    EXPECT_TRUE(sees("Practice sank an enemy ship"));
    press("Next");
    EXPECT_TRUE(same(sent(13603), R"({"ActivityId": 13600, "Start": 11, "Limit": 10})"));
    EXPECT_TRUE(sees("Iron Crane"));
    expectOwnsWhatTheServerSays();
    expectCleanVisits("Naval Battle", {"Rewards"});
}

TEST_F(NavalBattlePageTest, ItsRankAwardWaitsOnceTheBattleIsOver) {
    constexpr int syncs = 91000;
    visit("Naval Battle");
    EXPECT_TRUE(sees("Leader Iron Crane"));
    // Fires until the court marks a rank award, but at most 12 times, so that a failure can't loop
    // forever.
    for (int shot = 0; shot < 12 && court().block("BattleshipActivity")["RankRedDot"][2] == false; shot++) {
        press("Fire");
        back();
    }
    EXPECT_TRUE(sees("Leader Practice"));
    passTime(syncs);
    look("naval_over");
    press("Fire");
    EXPECT_EQ(lastToast(), "The battle is over.");
    press("Rewards");
    look("naval_rank_award");
    press("Rank Rewards", "Claim");
    EXPECT_TRUE(same(sent(11802), R"({"ActivityId": 13600})"));
    back();
    EXPECT_FALSE(sees("Rank Rewards"));
    passTime(syncs);
    // A later sync must not bring back the mark of an award already claimed.
    EXPECT_FALSE(navalBattleMod().getRankAwardGetFlag());
    expectOwnsWhatTheServerSays();
}
