#include "WalkTest.h"
#include "modules/player/role/RoleMod.h"

using CampaignPageTest = WalkTest;

TEST_F(CampaignPageTest, ASweepTellsItsCostFirstAndOpensTheRoadsAward) {
    visit("Campaign");
    look("campaign_buttons");
    press("Sweep");
    press("Cancel");
    EXPECT_EQ(roleMod().getResource("Soldiers"), 120000);
    press("Sweep");
    EXPECT_TRUE(sees("will cost 36,268 soldiers"));
    press("OK");
    EXPECT_EQ(roleMod().getResource("Soldiers"), 120000 - 36268);
    back();
    EXPECT_TRUE(sees("Level 2 is held by a warlord."));
    press("Rewards");
    look("campaign_road");
    press("Chapter 3, level 1", "Claim");
    EXPECT_EQ(roleMod().getResource("Golds"), 3080);
    expectOwnsWhatTheServerSays();
    expectCleanVisits("Campaign", {"Challenge"});
}

TEST_F(CampaignPageTest, TheWarlordFallsToARecoveredMinisterAndEarnsAMedal) {
    court().block("TbRoleDungeon").set("Progress", 30103);
    visit("Campaign");
    press("Challenge");
    press("Qin Shu", "Attack");
    look("campaign_warlord");
    press("Qin Shu", "Recover");
    press("OK");
    press("Qin Shu", "Attack");
    EXPECT_TRUE(sees("The warlord is beaten"));
    back();
    EXPECT_TRUE(sees("Level 3, battle 1 of 3"));
    press("Rewards");
    press("Claim All");
    back();
    press("Medals");
    look("campaign_medals");
    EXPECT_TRUE(sees("In all: Business +100, Military +200"));
    EXPECT_EQ(roleMod().getResource("Golds"), 3090);
    expectOwnsWhatTheServerSays();
}
