/*
 * Walks through the team climb: searching its floors, fighting and marking targets, running a
 * team, and claiming what the pass, the ranking and the season pay. Tests change the records of
 * the practised court to reach a state, press their way through the pages, and compare texts,
 * requests and the data of crossChessMod() with what the court knows. Changes made before open()
 * are loaded with the visit; later ones serve to show how the client copes with news it has not
 * had. A score or rank checked late in a walk is the sum of the steps before it.
 */
#include "WalkTest.h"
#include "enum/CROSS_ACTIVITY_BTN.h"
#include "enum/ITEMTYPE.h"
#include "markedButtons.h"
#include "modules/expeditions/crossChess/CrossChessMod.h"
#include "modules/player/item/ItemMod.h"
#include "scene/placeMap/Invitation.h"
#include "tools/time.h"

namespace {
class CrossChessPageTest : public WalkTest {
protected:
    void open() {
        visit("Cross-Server");
        press("Team Climb");
    }

    // Fits any button that is followed by a box with an OK, whether that box asks a question or
    // tells a result.
    void confirm(const std::string& button) {
        press(button);
        press("OK");
    }

    // Has to be called from a page that has the Ranking button, and returns there. The rows are
    // compared as one running text, so their order and ranks are checked along with the scores.
    void expectTeams(const std::string& told) {
        press("Ranking");
        press("Teams");
        EXPECT_TRUE(sees(told));
        look("climb_team_ranking");
        back();
    }
};
}

TEST_F(CrossChessPageTest, ThePlayerSearchesFightsAndGoesUp) {
    open();
    look("climb_gate");
    press("Climb");
    press("Search");
    EXPECT_TRUE(sees("Gate Guard Health 500/500") && sees("Power 19/30 Next in 00:19:"));
    look("climb_floor");
    press("Attack");
    EXPECT_TRUE(sees("The stairs are open."));
    press("OK");
    press("Go Up");
    EXPECT_TRUE(sees("Floor 2") && sees("(0/5)"));
    press("Search");
    confirm("Open");
    press("Search");
    press("Question");
    confirm("Attack");
    EXPECT_TRUE(sees("Captain of the Stairs Health 900/1,500"));
    press("Search");
    confirm("Attack");
    confirm("Attack");
    EXPECT_TRUE(same(sent(16559), R"({"ActivityId":"climb1","BattleType":1,"AffairId":"affair4","ChessFloor":2})"));
    press("Defeat targets", "Claim");
    press("More Power");
    confirm("Buy");
    press("Use");
    EXPECT_TRUE(sees("Power 33/30"));
    look("climb_power");
    back();
    press("Chests");
    confirm("Open");
    EXPECT_FALSE(sees("Bronze Chest"));
    press("Floor");
    EXPECT_TRUE(sees("Your health 800/1,000") && sees("Fights left with more points: 2"));
    look("climb_condition");
    // The next search has to find a box and not a target, as the last richer box is to be used up,
    // so the kind of find is set on the court beforehand.
    court().state("ChessAffairs").merge({{1, {{"AffairType", 2}}}});
    press("Search");
    confirm("Open");
    EXPECT_FALSE(sees("Boxes left with more inside"));
    expectOwnsWhatTheServerSays();
    back();
    press("Records");
    press("Your Fights");
    EXPECT_TRUE(sees("fought Captain of the Stairs") && sees("fought Gate Guard") && sees("fought Regent Mio"));
}

TEST_F(CrossChessPageTest, PowerThatIsNotToldIsFull) {
    // The power is taken out of the record altogether, which is not the same as 0: it has to be
    // shown as the full 30.
    court().block("CrossChessRole").set("Power", {});
    open();
    EXPECT_TRUE(sees("Power 30/30"));
}

TEST_F(CrossChessPageTest, TheTenSearchSendsItsOptionsOnlyWhenTheyHaveChanged) {
    open();
    press("Climb");
    press("Search Ten");
    look("climb_ten");
    confirm("Start");
    confirm("Start");
    // Two starts send the search twice but the options once, since nothing was changed between
    // them.
    EXPECT_TRUE(timesSent(16582) == 1 && timesSent(16583) == 2 && sees("Power 0/30"));
    // Long enough for a sync to come, which must leave the used up power at 0.
    passTime(95'000);
    EXPECT_EQ(crossChessMod().getTbCrossChessActivity()["Power"], 0) << "a sync would call him back for nothing";
    expectOwnsWhatTheServerSays();
}

TEST_F(CrossChessPageTest, TheTenSearchFightsMarksAndPassesByAsItWasTold) {
    // He joins a team first, because one of the targets is to be marked for it.
    open();
    press("Team");
    press("Golden Cranes", "Join");
    press("Overview");
    press("Climb");
    press("Search Ten");
    press("Strong targets", "Change");
    // Each press moves an option on to its next choice, so the number of presses decides what the
    // search does with the strongest targets. Here they end up marked and not attacked, as the end
    // of the test shows.
    for (int change = 0; change < 2; change++) press("Strongest targets", "Change");
    const std::int64_t gold = itemMod().getItemNum(ITEMTYPE::GAME_GOLD, 0);
    // Measures from the present moment, so time that passes in the walk counts as well. The
    // division by 3600 below drops such odd seconds and keeps whole hours.
    const auto secondsLeft = [] { return dateToSec(court().block("CrossChessActivity")["EndTime"]) - Court::now(); };
    const std::int64_t before = secondsLeft();
    press("Start");
    look("climb_ten_done");
    press("OK");
    EXPECT_EQ(itemMod().getItemNum(ITEMTYPE::GAME_GOLD, 0), gold + 3 * 10) << "from three boxes";
    const Value own = crossChessMod().getChessRoleInfoData();
    // He starts with 40, and three targets bring 10 for the blow and 20 for the victory each: 40 +
    // 3 * 30 = 130.
    EXPECT_EQ(own["TotalScore"], 40 + 3 * (10 + 20)) << "each blow and each victory, as by hand";
    const std::int64_t hours = court().state("Standings")["teamClimb"]["Hours"].integer();
    EXPECT_EQ((before - secondsLeft()) / 3600, 3 * hours) << "which also takes its time";
    EXPECT_EQ(own["KillNpcData"]["1"], 3);
    EXPECT_EQ(own["MarkAffairId"], "affair7");
    expectOwnsWhatTheServerSays();
    back();
    press("Marks");
    // Full health proves that the captain was marked without a blow.
    EXPECT_TRUE(sees("Captain of the Stairs Health 1,500/1,500"));
}

TEST_F(CrossChessPageTest, ATeamSharesItsMarks) {
    enter();
    // Invitations are found by name, and that of a hub activity is "hub" followed by the number of
    // its button.
    const std::string name = "hub" + std::to_string(CROSS_ACTIVITY_BTN::CROSS_CHESS);
    std::ranges::find(allInvitations(), name, &Invitation::name)->setShown(false);
    passTime(11'000);
    EXPECT_TRUE(sees("Join a team of three"));
    press("Go");
    press("Team");
    look("climb_teams");
    press("Find a Team");
    type("2048");
    press("OK");
    press("Golden Cranes", "Join");
    EXPECT_TRUE(sees("Members 3/3") && sees("Captain") && sees("Team number 2048"));
    look("climb_team");
    press("Overview");
    confirm("Claim");
    press("Records");
    look("climb_news");
    press("Your Fights");
    EXPECT_TRUE(sees("fought Regent Mio") && sees("+10"));
    press("Team Fights");
    look("climb_fights");
    EXPECT_TRUE(sees("Queen Sella fought Captain of the Stairs"));
    back();
    press("Climb");
    press("Search");
    EXPECT_TRUE(sees("Marked, it also brings you 5,000 Silver. Your team gets 2,000 Silver."));
    look("climb_found");
    press("Mark");
    press("Marks");
    EXPECT_TRUE(sees("Gate Guard"));
    look("climb_marks");
    press("Captain of the Stairs", "Attack");
    press("OK");
    EXPECT_EQ(sent(16556)["BattleType"], 2);
    EXPECT_FALSE(sees("Captain of the Stairs"));
    // The mark of the team is gone, but the Gate Guard that he marked himself still waits, so
    // there is something left to help with.
    EXPECT_TRUE(crossChessMod().checkCanHelpTeam()) << "his own mark is left";
    press("Attack");
    press("OK");
    // After the last mark is dealt with, a sync must not bring back the call to help.
    passTime(95'000);
    EXPECT_FALSE(crossChessMod().checkCanHelpTeam() || crossChessMod().getTbCrossChessActivity()["IsBattle"] == 1);
    back();

    // He had 40 before this walk, so the rest was earned here. The team had 640 and gains the same
    // amount: if he earned 60, its row would read 700.
    const std::int64_t earned = crossChessMod().getChessRoleInfoData()["TotalScore"].integer() - 40;
    const std::string ofTeam = "Golden Cranes 1 " + std::to_string(640 + earned);
    expectTeams("My rank 1 Score " + std::to_string(640 + earned) + " " + ofTeam + " Night Watch 2 210");
    press("Team");
    confirm("Leave");
    EXPECT_TRUE(sees("Golden Cranes (2/3)"));
    // Who leaves falls to a score of 0, while the team keeps what he earned for it; hence the same
    // row as before.
    expectTeams("My rank Not ranked Score 0 " + ofTeam);
    expectOwnsWhatTheServerSays();
}

TEST_F(CrossChessPageTest, TheTeamsMarksCallOnlyWhileTheyCanBeAttacked) {
    const Value mark{{"AffairId", "arrans"}, {"AffairType", 1}, {"NpcId", 2}, {"NpcBlood", 400}};
    court().block("CrossChessClimb").set("Marks", Value::list({mark}));
    court().block("CrossChessRole").set("ShowTips", 0);    // a chest calls at any hour
    open();
    for (const bool isOpen : {true, false}) {
        // Ends the event in the client's own data in the second round only. The mark is still
        // there then, but it must no longer light the button or the tab.
        if (!isOpen) crossChessMod().getTbCrossChessActivity().set("EndTime", Court::timeOf("now-1"));
        passTime(1000);
        EXPECT_EQ(markedButtons().find("Climb") != std::string::npos, isOpen);
        press("Climb");
        EXPECT_EQ(isTabMarked("Marks"), isOpen);
        back();
    }
}

TEST_F(CrossChessPageTest, AMarkThatSomebodyElseHasKilledLeavesTheList) {
    open();
    press("Team");
    press("Golden Cranes", "Join");
    press("Overview");
    press("Climb");
    press("Marks");
    // The client has already loaded the mark and goes on showing it. Only the answer to the attack
    // tells it that the target is gone, and it then has to drop the entry.
    court().block("CrossChessClimb").set("Marks", Value::table());
    press("Captain of the Stairs", "Attack");
    EXPECT_EQ(lastToast(), "Somebody else has already defeated this target.");
    EXPECT_FALSE(sees("Captain of the Stairs"));
}

TEST_F(CrossChessPageTest, ACaptainManagesHisTeam) {
    open();
    press("Team");
    press("Found a Team");
    type("Tigers");
    press("OK");
    press("Applicants");
    press("Prince Tao", "Accept");
    back();
    EXPECT_TRUE(sees("Team Tigers") && sees("Members 2/3"));
    press("A free seat", "Invite");
    press("Lady Min", "Invite");
    EXPECT_TRUE(sent(16508)["InviteRid"] == 2325 && sees("Invited"));
    back();
    press("Settings");
    press("Least power", "Change");
    type("500");
    press("OK");
    press("Admission", "Change");
    look("climb_settings");
    // Each change sends all the settings, so the least power of 500 set before must be sent again
    // with the new admission.
    EXPECT_TRUE(same(sent(16513), R"({"ActivityId": "climb1", "MinCom": 500, "TeamMsg": "", "IsAutoJoin": 1})"));
    EXPECT_TRUE(sees("Whoever applies is a member at once."));
    back();
    look("climb_captain");
    confirm("Remove");
    EXPECT_EQ(sent(16517)["QuitRid"], 2326);
    press("Overview");
    press("Climb");
    press("Search");
    confirm("Attack");
    back();
    // The new team has 30 from one victory, 10 for the blow and 20 for the win, which puts it
    // third.
    expectTeams("Golden Cranes 1 640 Night Watch 2 210 Tigers 3 30");
    press("Team");
    confirm("Disband");
    EXPECT_TRUE(sees("Found a Team"));
}

TEST_F(CrossChessPageTest, ThePassIsBoughtAndClaimedAndTheRanksAreShown) {
    open();
    press("Pass");
    press("Special US$4.99");
    press("Pay Nothing");
    passTime(5000);
    EXPECT_EQ(crossChessMod().getChessRoleInfoData()["IsUnlockSpecialAward"], 27);
    confirm("Claim All");
    press("Ranking");
    EXPECT_TRUE(sees("King Arran 1 420"));
    look("climb_ranking");
    press("Teams");
    EXPECT_TRUE(sees("Night Watch"));
    back();
    press("Rank Rewards");
    look("climb_rank_awards");
    expectOwnsWhatTheServerSays();
}

TEST_F(CrossChessPageTest, ARequestIsWithdrawnAndAnInvitationAccepted) {
    open();
    press("Team");
    // This team takes a request that waits for an answer and can be withdrawn, whereas an accepted
    // invitation makes him a member at once.
    press("Silver Herons", "Join");
    press("Silver Herons", "Withdraw");
    EXPECT_TRUE(same(sent(16519), R"({"ActivityId": "climb1", "TeamId": "herons"})"));
    press("Invitations");
    press("Golden Cranes", "Accept");
    EXPECT_TRUE(sees("Members 3/3"));
    expectOwnsWhatTheServerSays();
}

TEST_F(CrossChessPageTest, TheRankAwardCanBeClaimedWhenPlayEndsDuringAVisit) {
    court().block("CrossChessActivity").set("EndTime", "2026-05-01 12:00:10");
    open();
    // Carries the clock past an end that is ten seconds away, while the page stays open.
    passTime(11000);
    // Play was not over when the client first asked, so the court's answer is changed to one with
    // an award to claim before the ranking is opened.
    court().written(16550)["ActivityInfo"]["PersonalRank"].set("AchieveStatus", 1);
    press("Ranking");
    press("Rank Rewards");
    press("Claim");
    EXPECT_TRUE(same(sent(16521), R"({"ActivityId":"climb1","RankType":1})"));
    expectOwnsWhatTheServerSays();
    back();
    press("Team");
    press("Golden Cranes", "Join");
    EXPECT_EQ(lastToast(), "The event has ended. Only its rewards remain.");
    // The refusal must come from the client itself, before a request is sent.
    EXPECT_EQ(timesSent(16503), 0) << "who comes so late would share the team's awards";
    press("Overview");
    press("Climb");
    press("More Power");
    press("Buy");
    EXPECT_FALSE(sees("OK")) << "Power would be of no use";
}

TEST_F(CrossChessPageTest, ItsEntranceKeepsItsDotWhileOnlyTheChampionsPrizeWaits) {
    court().block("CrossChessActivity").set("EndTime", Court::timeOf("now-60"));
    court().block("CrossChessRole").set("TotalScore", 2000);
    open();
    press("Pass");
    confirm("Claim All");
    press("Ranking");
    press("Rank Rewards");
    press("Claim");
    back();
    back();
    EXPECT_TRUE(crossChessMod().getEntranceRedStatus());
    // The record is shared with the court, so emptying its list changes what the next visit is
    // told. The rows are kept aside to be put back later.
    const Value standing = court().written(16550)["RankInfo"], rows = standing["RankList"];
    standing.set("RankList", {});
    press("Team Climb");
    back();
    EXPECT_TRUE(crossChessMod().getEntranceRedStatus()) << "without the ranking nobody is known as the champion";
    standing.set("RankList", rows);
    press("Team Climb");
    press("Ranking");
    press("Rank Rewards");
    press("Final Reward");
    // The last prize is claimed in two steps, with time between them for the first to be shown.
    press("Claim");
    passTime(2000);
    press("Claim");
    backToPalace();
    EXPECT_FALSE(crossChessMod().getEntranceRedStatus());
}

TEST_F(CrossChessPageTest, ItsEntranceGoesDarkForAChampionWhoHasEverything) {
    // Also shared with the court: what is set here later is what the next visit loads.
    const Value own = court().block("CrossChessRole");
    court().block("CrossChessActivity").set("EndTime", Court::timeOf("now-60"));
    court().block("RankAwards").set("teamClimb", 1);
    court().written(16550)["RankInfo"].set("RankList", {});
    own.merge({{"TotalScore", 2000}, {"IsGetFinalAward", 1}});
    open();
    press("Pass");
    confirm("Claim All");
    back();
    EXPECT_TRUE(crossChessMod().getEntranceRedStatus()) << "he has yet to choose his clothes";
    own.set("IsGetFinalClothAward", 1);
    // The clothes were noted on the court alone, so the climb has to be entered again before the
    // dot can go out.
    press("Team Climb");
    back();
    EXPECT_FALSE(crossChessMod().getEntranceRedStatus());
}

TEST_F(CrossChessPageTest, WhatTheClimbPaysIntoTheSeasonIsClaimedThere) {
    court().block("CrossSeasonActivity")["SeasonDataList"][1]["ActivityTypeList"].push(2004);
    open();
    press("Season");
    EXPECT_EQ(sent(19771)["ActivityId"], "climb1");
    passTime(1000);
    EXPECT_TRUE(crossChessMod().getTbCrossChessActivity()["SeasonSecondRed"]);
    press("Claim All");
    passTime(2000);
    EXPECT_FALSE(crossChessMod().getTbCrossChessActivity()["SeasonSecondRed"]);
}

TEST_F(CrossChessPageTest, ItLeadsBackToTheHubAndLeavesNothing) {
    open();
    press("Climb");
    back();
    back();
    EXPECT_TRUE(sees("Cross-Server"));
    // The data of the climb is dropped on the way out, so nothing stale is left for the next
    // visit.
    EXPECT_FALSE(crossChessMod().getChessRoleInfoData());
    expectCleanVisits(
        "Cross-Server", {"Team Climb", "Team", "Pass", "Ranking", "Overview", "Climb", "Marks", "Chests"});
}
