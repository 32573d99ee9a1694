/*
 * Plays the page of the allied countries against the test court: gifts and the shop, the work of
 * an official, the campaign for a country, and the teams of the missions. A test first writes the
 * state it needs into the court's blocks, then visits the page, presses what a player would press
 * and compares the words shown with the requests sent. Where a visit follows a change in the
 * court, it is that visit which brings the change to the page. Several tests end by comparing what
 * the player owns with what the court has.
 */
#include "WalkTest.h"
#include "enum/ALLIES_STATUS.h"
#include "markedButtons.h"
#include "modules/social/allies/AlliesCopyMod.h"
#include "modules/social/allies/AlliesMod.h"

using AlliesPageTest = WalkTest;

// The contribution is followed through the whole visit: 160 after the silver, 190 after two
// Foundation Stones, and 90 once the Book of Rites has been bought for 100.
TEST_F(AlliesPageTest, ACitizenBuildsBuysAndChangesCountry) {
    // The mark is set before the visit, because the visit itself has to clear it.
    court().block("CrossAlliesData").set("CampaignUnRead", true);
    visit("Allied Countries");
    EXPECT_FALSE(alliesMod().checkAlliesRedPointStatus());
    press("Silver", "Donate");
    EXPECT_TRUE(same(sent(18723),
        R"({"AlliesId": 7, "CountryId": 2, "BuildType": "3", "BuildTime": 1, "IsAllowLowYieldBuild": 0})"));
    EXPECT_TRUE(sees("Contribution 160 Gifts of one resource today 1/3"));
    look("allies_build");
    press("Foundation Stone", "Donate");
    press("+");
    press("OK");
    EXPECT_EQ(sent(18723)["BuildTime"], 2);
    EXPECT_TRUE(sees("Contribution 190"));
    // Silver was given first and is the resource of the day, so grain is refused with a toast and
    // the contribution stays as it is.
    press("Grain", "Donate");
    EXPECT_EQ(lastToast(), "You have chosen another resource for today.");
    press("Shop");
    press("Book of Rites", "Buy");
    press("OK");
    EXPECT_TRUE(sees("Contribution 90"));

    press("Countries");
    EXPECT_TRUE(sees("The campaign ended on 03/02/2026."));
    press("Chu", "Leave");
    press("OK");
    visit("Allied Countries");
    look("allies_countries");
    press("Qin", "Join");
    // The channels are named after the alliance and the country. Changing from Chu, country 2, to
    // Qin, country 1, has to leave 7_2 as well as join 7_1, or news of the old country would go on
    // arriving.
    EXPECT_TRUE(pushMod().joined().contains("7_1") && !pushMod().joined().contains("7_2"));
    press("Build");
    EXPECT_TRUE(sees("Qin"));
    expectOwnsWhatTheServerSays();
    expectCleanVisits("Allied Countries");
}

// The order matters here: the player needs his office for everything up to Retire, and only as a
// plain citizen does he leave for Qin.
TEST_F(AlliesPageTest, AnOfficialNamesTheCountryAndDecidesAboutItsPeople) {
    visit("Allied Countries");
    press("Court");
    press("Rename");
    EXPECT_TRUE(sees("The first new name is free."));
    // The field already holds the present name and typing adds to its end, so "Chu" becomes "Chu
    // of the South". The invitation below is extended in the same way.
    type(" of the South");
    press("OK");
    EXPECT_TRUE(
        same(sent(18725), R"({"AlliesId": 7, "CountryId": 2, "CountryName": "Chu of the South", "IsFree": 1})"));
    press("Invitation", "Edit");
    type(" Hurry!");
    press("OK");
    EXPECT_TRUE(sees("Chu of the South") && sees("brave allies. Hurry!"));
    look("allies_court");
    press("Applications");
    press("Han Xiu", "Accept");
    look("allies_applications");
    // Han Xiu has been accepted by now, so this refuses only those who are left.
    press("Refuse All");
    expectCleanVisits("Allied Countries", {"Court", "Applications"});
    visit("Allied Countries");
    press("Court");

    press("Han Xiu", "Manage");
    look("allies_manage");
    press("Appoint as Elite", "Choose");
    EXPECT_TRUE(sees("Han Xiu Elite"));
    press("Meilin", "Manage");
    // The seat is taken, so one choice changes two people: Meilin rises to Elite and Hua Rong
    // falls back to Citizen.
    press("Appoint in place of Hua Rong, Elite", "Choose");
    EXPECT_TRUE(sees("Meilin Elite") && sees("Hua Rong Citizen"));
    press("Meilin", "Manage");
    press("Relieve", "Choose");
    EXPECT_TRUE(sees("Meilin Citizen"));
    press("Old Pine", "Manage");
    press("Expel", "Choose");
    press("OK");
    EXPECT_FALSE(sees("Old Pine"));
    press("Retire");
    press("OK");
    EXPECT_TRUE(sees("Practice Citizen"));
    // With the office go all the controls that belong to it; a single one of these three words on
    // the page fails the test.
    EXPECT_FALSE(sees("Manage") || sees("Rename") || sees("Applications"));
    press("Countries");
    press("Chu of the South", "Leave");
    press("OK");
    visit("Allied Countries");
    press("Qin", "Join");
    // The list of countries still has to show the new name after the player has left, while the
    // page of Qin below must not.
    EXPECT_TRUE(sees("Chu of the South"));
    press("Build");
    EXPECT_TRUE(sees("Qin")) << "each country has a name of its own";
    EXPECT_FALSE(sees("Chu of the South"));
    expectOwnsWhatTheServerSays();
}

TEST_F(AlliesPageTest, ThePlayerCampaignsForAChosenCountry) {
    // Setting a field here changes the court's own data, so this one value carries the test
    // through every stage of the campaign. The page learns of a new stage at the next visit.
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
    EXPECT_TRUE(sees("1,550 votes"));
    press("Qin", "Ranking");
    EXPECT_TRUE(sees("Kaito"));
    back();
    press("Qin", "Choose");
    press("OK");
    press("Give a Speech");
    // One speech is worth 60 votes, which takes Qin from 1,550 to 1,610. It is one of four free
    // ones, so three are left.
    EXPECT_TRUE(same(sent(18704), R"({"CountryId": 1, "Free": 1, "Num": 1})"));
    EXPECT_TRUE(sees("Free speeches 3"));
    EXPECT_TRUE(sees("1,610 votes"));
    press("Give Several");
    press("+");
    press("OK");
    // The plus raises the number to 2, and both speeches are still free; of the three that were
    // left, one remains.
    EXPECT_TRUE(same(sent(18704), R"({"CountryId": 1, "Free": 1, "Num": 2})"));
    EXPECT_TRUE(sees("Your campaign has brought you:") && sees("10,000"));
    press("OK");
    EXPECT_TRUE(sees("Free speeches 1"));
    look("allies_campaign");
    // The mark stays as long as a free speech is left, though the player has just been on the
    // page.
    EXPECT_TRUE(alliesMod().checkAlliesRedPointStatus());
    backToPalace();
    allies.set("AlliesStatus", ALLIES_STATUS::CAMPAIGN_ENDING);
    visit("Allied Countries");
    EXPECT_FALSE(alliesMod().checkAlliesRedPointStatus()) << "the speech that was left has lapsed";
    backToPalace();
    allies.set("AlliesStatus", ALLIES_STATUS::CAMPAIGN_DOING);
    visit("Allied Countries");
    press("Give a Speech");
    press("Give a Speech");
    // The first press has used up the last free speech, so the second has to ask before it spends
    // gold. Only after OK does a request go out, now with Free at 0.
    EXPECT_TRUE(sees("Pay 20 Gold for each further one?"));
    press("OK");
    EXPECT_TRUE(same(sent(18704), R"({"CountryId": 1, "Free": 0, "Num": 1})"));
    expectOwnsWhatTheServerSays();
}

TEST_F(AlliesPageTest, TheCountriesStandAsSoonAsTheCampaignIsOver) {
    // The campaign lasts two days, so this start puts its end at 12:00:30 on the first of May,
    // thirty seconds after the test begins.
    const Value campaign = {
        {"CampaignStartTime", "2026-04-29 12:00:30"}, {"AlliesStatus", ALLIES_STATUS::CAMPAIGN_DOING}};
    court().block("Allies")["Allies"].merge(campaign);
    // Both blocks carry the start and the status, and they have to agree.
    court().block("CrossAlliesData").merge(campaign);
    // Without a country of his own the player is offered Join once the campaign is over.
    court().block("CrossAlliesData").remove("CountryId");
    visit("Allied Countries");
    press("Qin", "Choose");
    press("OK");
    press("Give a Speech");
    press("Qin", "Ranking");
    // The single speech given above has brought 60 votes and the third rank.
    EXPECT_TRUE(sees("Practice 3 60"));
    back();
    passTime(30000);
    EXPECT_FALSE(sees("Give a Speech"));
    press("Lord Bao", "Join");
    press("Court");
    EXPECT_TRUE(sees("Wei Level 1") && sees("Lord Bao King"));
}

TEST_F(AlliesPageTest, AnOwnTeamAndOneThatIsJoinedFillUpAndEarnTheirAwards) {
    visit("Allied Countries");
    press("Missions");
    press("Village", "Find Team");
    press("Create Team");
    type("Cranes");
    press("OK");
    press("30 points");
    // The list of applicants is opened anew for each of the four, who fill the team together with
    // the player.
    for (const char* applicant : {"Red Phoenix", "Lady Ning", "Ferryman", "Prince Joon"}) {
        press("Applicants");
        press(applicant, "Accept");
    }
    look("allies_full_team");
    press("Reward: Good", "Claim");
    press("OK");
    expectOwnsWhatTheServerSays();

    // Moving the beginning of the day back makes the court start a new one, in which the player
    // may look for a team again.
    court().state("Day").set("Begun", "2026-04-30 00:00:00");
    visit("Allied Countries");
    press("Missions");
    press("Village", "Find Team");
    press("Night Watch", "View");
    press("Apply");
    press("20 points");
    // Night Watch takes the applicant in after a moment, so the time has to pass before the next
    // visit.
    passTime(2500);
    visit("Allied Countries");
    press("Missions");
    EXPECT_EQ(markedButtons(), "My Team ");
    press("Village", "My Team");
    press("Reward: Good", "Claim");
    expectOwnsWhatTheServerSays();
}

// One player goes through every way into a team, and each way has to be closed before the next is
// open: he disbands his own team, leaves Night Watch, withdraws from Reed Cutters and at last
// joins team 101 by its number.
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
    press("Red Phoenix", "Accept");
    press("Settings");
    press("Name of your team", "Change");
    type(" II");
    press("OK");
    press("Password", "Change");
    type("reed");
    press("OK");
    press("Free seats", "Change");
    look("allies_team_settings");
    // Every change sends all the settings, so this last request, made for the free seats, must
    // still carry the new name and the password.
    EXPECT_TRUE(same(sent(18762), R"({"AlliesId": 7, "CountryId": 2, "CopyDailyTeamId": "own", "TeamName": "Cranes II",
        "TeamMsg": "", "PassWord": "reed", "IsAutoEnter": 1})"));
    back();
    // The player's own seat gives 30 of the 50 points; the other 20 come with Red Phoenix.
    EXPECT_TRUE(sees("Team Cranes II Number 103 Score 50"));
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
    press("Reed Cutters", "View");
    press("Apply");
    press("10 points");
    back();
    // Reed Cutters have not answered, so the button of the village now tells of the waiting
    // application.
    press("Village You have applied to Reed Cutters.", "Find Team");
    EXPECT_TRUE(sees("Applied"));
    press("Night Watch", "View");
    press("Apply");
    look("allies_applied");
    // The 10 points are bound to the application at Reed Cutters and show as such when he looks at
    // the seats of another team.
    EXPECT_TRUE(sees("10 points, applied"));
    back();
    back();
    look("allies_application");
    press("Reed Cutters", "Withdraw");
    EXPECT_FALSE(sees("Reed Cutters"));

    press("Village", "Find Team");
    press("Search");
    type("7");
    press("OK");
    EXPECT_EQ(lastToast(), "No team has this number.");
    press("Search");
    type("101");
    press("OK");
    // The list of scores is opened by tapping a place on the screen, not a word, so this line
    // depends on the layout.
    tapAt(44, 32);
    look("allies_scores");
    EXPECT_TRUE(sees("Good from 120 points") && sees("Power from 500: 20 points"));
    back();
    press("Join");
    press("30 points");
    press("Reward: Fair", "Claim");
    EXPECT_TRUE(
        same(sent(18771), R"({"AlliesId": 7, "CountryId": 2, "CopyLv": 1, "CopyDailyTeamId": "t1", "AffairId": 1})"));
    press("OK");
    back();
    // Once the reward has been claimed there is no team to go back to, until the new day below.
    EXPECT_FALSE(sees("My Team"));

    court().state("Day").set("Begun", "2026-04-30 00:00:00");
    visit("Allied Countries");
    press("Missions");
    press("Village", "Find Team");
    EXPECT_TRUE(sees("Well Diggers")) << "they look for somebody each day";
    expectOwnsWhatTheServerSays();
}
