/*
 * Plays the ancient ruins in their two forms, on the player's own server and across servers. The
 * fixture's explore() holds the walk that both have in common, from sending a minister to the
 * rankings, and the tests add what differs or what needs a special state. Such a state is written
 * into the court before the visit: a minister already on a square, a robber already found, or an
 * end that is near or past. Time is then moved on where the page has to react by itself.
 */
#include "WalkTest.h"
#include "modules/expeditions/ancientSeal/AncientSealMod.h"
#include "modules/expeditions/crossAncientSeal/CrossAncientSealMod.h"
#include "scene/activity/award/EmperorListDialog.h"
#include "scene/activity/award/awardBox.h"
#include "scene/page/words.h"
#include "topLayer.h"
#include "ui/GameUi.h"

namespace {
class RuinsPageTest : public WalkTest {
protected:
    // Expects the map to be open and ends in the palace. The name only goes into the names of the
    // pictures, so that the two forms of the ruins do not share them.
    void explore(const std::string& name) {
        press("Square 2");
        // The first minister is below level 60 and is refused with a toast; the choice stays open,
        // so the fifth can be pressed right after him.
        press(page::ministerName(1));
        EXPECT_EQ(lastToast(), "Only ministers of level 60 or more may go.");
        press(page::ministerName(5));
        press("Square 3");
        EXPECT_TRUE(sees("Square 3 You are here"));
        look(name + "_map");
        press("Fights");
        EXPECT_TRUE(sees(" fights "));
        back();

        press("My Square");
        press("Search");
        look(name + "_square");
        // The chest just found is still closed, and another search would lose it, so the page has
        // to ask first. Cancel keeps the chest, and it is opened next.
        press("Search");
        EXPECT_TRUE(sees("Leave this chest and search on?"));
        press("Cancel");
        press("Bronze Chest", "Open");
        press("OK");
        // Only the first pair spells out its type; the braces after it take the same one.
        for (const auto& [rival, points] : {std::pair{"Tomb Robber", "40"}, {"Duke Hao", "120"}}) {
            press("Search");
            press(rival, "Fight");
            EXPECT_TRUE(sees(std::string("You take ") + points + " points."));
            press("OK");
        }
        press("Recover");
        press("Search");
        press("Bronze Chest", "Open");
        press("OK");
        press("Search");
        EXPECT_TRUE(sees("Tomb Robber")) << "finds go on changing";
        press("Secure Points");
        // The player starts with 900 secured points. The two fights bring 40 and 120, and the
        // remaining 20 come from the rest of the search.
        EXPECT_TRUE(sees("Strength 662 Carried 0 Secured 1,080"));

        press("Goals");
        press("Search the ruins", "Claim");
        // Five searches count: one for the first chest, two for the fights and two after Recover.
        // The one that was cancelled does not.
        EXPECT_TRUE(sees("5/10"));
        press("Reports");
        look(name + "_reports");
        EXPECT_TRUE(sees("New You have beaten Duke Hao."));
        press("Ranking");
        press("Reports");
        EXPECT_FALSE(sees("Earlier")) << "all were read";
        press("Ranking");
        press("Rank Rewards");
        look(name + "_awards");
        press("Leaderboard");
        EXPECT_TRUE(sees("Empress Liang"));
        expectOwnsWhatTheServerSays();
        backToPalace();
    }
};
}

TEST_F(RuinsPageTest, TheRuinsOfTheServerAreExplored) {
    visit("Ruins");
    explore("ruins");
    expectCleanVisits("Ruins", {"My Square"});
}

TEST_F(RuinsPageTest, TheRuinsAcrossServersAreExplored) {
    visit("Cross-Server");
    press("Ancient Ruins");
    EXPECT_TRUE(pushMod().joined().contains("crossRuins1"));
    back();
    press("Ancient Ruins");
    press("Reports");
    press("Attacks on You");
    EXPECT_TRUE(sees("Duke Hao has attacked your minister"));
    look("cross_ruins_attacks");
    back();
    // explore() begins by pressing squares, so the map has to be in front again.
    press("Map");
    explore("cross_ruins");
}

TEST_F(RuinsPageTest, TheGoalThatASearchAcrossServersReachesIsMarkedAtOnce) {
    // The count is left one search short of the goal, so that a single search must light the mark
    // without another visit.
    court().block("CrossRuinsGoal").set("TotalData", 1);
    // A square and some strength put a minister into the ruins, which spares the test the choosing
    // and sending.
    court().block("CrossRuinsRole").merge({{"SquareNum", 3}, {"MinisterBlood", 900}});
    visit("Cross-Server");
    press("Ancient Ruins");
    press("My Square");
    EXPECT_FALSE(isTabMarked("Goals"));
    press("Search");
    EXPECT_TRUE(isTabMarked("Goals"));
}

TEST_F(RuinsPageTest, AnExhaustedMinisterLosesWhatHeCarriesAndAnotherOneIsSent) {
    // With a strength of 200 against the robber's 400 the fight is lost, and with it the 50 points
    // that were not secured.
    court().block("RuinsRole").merge({{"SquareNum", 3}, {"MinisterBlood", 200}, {"InSidePoint", 50}});
    court().block("RuinsAffair").set("AffairContent", {{"RobotId", 1}, {"RobotBlood", 400}, {"RobotInSidePoint", 40}});
    visit("Ruins");
    press("My Square");
    press("Tomb Robber", "Fight");
    look("ruins_lost");
    EXPECT_TRUE(sees("You lose the 50 points that you carried."));
    press("OK");
    press("Map");
    // The beaten minister is gone from his square, so the map asks for another one.
    EXPECT_TRUE(sees("Choose the square to which you send a minister."));
}

TEST_F(RuinsPageTest, OnceTheSearchIsOverNobodyIsFoughtThere) {
    // The tests begin at noon, so the search has been over for an hour. The minister and the
    // robber are still there, and their buttons can be pressed.
    court().block("RuinsActivityData")["RuinsActivityData"].set("EndTime", "2026-05-01 11:00:00");
    court().block("RuinsRole").merge({{"SquareNum", 3}, {"MinisterBlood", 900}});
    court().block("RuinsAffair").set("AffairContent", {{"RobotId", 1}, {"RobotBlood", 400}, {"RobotInSidePoint", 40}});
    visit("Ruins");
    press("My Square");
    for (const char* button : {"Fight", "Recover"}) {
        press(button);
        EXPECT_EQ(lastToast(), "The search of the ruins is over.") << button;
    }
    press("Secure Points");
    // This button answers with a reason of its own: the end of the search is not what stops it.
    EXPECT_EQ(lastToast(), "Your minister carries no points.");
}

TEST_F(RuinsPageTest, WhatIsCarriedAtTheEndCountsInTheRankings) {
    for (const bool isOfAll : {false, true}) {
        const Value event = isOfAll ? court().block("CrossRuinsData")["Activity"]
                                    : court().block("RuinsActivityData")["RuinsActivityData"];
        // The end lies 60 seconds ahead and 62 pass below, so the search ends while the player is
        // looking.
        event.set("EndTime", Court::timeOf("now+60"));
        court()
            .block(isOfAll ? "CrossRuinsRole" : "RuinsRole")
            .merge({{"SquareNum", 3}, {"MinisterBlood", 900}, {"InSidePoint", 150}});
        visit(isOfAll ? "Cross-Server" : "Ruins");
        if (isOfAll) press("Ancient Ruins");
        EXPECT_TRUE(sees("Carried 150 Secured 900"));
        passTime(62'000);
        look(isOfAll ? "cross_ruins_over" : "ruins_over");
        // What was carried is added without a press of Secure Points: 900 and 150 make 1,050, and
        // the ranking has to show the same sum.
        EXPECT_TRUE(sees("Carried 0 Secured 1,050"));
        press("Ranking");
        EXPECT_TRUE(sees("My rank 2 Score 1,050"));
    }
}

TEST_F(RuinsPageTest, ASearchTakesTimeThoughNoPointsAreSecured) {
    for (const bool isOfAll : {false, true}) {
        visit(isOfAll ? "Cross-Server" : "Ruins");
        if (isOfAll) press("Ancient Ruins");
        press("Square 2");
        press(page::ministerName(5));
        press("My Square");
        EXPECT_TRUE(sees("Ends in 3d 09:59"));
        // A search costs two hours of the minister's time, from 3d 09:59 to 3d 07:59.
        press("Search");
        passTime(1000);    // the new times come with a sync of their own
        EXPECT_TRUE(sees("Ends in 3d 07:59"));
    }
}

TEST_F(RuinsPageTest, TheMapShrinksNoMoreIfTheSearchEndsBefore) {
    const Value event = court().block("RuinsActivityData")["RuinsActivityData"];
    // The next shrinking falls between 17:00 and 19:00, so it is announced only for the later of
    // the two ends.
    for (const auto& [end, shrinks] : {std::pair{"2026-05-01 19:00:00", true}, {"2026-05-01 17:00:00", false}}) {
        event.set("EndTime", end);
        visit("Ruins");
        EXPECT_EQ(bool(sees("Shrinks in")), shrinks) << end;
    }
}

TEST_F(RuinsPageTest, TheExchangeIsOfferedInOneBox) {
    visit("Ruins");
    // The same reply comes twice, as it may when two requests are answered close together; only
    // one box may open and only one exchange be sent.
    for (int reply = 0; reply < 2; reply++)
        ancientSealMod().init2(Value::parse(R"({"RuinsRoleInfo": {"TipsInfo": {"InSidePoint": 40}}})"));
    passTime(300);
    EXPECT_TRUE(sees("carries 40 points"));
    press("OK");
    EXPECT_TRUE(timesSent(15417) == 1 && !sees("carries 40 points"));
}

TEST_F(RuinsPageTest, ThePlayerSignsUpAndIsLedBackWhenPlayBegins) {
    court().block("CrossRuinsData").set("SignScore", 0);
    court().block("CrossRuinsData")["Activity"].set("StartTime", "2026-05-01 12:00:30");
    visit("Cross-Server");
    press("Ancient Ruins");
    look("cross_ruins_sign_up");
    press("Sign Up");
    EXPECT_TRUE(sees("You have signed up"));
    EXPECT_FALSE(crossAncientSealMod().getEntranceRedStatus());
    press("OK");
    // One second more than the start is away, after which the page has to open without a press.
    passTime(31000);
    EXPECT_TRUE(sees("Ancient Ruins Running"));
}

TEST_F(RuinsPageTest, RankRewardsAreClaimedAfterTheEnd) {
    court().block("RuinsActivityData")["RuinsActivityData"].set("EndTime", "2026-05-01 11:00:00");
    court().block("CrossRuinsData")["Activity"].set("EndTime", "2026-05-01 11:00:00");
    for (const bool isCross : {false, true}) {
        visit(isCross ? "Cross-Server" : "Ruins");
        if (isCross) press("Ancient Ruins");
        press("Square 1");
        EXPECT_EQ(lastToast(), "The search of the ruins is over.");
        press("Ranking");
        press("Rank Rewards");
        press("Claim");
        // The two forms send different requests for the same claim.
        EXPECT_EQ(timesSent(isCross ? 16054 : 15416), 1);
        backToPalace();
    }
    // A status of 2 means claimed, and both modules must have taken it over from the reply.
    EXPECT_EQ(ancientSealMod().getRankRewardInfo(1)["AchieveStatus"], 2);
    EXPECT_EQ(crossAncientSealMod().getRankRewardInfo(1)["AchieveStatus"], 2);
    expectOwnsWhatTheServerSays();
}

TEST_F(RuinsPageTest, TheRuinsCloseWithTheirAwards) {
    // With this field gone, the closing time has to come from the date set on the next line,
    // thirty seconds after the test begins.
    court().block("RuinsActivityData")["RuinsActivityData"].remove("AwardEndTime");
    court().written(15400)["RuinsActivityInfo"]["RuinsDate"].set("RuinsDateAwardEnd", "2026-05-01 12:00:30");
    visit("Ruins");
    EXPECT_TRUE(sees("Ruins"));
    passTime(31000);
    EXPECT_FALSE(sees("Ruins"));
}

TEST_F(RuinsPageTest, TheEmperorListShowsTheRankingOfTheRuins) {
    visit("Ruins");
    press("Ranking");
    press("Rank Rewards");
    back();
    // The test puts the dialog into a box itself instead of reaching it by a button, so sealKind
    // alone decides which ranking is loaded.
    gameUi().createPopupBoxBg(awardBoxFrame("Rewards"))->content()->add<EmperorListDialog>(EmperorList{.sealKind = 2});
    passTime(300);
    press("Leaderboard");
    EXPECT_TRUE(sees("Azure Dragon"));
}
