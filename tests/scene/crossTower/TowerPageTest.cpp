/*
 * Plays the tower climb from the hub up to its rewards: steps and fights, chests and gifts, calls
 * for help, guesses, the paid pass and the end of the event. A test prepares the practice server's
 * records before it opens the page, or changes the client's data when the page is already open,
 * and then presses its way through the boxes in the order they come. Requests are checked by their
 * number, results by the texts and marks shown. Time is moved by hand, since help, payments and
 * closing hours come about as it passes.
 */
#include "WalkTest.h"
#include "enum/CROSS_TOWER_ACTIVITY.h"
#include "modules/expeditions/crossTower/CrossTowerMod.h"
#include "modules/expeditions/crossTower/TowerGiftMod.h"
#include "modules/expeditions/crossTower/TowerVisitMod.h"
#include "modules/session/updateTask/UpdateTaskMod.h"
#include "moveDeviceClock.h"
#include "practice/Till.h"
#include "practice/fixedReply.h"
#include "scene/SceneManager.h"
#include "scene/page/words.h"
#include "topLayer.h"
#include "value/lists.h"

#include <set>

namespace {
class TowerPageTest : public WalkTest {
protected:
    void openTower() {
        visit("Cross-Server");
        press("Tower Climb");
    }
    // Closes the guide that Climb puts in front of the floor. A test that wants to read the guide
    // presses Climb itself.
    void openFloor() {
        openTower();
        press("Climb");
        back();    // the guide
    }
    // Goes to the hour after which no more steps can be taken though rewards remain; the event
    // itself closes a day later. The second that passes afterwards lets the open page notice the
    // new time.
    void endPlay() {
        updateTaskMod().pauseTask();    // a sync would set the clock back
        setNow("2026-05-04 22:00:01");
        passTime(1100);
    }
    // What the client holds, while onServer() is what the practice server holds. They are separate
    // tables: a change to one does not show in the other, so a test that needs both to agree while
    // the floor is open has to write to both.
    static Value own() { return crossTowerMod().getCrossTowerRoleData(); }
    Value onServer() const { return court().block("CrossTowerRole"); }
};
}

TEST_F(TowerPageTest, ATreasureIsCollectedOnTheWay) {
    // From column 3, collecting the treasure takes the player on to step 4 of 4.
    onServer().set("Column", 3);
    openFloor();
    look("tower_treasure");
    press("Hidden Treasure", "Collect");
    EXPECT_EQ(sent(20829)["AffairId"], "hoard");
    look("tower_treasure_won");
    press("OK");
    EXPECT_TRUE(sees("Step 4/4"));
    expectOwnsWhatTheServerSays();
}

TEST_F(TowerPageTest, AnAutomaticClimbGoesByThePlayersSettings) {
    openFloor();
    press("Settings");
    press("Chest", "Change");
    // A change sends the one entry that was changed, not the whole set of choices.
    EXPECT_TRUE(same(sent(20822), R"({"ActivityId": "tower1", "AffairAutoSetting": {"3": 1}})"));
    EXPECT_TRUE(sees("Chest Change Dealt with"));
    look("tower_settings");
    back();
    press("Auto Climb");
    EXPECT_TRUE(sees("1 8,000")) << "what the chest holds";
    press("OK");
    back();    // a gift on offer
    EXPECT_TRUE(sees("Step 2/4 Stamina 19/30"));
    look("tower_auto");
    expectOwnsWhatTheServerSays();
}

TEST_F(TowerPageTest, AnUnfinishedFightIsGivenUpOnlyWhenThePlayerAgrees) {
    openFloor();
    // Put into the client's data after the floor was opened, so the question has to come from what
    // the client knows, without the server being asked.
    own().set("CurAffairDict", {{"9", {{"AffairId", 9}, {"AffairClass", CROSS_TOWER_ACTIVITY::AFFAIR::PVE}}}});
    press("Auto Climb");
    EXPECT_TRUE(sees("give up what is unfinished"));
    // Nothing may be given up while the question is still open; the request goes out with OK.
    EXPECT_EQ(timesSent(20823), 0);
    press("OK");
    EXPECT_EQ(timesSent(20823), 1);
}

TEST_F(TowerPageTest, AFloorIsCrossedAndItsRewardsClaimed) {
    openTower();
    EXPECT_TRUE(sees("waiting for your guess") && sees("The special pass"));
    look("tower");
    press("Floor Masters");
    EXPECT_TRUE(sees("Floor 2"));
    look("tower_masters");
    back();
    press("Climb");
    EXPECT_TRUE(sees("Each step costs Stamina"));
    back();
    EXPECT_EQ(lastToast(), "Your strongest ministers fight for you.");
    look("tower_floor");
    EXPECT_TRUE(sees("Next secret floor 2"));

    press("Guards", "Go");
    look("tower_guards");
    press("Fight");
    EXPECT_TRUE(same(sent(20808), R"({"ActivityId": "tower1", "AffairId": "guards", "FightType": 1})"));
    EXPECT_TRUE(sees("Damage dealt: 2,400"));
    look("tower_victory");
    press("OK");
    press("Rivals", "Go");
    press("Other Rivals");
    look("tower_rivals");
    press("Duke Hao", "Fight");
    EXPECT_TRUE(sees("Alliance score +30"));
    press("OK");
    press("Altar", "Go");
    press("Draw a Lot");
    look("tower_blessing");
    press("Take It");
    // Three affairs have been dealt with at one Stamina each, so the 20 at the start have become
    // 17.
    EXPECT_TRUE(sees("Step 4/4 Stamina 17/30"));
    press("Go Up");
    EXPECT_TRUE(sees("Floor 2 Step 1/4"));
    press("Buy Stamina");
    press("Ginseng Tonic", "Use");
    // The tonic lifts Stamina from 17 to 27 and the first purchase to 37, beyond the 30. A
    // purchase is thus allowed as long as Stamina is below the limit, and the next one, at 37, is
    // turned away.
    EXPECT_TRUE(sees("27/30"));
    press("Buy");
    EXPECT_TRUE(sees("37/30"));
    look("tower_stamina");
    press("Buy");
    EXPECT_EQ(toasts().back(), "Your Stamina is full.");
    back();

    back();
    press("Achievements");
    look("tower_achievements");
    press("Spend Stamina", "Claim");
    press("My alliance's", "Claim All");
    press("OK");
    // The player's task and those of the alliance are both claimed by now, so neither may keep the
    // mark lit.
    EXPECT_FALSE(crossTowerMod().getTowerRedDotData()["TaskRed"]);
    press("Pass");
    look("tower_pass");
    press("Special US$4.99");
    press("Pay Nothing");
    // A payment takes a while to arrive, and the special rewards can be claimed after that.
    passTime(4000);
    press("Claim All");
    press("OK");
    EXPECT_TRUE(same(own()["ActiveSpecialAwardStatus"], "[1]"));
    expectOwnsWhatTheServerSays();

    back();
    EXPECT_TRUE(sees("Cross-Server"));
    // The record of requests grows with each visit, so the round ends by emptying it; otherwise
    // the test's own notes would count as something left behind.
    expectNothingLeft([&] { press("Tower Climb"), press("Climb"), back(), back(), forgetRequests(); }, 4);
}

TEST_F(TowerPageTest, ThePassIsNotPaidAgainWhileItsOrderWaits) {
    // The order is placed before the page is opened, so the pass has one waiting from the start
    // and the press must lead to it instead of to a new payment.
    Till(court()).place({{"productId", "5_21"}, {"productName", "Tower Pass"}, {"roleId", 1001}}, 15);
    openTower();
    press("Achievements");
    press("Pass");
    press("Special US$4.99");    // which the waiting one includes
    EXPECT_FALSE(sees("Pay Nothing"));
    EXPECT_TRUE(sees("Pending Orders"));
}

TEST_F(TowerPageTest, ThePlayerGuessesDrawsAndSeesTheRanking) {
    // Logs in without opening the tower, so the mark checked next can come from nothing but the
    // login.
    enter();
    EXPECT_TRUE(crossTowerMod().getTowerRedDotData()["GuessRed"]) << "the login tells of the day's question";
    openTower();
    press("Daily Guess");
    EXPECT_TRUE(sees("The player ranked No.2 is at least 15 zone(s) away from the player ranked No.5 today?"));
    look("tower_guess");
    press("Day 2", "No");
    EXPECT_TRUE(sees("You said no"));
    press("Day 1", "Claim");
    EXPECT_TRUE(sees("Right"));
    // Today's question is answered and the right guess of the day before is claimed; with both
    // done the mark must go out.
    EXPECT_FALSE(crossTowerMod().getTowerRedDotData()["GuessRed"]);

    press("Lottery");
    look("tower_lottery");
    press("Draw");
    press("OK");
    // The player's tickets were enough for one draw, so the second must end in a message.
    press("Draw");
    EXPECT_EQ(lastToast(), "You don't have enough Tower Ticket.");

    press("Ranking");
    EXPECT_TRUE(sees("5-3"));
    look("tower_ranking");
    press("Alliances");
    EXPECT_TRUE(sees("[Zone 2]Qi"));
    back();
    press("Rank Rewards");
    press("Leaderboard");
    EXPECT_TRUE(sees("Empress Liang"));
    expectOwnsWhatTheServerSays();
}

TEST_F(TowerPageTest, WhoeverLooksAtMidnightIsAskedTheNextQuestion) {
    // 43,140 seconds are 11 hours and 59 minutes, which take the tests' noon to 23:59.
    moveDeviceClock(43140);    // a minute before
    openTower();
    EXPECT_FALSE(sees("waiting for your guess")) << "the day's guesses are closed";
    press("Daily Guess");
    EXPECT_FALSE(sees("Day 3"));
    // Carries the open page over midnight. Day 3 has to appear on it without the page being opened
    // again.
    passTime(62'000);
    press("Day 3", "Yes");
    EXPECT_TRUE(sees("You said yes"));
}

TEST_F(TowerPageTest, WhatAnAffairPutsOnOfferIsSoldForGoldOrMoneyOnEveryFloor) {
    openFloor();
    for (const int floor : {1, 2}) {
        SCOPED_TRACE(floor);
        press("Chest", "Go");
        press("Open");
        press("OK");
        look("tower_gift");
        press("Buy");
        EXPECT_TRUE(same(sent(20835), R"({"ActivityId": "tower1", "GiftId": 1})"));
        press("OK");
        EXPECT_FALSE(sees("Gifts"));
        press("Finger Game", "Go");
        press("Play");
        press("OK");
        // This offer is put aside instead of bought, and must still be found under Gifts, where it
        // is paid for with money.
        back();
        press("Gifts");
        press("US$4.99");
        press("Pay Nothing");
        passTime(4000);
        press("OK");
        back();
        EXPECT_FALSE(sees("Gifts"));
        // The steps below serve to bring the player from floor 1 to floor 2, so the second round
        // has no need of them.
        if (floor > 1) break;
        press("Auto Climb");
        press("OK");
        press("Go Up");
    }
    expectOwnsWhatTheServerSays();
}

TEST_F(TowerPageTest, ChestsAndStonesHoldOnlyWhatTheyName) {
    constexpr int chest = 20813, stone = 20815;
    for (const auto& [request, affairClass] :
        {std::pair(chest, CROSS_TOWER_ACTIVITY::AFFAIR::CHEST), {stone, CROSS_TOWER_ACTIVITY::AFFAIR::GAMBLE_STONE}}) {
        // The awards that the game's table names for this kind of affair, against which the
        // replies are measured.
        const Value named = findRecord(
            court().serverTables()["TbCrossTowerFightAwardCfg"], {{"AffairClass", affairClass}})["AwardList"];
        std::set<std::string> promised, paid;
        for (const Value& awards : named.items()) promised.insert(awards.json());
        // Twice as many openings as there are awards, so that replies which take turns go round
        // the whole list: three awards would mean six openings. The sets drop the repeats.
        for (int opened = 0; opened < 2 * named.size(); opened++)
            paid.insert(fixedReplies::booked(court(), request, Value::table())["AwardList"].json());
        // Equal sets rule out both a reply that pays something the table does not name and an
        // award that is never paid.
        EXPECT_EQ(paid, promised) << request;
    }
}

TEST_F(TowerPageTest, AFingerGameCanBeLost) {
    const Value games = court().written(20814)["$turns"];
    // Takes two winning turns out of the stored replies, so that the game below is a lost one. The
    // index stays 1 because the later turns move up after each removal.
    for (int won = 0; won < 2; won++) games.remove(1);
    openFloor();
    press("Auto Climb");
    press("OK");
    press("Finger Game", "Go");
    press("Play");
    look("tower_game_lost");
    EXPECT_TRUE(sees("You have lost the game."));
    press("OK");
    // A game that is won puts a gift on offer, as the test of the gifts relies on; a lost one must
    // not.
    EXPECT_FALSE(sees("Gifts"));
    expectOwnsWhatTheServerSays();
}

TEST_F(TowerPageTest, AnAllyIsHelpedAndATeamChosen) {
    court().block("TbMinisterGroupData")["6"]["StrengthenLv"].set("21", 5);    // a star
    openFloor();
    press("Help");
    look("tower_help");
    for (const char* ally : {"Regent Mio", "Empress Liang"}) {
        press(ally, "Help");
        press("OK");
    }
    EXPECT_TRUE(sees("Nobody in your alliance needs help now."));
    press("Teams");
    EXPECT_TRUE(sees("Bai Jun's talent gives the whole team +6%"));
    look("tower_teams");
    press("Helping Team", "Change");
    look("tower_team_choice");
    // The order of the presses is the order in the team. Pressing from fifth place to first gives
    // the second list as 5,4,3,2,1, while the first team is sent along unchanged.
    for (const int place : {5, 4, 3, 2, 1}) press(page::ministerName(own()["MinisterData"][place]["MinisterId"]));
    press("OK");
    EXPECT_EQ(sent(20804)["MinisterList"], "[[1,2,3,4,5],[5,4,3,2,1]]");
}

TEST_F(TowerPageTest, AnUnfinishedFightIsGivenUpOnlyAfterAQuestion) {
    // This fight comes from the server, so the floor shows it as soon as it opens.
    onServer().set("CurAffairDict", Value::parse(R"({"old": {"AffairClass": 1, "Column": 1}})"));
    openFloor();
    press("View");
    EXPECT_TRUE(sees("Ask for Help"));
    back();
    press("Chest", "Go");
    press("Cancel");
    // Cancel must leave the chest alone. Its own box, with Open in it, comes up after the question
    // is answered with OK.
    EXPECT_FALSE(sees("Open"));
    press("Chest", "Go");
    press("OK");
    press("Open");
    EXPECT_EQ(sent(20813)["AffairId"], "chest");
}

TEST_F(TowerPageTest, ATrapHoldsThePlayerBackUntilHeBreaksFreeOrAnAllyComes) {
    const Value trap = Value::parse(
        R"({"pit": {"AffairClass": 4, "Column": 1, "AffairContent": {"BuffId": 9, "TrapTime": "2026-05-01 12:00:00"}}})");
    // The server gets a copy, because it clears the trap once the player is free and the same trap
    // is laid twice more below.
    onServer().set("CurAffairDict", trap.copy());
    openFloor();
    press("Chest", "Go");
    EXPECT_EQ(lastToast(), "You are caught in a trap.");
    press("View");
    look("tower_trap");
    press("Break Free");
    EXPECT_EQ(sent(20819)["AffairId"], "pit");
    EXPECT_FALSE(sees("Trap"));

    // The player waits once on the floor and once with the box of the trap open; the ally's
    // arrival must be told either way, and not twice.
    for (const bool staysInBox : {false, true}) {
        onServer().set("CurAffairDict", trap.copy());
        // The floor is already open, so the client's data needs the trap as well as the server's.
        // TrapMark is emptied along with it to let each round start afresh.
        own().merge({{"CurAffairDict", trap.copy()}, {"TrapMark", Value::table()}});
        passTime(1100);
        press("View");
        press("Ask for Help");
        if (staysInBox) press("View");
        passTime(3500);
        EXPECT_TRUE(sees("An ally has come to pull you out."));
        press("Climb Out");
        EXPECT_EQ(sent(20821)["AffairId"], "pit");
        EXPECT_TRUE(sees("Choose your next step")) << "told once";
    }
}

TEST_F(TowerPageTest, AnAllyClearsTheWayThatThePlayerHasCalledFor) {
    openFloor();
    press("Guards", "Go");
    press("Ask for Help");
    EXPECT_TRUE(same(sent(20811), R"({"ActivityId": "tower1", "AffairId": "guards", "AffairClass": 1})"));
    press("Help");
    EXPECT_TRUE(sees("Nobody has come to help yet."));
    // Right after the call nobody has come; three and a half seconds later the help is there.
    passTime(3500);
    look("tower_helped");
    press("with the help of King Arran", "Claim");
    EXPECT_TRUE(sees("Alliance score +20"));
    press("OK");
    EXPECT_FALSE(sees("King Arran"));
    press("Floor");
    // The step was made with an ally's help and cost nothing: 20 are left, where a step of the
    // player's own leaves 19.
    EXPECT_TRUE(sees("Step 2/4 Stamina 20/30"));
    expectOwnsWhatTheServerSays();
}

TEST_F(TowerPageTest, NoDotLeadsToACallThatHasBeenDealtWith) {
    const auto isMarked = [] { return bool(crossTowerMod().reds()["AssistAwardRed"]); };
    openFloor();
    press("Guards", "Go");
    press("Ask for Help");
    passTime(5000);
    EXPECT_TRUE(isMarked());
    // The reward is taken at the guards themselves and not under Help, and the mark has to go out
    // there too.
    press("Guards", "Go");
    press("Claim");
    press("OK");
    EXPECT_FALSE(isMarked()) << "claimed where they stood";

    press("Rivals", "Go");
    press("Ask for Help");
    press("Rivals", "Go");
    press("Fight");
    press("OK");
    // Long enough for an ally to have come, as with the guards above, so a mark for the fight
    // already won would show by now.
    passTime(5000);
    EXPECT_FALSE(isMarked()) << "the player was quicker than his ally";
}

TEST_F(TowerPageTest, TheMasterOfAFloorBarsTheStairsAndGuardsASecretOne) {
    // The master is met here, on floor 2 at column 3.
    onServer().merge({{"Floor", 2}, {"Column", 3}});
    openFloor();
    press("Master of the Floor", "Go");
    look("tower_master");
    press("Fight");
    press("OK");
    // Winning the fight is not enough. Until his reward is claimed he still bars the way, and the
    // automatic climb is refused.
    press("Auto Climb");
    EXPECT_EQ(lastToast(), "Deal with the master of the floor first.") << "his secret floor would be lost";
    press("Master of the Floor", "Go");
    look("tower_master_beaten");
    press("Claim");
    press("OK");
    press("Secret Floor");
    press("Open");
    press("OK");
    look("tower_secret");
    // One chest was opened and others are still shut, so going on has to ask first.
    press("Go On");
    EXPECT_TRUE(sees("Leave chests behind"));
    press("OK");
    EXPECT_TRUE(sees("You have reached the stairs."));
    expectOwnsWhatTheServerSays();
}

TEST_F(TowerPageTest, ThePagesGoWhenTheServerOrTheCalendarSaysSo) {
    openFloor();
    press("Chest", "Go");
    // Takes the part of the server telling the player to leave; the floor must give way to the
    // overview.
    crossTowerMod().closeSecondView({{"Exit", 1}});
    passTime(100);
    EXPECT_TRUE(sees("Overview"));
    press("Climb");
    // Lit just before the play ends, so that its going out can be put down to the end.
    crossTowerMod().updateTowerRedDotData({{"AssistAwardRed", true}});
    endPlay();
    EXPECT_FALSE(crossTowerMod().getTowerRedDotData()["AssistAwardRed"]) << "nobody is helped out of hours";
    press("Chest", "Go");
    EXPECT_EQ(lastToast(), "The event has ended. Only its rewards remain.");
    // A day later the whole event is over. The updates are still paused by endPlay(), so the clock
    // stays where it is put.
    setNow("2026-05-05 22:00:01");
    passTime(1100);
    EXPECT_EQ(sceneManager().current(), "scene.placeMap.placeMapScene");
    EXPECT_FALSE(sees("Tower Climb"));
}

TEST_F(TowerPageTest, ABoxThatIsStillOpenWhenThePlayEndsOffersNoMoves) {
    onServer().set("Column", 2);
    openFloor();
    press("Rivals", "Go");
    // The box was opened in time and keeps its button, so the button itself has to look at the
    // hour before it sends anything.
    endPlay();
    press("Other Rivals");
    EXPECT_EQ(lastToast(), "The event has ended. Only its rewards remain.");
    EXPECT_EQ(timesSent(20810), 0);
}

TEST_F(TowerPageTest, CallsForHelpAreMarkedAsLongAsTheyCanBeAnswered) {
    for (const auto& [end, isMarked] : {std::pair("now+3600", true), {"now-90", false}}) {
        // The end is set before each login: an hour ahead in the first round, a minute and a half
        // past in the second.
        court().block("CrossTowerActivity").set("EndTime", Court::timeOf(end));
        enter();
        openTower();
        // The guide need not come up in both rounds, so the loop below closes it as long as it is
        // seen, where openFloor() would go back in any case.
        press("Climb");
        while (sees("Each step costs Stamina")) back();
        EXPECT_EQ(isTabMarked("Help"), isMarked) << end;
    }
}

TEST_F(TowerPageTest, WhatAMasterLeavesIsTakenAfterThePlay) {
    onServer().merge({{"Floor", 2}, {"Column", 3}});
    openFloor();
    press("Master of the Floor", "Go");
    press("Fight");
    press("OK");
    // The play ends between the victory and the claim, and what was won must not be lost by it.
    endPlay();
    press("Master of the Floor", "Go");
    press("Claim");
    EXPECT_EQ(timesSent(20825), 1);
}

TEST_F(TowerPageTest, TheRankRewardIsClaimedWhenThePlayIsOver) {
    // An hour before the tests' noon, so the play is already over when the player enters.
    court().block("CrossTowerActivity").set("EndTime", "2026-05-01 11:00:00");
    openTower();
    press("Ranking");
    press("Rank Rewards");
    press("Claim");
    EXPECT_TRUE(same(sent(20845), R"({"ActivityId": "tower1", "RankType": 1})"));
    EXPECT_EQ(own()["IsGetPersonAward"], 1);
    expectOwnsWhatTheServerSays();
}

TEST_F(TowerPageTest, WaitingBoxesOpenOneAfterAnotherAndSendTheirRequests) {
    using namespace CROSS_TOWER_ACTIVITY::FORCE_POP_EVENT;
    // Leaves one gift in the table, number 4, to which the offer added below refers.
    court().serverTables().set("TbCrossTowerLimitGiftCfg",
        Value::parse(
            R"([{"TemplateId": 1, "GiftId": 4, "TimeLimit": 60, "GoldPrice": 9, "AwardList": [[200, 0, 5]]}])"));
    openFloor();
    towerGiftMod().addNewCrossTowerLimitGiftData(
        {{"GiftId", 4}, {"AffairId", "g"}, {"CreateTime", "2026-05-01 12:00:00"}});
    // The boxes are queued as gift, worship, help, but the loop below meets them as help, worship,
    // gift: the kind of box decides, not the order of the calls.
    towerVisitMod().initForcePopEventList(CASH_GIFT);
    // Each pair is an index and its content: 10 and TaskType 7 return in the request for Pay
    // Respects. The second pair holds a text where a table belongs and must lead to no box.
    towerVisitMod().initForcePopEventList(WORSHIP, Value::parse(R"([[10, {"TaskType": 7}], [5, "odd"]])"));
    towerVisitMod().initForcePopEventList(GET_HELP, {{"AffairId", "pit"}});
    // Called when all three kinds are waiting; after that each box follows when the one before is
    // closed.
    towerVisitMod().startForcePopEvent();
    passTime(300);
    for (const auto& [button, action, fields] :
        {std::tuple("Climb Out", 20821, R"({"ActivityId": "tower1", "AffairId": "pit"})"),
            {"Pay Respects", 20834, R"({"ActivityId": "tower1", "TaskType": 7, "Index": 10})"},
            {"Buy", 20835, R"({"ActivityId": "tower1", "GiftId": 4})"}}) {
        press(button);
        EXPECT_TRUE(same(sent(action), fields));
        back();    // the practice server has refused
    }
    EXPECT_TRUE(sees("Choose your next step"));
}
