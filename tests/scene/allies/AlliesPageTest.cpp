#include "WalkTest.h"
#include "enum/ALLIES_STATUS.h"
#include "modules/social/allies/AlliesCopyMod.h"
#include "modules/social/allies/AlliesMod.h"

using AlliesPageTest = WalkTest;

TEST_F(AlliesPageTest, ACitizenBuildsBuysAndChangesCountry) {
    court().block("CrossAlliesData").set("CampaignUnRead", true);
    visit("Allied Countries");
    EXPECT_FALSE(alliesMod().checkAlliesRedPointStatus());
    press("Silver", "Donate");
    EXPECT_TRUE(same(sent(18723),
        R"({"AlliesId": 7, "CountryId": 2, "BuildType": "3", "BuildTime": 1, "IsAllowLowYieldBuild": 0})"));
    EXPECT_TRUE(sees("Contribution 160"));
    look("allies_build");
    press("Grain", "Donate");
    EXPECT_EQ(lastToast(), "You have chosen another resource for today.");
    press("Shop");
    press("Book of Rites", "Buy");
    press("OK");
    EXPECT_TRUE(sees("Contribution 60"));

    press("Countries");
    press("Chu", "Leave");
    press("OK");
    visit("Allied Countries");
    look("allies_countries");
    press("Qin", "Join");
    EXPECT_TRUE(pushMod().joined().contains("7_1") && !pushMod().joined().contains("7_2"));
    press("Build");
    EXPECT_TRUE(sees("Qin"));
    expectOwnsWhatTheServerSays();
    expectCleanVisits("Allied Countries");
}

TEST_F(AlliesPageTest, ThePlayerCampaignsForAChosenCountry) {
    const Value allies = court().block("Allies")["Allies"];
    allies.set("AlliesStatus", ALLIES_STATUS::RECRUIT_ENDING);
    court().block("CrossAlliesData").set("CampaignStartTime", "2026-05-03 12:00:00");
    visit("Allied Countries");
    EXPECT_TRUE(sees("Campaign in"));
    backToPalace();
    allies.set("AlliesStatus", ALLIES_STATUS::CAMPAIGN_DOING);
    visit("Allied Countries");
    press("Give a Speech");
    EXPECT_EQ(lastToast(), "Choose a country first.");
    press("Qin", "Choose");
    press("OK");
    press("Give a Speech");
    EXPECT_TRUE(same(sent(18704), R"({"CountryId": 1, "Free": 1, "Num": 1})"));
    EXPECT_TRUE(sees("Free speeches 1"));
    look("allies_campaign");
    EXPECT_TRUE(alliesMod().checkAlliesRedPointStatus());
    backToPalace();
    allies.set("AlliesStatus", ALLIES_STATUS::CAMPAIGN_ENDING);
    visit("Allied Countries");
    EXPECT_FALSE(alliesMod().checkAlliesRedPointStatus()) << "the speech that was left has lapsed";
    expectOwnsWhatTheServerSays();
}

TEST_F(AlliesPageTest, TeamsAreFoundedAppliedToAndFilled) {
    visit("Allied Countries");
    press("Missions");
    EXPECT_TRUE(sees("County Unlocks at country level 2."));
    look("allies_missions");
    press("Village", "Find Team");
    look("allies_teams");
    press("Create Team");
    type("Cranes");
    press("OK");
    look("allies_seat");
    press("30 points");
    press("Applicants");
    press("Han Xiu", "Accept");
    EXPECT_TRUE(sees("Team Cranes Score 50"));
    look("allies_own_team");
    press("Disband");
    press("OK");

    press("Village", "Find Team");
    press("Night Watch", "View");
    press("Apply");
    press("20 points");
    EXPECT_TRUE(sees("Withdraw"));
    passTime(2500);
    EXPECT_EQ(alliesCopyMod().getCopyLvTeamInfo(1)["CopyDailyTeamId"], "t2");
    press("Leave");

    press("Village", "Find Team");
    press("Well Diggers", "View");
    press("Join");
    press("30 points");
    press("Reward: Fair", "Claim");
    EXPECT_TRUE(
        same(sent(18771), R"({"AlliesId": 7, "CountryId": 2, "CopyLv": 1, "CopyDailyTeamId": "t1", "AffairId": 1})"));
    press("OK");
    back();
    EXPECT_FALSE(sees("My Team"));
    expectOwnsWhatTheServerSays();
}
