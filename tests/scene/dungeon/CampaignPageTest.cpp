/*
 * Drives the campaign page from an order to its outcome: single attacks, sweeps, automatic fights
 * and strikes at a warlord. Each test picks its starting point through the court's Progress and
 * number of soldiers. Results, medals and stories appear one after another as time passes, so
 * passTime and back have to alternate in just this order. Counting request 11302 shows how many
 * fights were really ordered, whatever the page displays.
 */
#include "WalkTest.h"
#include "modules/ministers/minister/MinisterMod.h"
#include "modules/player/role/RoleMod.h"
#include "moveDeviceClock.h"
#include "ui/shown.h"

using CampaignPageTest = WalkTest;

TEST_F(CampaignPageTest, ASweepTellsItsCostFirstAndOpensTheRoadsAward) {
    visit("Campaign");
    look("campaign_buttons");
    press("Sweep");
    press("Cancel");
    // Cancelling must cost nothing. Only the confirmed sweep takes the announced 36,268 soldiers,
    // which leaves 83,732.
    EXPECT_EQ(roleMod().getResource("Soldiers"), 120000);
    press("Sweep");
    EXPECT_TRUE(sees("will cost 36,268 soldiers"));
    press("OK");
    EXPECT_EQ(roleMod().getResource("Soldiers"), 120000 - 36268);
    back();
    passTime(1000);
    look("campaign_medal");
    EXPECT_TRUE(sees("Warden of the Pass Medal Earned"));
    back();
    passTime(3000);
    look("campaign_story");
    back();
    EXPECT_TRUE(sees("Level 2 is held by a warlord."));
    EXPECT_TRUE(sees("Chapter 3, level 2 brings you Tuoba Lie."));
    press("Rewards");
    look("campaign_road");
    press("Chapter 3, level 1", "Claim");
    EXPECT_EQ(roleMod().getResource("Golds"), 3080);
    expectOwnsWhatTheServerSays();
    expectCleanVisits("Campaign", {"Challenge"});
}

TEST_F(CampaignPageTest, ASweepWithTooFewSoldiersTakesThemAll) {
    court().block("TbRoleDungeon").set("Progress", 20201);
    // Far fewer than the sweep needs, so the question has to name the whole stock instead of a
    // price.
    court().block("TbResources").set("Soldiers", 3000);
    visit("Campaign");
    press("Sweep");
    look("campaign_sweep_takes_all");
    EXPECT_TRUE(sees("all of your soldiers: 3,000"));
    press("OK");
    look("campaign_swept");
    EXPECT_TRUE(sees("Defeat") && sees("Pei Heng")) << "who came with the level that was won";
    EXPECT_EQ(timesShown("Silver"), 1) << "that of all fights";
}

TEST_F(CampaignPageTest, TheWarlordFallsToARecoveredMinisterAndEarnsAMedal) {
    court().block("TbRoleDungeon").set("Progress", 30103);
    visit("Campaign");
    press("Challenge");
    press("Qin Shu", "Attack");
    look("campaign_warlord");
    // A strike spends the minister for the day. Recovering him allows a second one, and those two
    // together bring the warlord down.
    press("Qin Shu", "Recover");
    press("OK");
    press("Qin Shu", "Attack");
    look("campaign_warlord_beaten");    // he has fallen, and his page is closed
    EXPECT_TRUE(sees("Victory"));
    back();
    look("campaign_newcomer");
    EXPECT_TRUE(sees("Tuoba Lie A New Minister"));
    EXPECT_TRUE(ministerMod().getMinisterInfo(49));
    back();
    passTime(1000);
    EXPECT_TRUE(sees("Bane of the Khan Medal Earned"));
    back();
    passTime(1000);
    back();
    EXPECT_TRUE(sees("Level 3, battle 1 of 3"));
    EXPECT_FALSE(sees("brings you"));
    press("Rewards");
    press("Claim All");
    back();
    press("Medals");
    look("campaign_medals");
    EXPECT_TRUE(sees("In all: Business +100, Military +200"));
    EXPECT_EQ(roleMod().getResource("Golds"), 3190);
    expectOwnsWhatTheServerSays();
}

TEST_F(CampaignPageTest, WhoHasStruckTheWarlordIsFreshOnTheNextDay) {
    court().block("TbRoleDungeon").set("Progress", 30103);
    constexpr int toTheEvening = 43140;    // a minute before midnight
    // The practice clock starts at noon: 43,140 seconds are 11 hours 59 minutes, which makes it
    // 23:59.
    moveDeviceClock(toTheEvening);
    visit("Campaign");
    press("Challenge");
    for (int day = 1; day <= 2; day++) {
        press("Song Yi", "Attack");
        EXPECT_TRUE(sees("Song Yi Power 979 Recover"));
        // The first of these minutes crosses midnight. Without the new day the second round would
        // find Recover where it looks for Attack. The warlord keeps his wounds overnight: 3000 - 2
        // x 979 = 1042.
        passTime(60000);
    }
    EXPECT_EQ(court().state("Warlord")["HP"], 3000 - 2 * 979);
}

TEST_F(CampaignPageTest, FightsGoOnByThemselvesUntilTheLevelIsWonTheyAreStoppedOrThePageIsLeft) {
    court().block("TbRoleDungeon").set("Progress", 30201);
    court().block("TbResources").set("Soldiers", 390000);
    visit("Campaign");
    press("Auto");
    passTime(1500);
    look("campaign_auto");
    press("Stop");
    // Long enough for further fights to be ordered if Stop had failed; the count has to stay at 2.
    passTime(15000);
    EXPECT_EQ(timesSent(11302), 2);

    press("Auto");
    passTime(15000);
    EXPECT_TRUE(sees("Shield of the North Medal Earned")) << "now that the fights have ended";
    back();
    passTime(3000);
    back();
    EXPECT_TRUE(sees("Level 1, battle 1 of 2"));
    EXPECT_FALSE(sees("Stop"));
    EXPECT_EQ(timesSent(11302), 3);

    press("Auto");
    back();
    passTime(15000);
    // One order went out with the press on Auto, 3 + 1 = 4. Fifteen seconds away from the page
    // must not add another.
    EXPECT_EQ(timesSent(11302), 4);
    expectOwnsWhatTheServerSays();
}

TEST_F(CampaignPageTest, WhileOneBattlefieldRestsTheNextIsAttacked) {
    court().block("TbRoleDungeon").set("Progress", 30201);
    visit("Campaign");
    EXPECT_TRUE(sees("Battlefields ready: 2 of 2"));
    press("Attack");
    press("Attack");
    EXPECT_EQ(timesSent(11302), 2);
    // The second attack goes to the other battlefield while the first one rests, so neither order
    // has to wait.
    EXPECT_EQ(sent(11302)["PosId"], 2);
    look("campaign_battlefields");
    EXPECT_TRUE(sees("Battlefields ready: 0 of 2"));
    passTime(8000);
    EXPECT_TRUE(sees("Battlefields ready: 2 of 2"));
    EXPECT_TRUE(sees("battle 3 of 3"));
    expectOwnsWhatTheServerSays();
}

TEST_F(CampaignPageTest, ALostSweepIsNoReward) {
    // Below the 36,268 soldiers that the whole sweep costs, so it wins some fights and then ends
    // in a defeat.
    court().block("TbResources").set("Soldiers", 20000);
    visit("Campaign");
    press("Sweep");
    press("OK");
    look("campaign_lost_sweep");
    EXPECT_TRUE(sees("The fights before it brought"));
    EXPECT_TRUE(sees("Defeat"));
    EXPECT_FALSE(sees("Rewards"));
    expectOwnsWhatTheServerSays();
}
