/*
 * Walks a token round the board of an event and checks each stop: its box, the requests it sends,
 * the goods it gives and what is still waiting afterwards. Most tests set the player's cell on the
 * practice court, open the board and throw, so that a certain stop comes next. Walking and
 * delivery take time, which the tests let pass before they look. The visit mod is at rest when no
 * box is due, and many tests check this last, since a forgotten box would come up at the next
 * opening.
 */
#include "WalkTest.h"
#include "configs/CfgManager.h"
#include "enum/ITEMTYPE.h"
#include "modules/expeditions/crossMonopoly/CrossMonopolyMod.h"
#include "modules/expeditions/crossMonopoly/MonopolyAllianceMod.h"
#include "modules/expeditions/crossMonopoly/MonopolyVisitMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/session/login/LoginMod.h"
#include "moveDeviceClock.h"
#include "topLayer.h"
#include "ui/widgets/Button.h"

#include <algorithm>

namespace {
class MonopolyPageTest : public WalkTest {
protected:
    void enterEvent() {
        visit("Cross-Server");
        press("Fortune Board");
    }

    // So that the first throw, of 1, leads to the next cell.
    void openBoardAt(int cell) {
        // Has to happen before the event is entered. A lap reward that counts as chosen keeps its
        // box from coming up first, and an empty affair means that no earlier stop has to be
        // finished before the throw.
        court()
            .block("CrossMonopolyRole")
            .merge({{"LapAwardType", 1}, {"GridId", cell}, {"AffairContent", Value::table()}});
        enterEvent();
        press("To the Board");
    }

    // The box of a stop opens only when the token has arrived, so the walk has to be waited for.
    void throwAndWalk() {
        press("Throw");
        passTime(1600);
    }

    // A failed ASSERT leaves this helper only, and the calling test goes on. An empty list of
    // presses keeps the box open for the test to deal with.
    void throwFor(const char* box, std::initializer_list<const char*> presses) {
        throwAndWalk();
        ASSERT_TRUE(sees(box));
        look(std::string("board_") + box);
        for (const char* button : presses) press(button);
    }

    // Paid goods arrive a while after the payment, so what they bring can be checked only after
    // this wait.
    void buy() {
        press("US$4.99");
        press("Pay Nothing");
        passTime(4000);
    }
};
}

TEST_F(MonopolyPageTest, ALapComesUponEveryKindOfCell) {
    enterEvent();
    look("board_gate");
    press("To the Board");
    look("board_lap_reward");
    press("Silver", "Choose");
    look("board");

    throwAndWalk();
    EXPECT_EQ(lastToast(), "Toll Stone: Score +30, Coupons +10");
    // The toll adds 30 and 10, so the walk began with a score of 80 and 40 coupons.
    EXPECT_TRUE(sees("Score 110 Coupons 50"));
    throwFor("Wayside Chest", {"OK"});
    // Switched on and off again, so that the prize below is still chosen by hand.
    for (const int isAuto : {1, 0}) {
        press("Choosing prizes", "Change");
        EXPECT_EQ(sent(20044)["IsAuto"], isAuto);
    }
    look("board_pool");
    press("Choose");
    throwFor("Mill", {"OK"});
    throwFor("Shrine", {"Draw", "OK"});
    throwFor("Lantern Stall", {"Buy", "OK"});
    eventManager().dispatchEvent("get_vit_play_effect_with_push_3104_7", 4);
    look("board_lanterns");
    throwFor("Storyteller", {"Claim", "OK"});
    throwFor("Pit", {"Ask for Help", "Spend Stamina"});
    throwFor("Bandit Camp", {"Fight", "OK"});
    throwAndWalk();
    EXPECT_EQ(lastToast(), "A quiet meadow. Nothing happens here.");
    throwFor("Hidden Path", {"Invite"});
    // An invitation sent is all this stop asks for, and nothing is left to finish.
    EXPECT_FALSE(sees("Finish This Stop"));
    for (int stage = 1; stage < 4; stage++) throwFor("A Find on the Path", {"OK"});
    look("board_path");
    for (int find = 0; find < 2; find++) throwFor("Rare Find", {"OK"});
    throwFor("Town Gate", {"Invest", "OK"});
    EXPECT_TRUE(sees("Rank 2 Laps 1"));
    EXPECT_TRUE(monopolyVisitMod().isAtRest());
    expectOwnsWhatTheServerSays();
}

TEST_F(MonopolyPageTest, TheDiceWaitForTheTokenAndALeftCellCanBeFinishedLater) {
    openBoardAt(1);
    press("Loaded Die");
    EXPECT_TRUE(sees("Steps: 1 · Toll Stone"));
    look("board_loaded_die");
    press("OK");
    EXPECT_TRUE(same(sent(20006), R"({"ActivityId":"board1","RollType":2,"DiceNum":1})"));
    // Shorter than the walk, so the token is still on its way when Throw is pressed.
    passTime(400);
    court().state("MonopolyThrows").set(1, 5);
    press("Throw");
    press("Throw");
    // One request of the loaded die and one of the two presses: a throw cannot be doubled by
    // impatience.
    EXPECT_EQ(timesSent(20006), 2);
    passTime(1500);
    back();
    press("Throw");
    EXPECT_TRUE(sees("Walk On")) << "what has to be finished first";
    back();
    press("Loaded Die");
    EXPECT_EQ(lastToast(), "Finish this stop first.");
    press("Finish This Stop");
    press("Walk On");
    EXPECT_TRUE(sees("Coupons +5"));
    back();
    press("Calls for Help");
    press("Regent Mio", "Help");
    press("OK");
    EXPECT_FALSE(sees("Regent Mio"));
    expectOwnsWhatTheServerSays();
}

TEST_F(MonopolyPageTest, ALoadedDieNeedsNoStamina) {
    // Without stamina an ordinary throw could not be made. The loaded die is told apart by
    // RollType 2 and must work all the same.
    court().block("CrossMonopolyRole")["Vit"].set("Remaining", 0);
    openBoardAt(1);
    press("Loaded Die");
    press("OK");
    EXPECT_EQ(sent(20006)["RollType"], 2);
    EXPECT_TRUE(sees("Toll Stone"));
}

TEST_F(MonopolyPageTest, AlliesComeWhenTheyAreCalledAndAreHelpedInTurn) {
    openBoardAt(12);
    throwFor("Bandit Camp", {"Ask for Help"});
    EXPECT_EQ(lastToast(), "Your allies have been called.");
    // Puts the token back before the camp, to come there a second time while the first call still
    // stands. The second call then asks for a confirmation before it is sent.
    court().block("CrossMonopolyRole").set("GridId", 12);
    throwFor("Bandit Camp", {"Ask for Help"});
    EXPECT_EQ(timesSent(20023), 1) << "the first call still stands";
    press("OK");
    EXPECT_EQ(timesSent(20023), 2);
    // Allies take their time: the answers to the calls are there only after this.
    passTime(21000);
    press("Calls for Help");
    look("board_calls");
    press("Practice", "Claim");
    EXPECT_TRUE(sees("Score +40"));
    press("OK");
    press("Orchid", "Fight");
    EXPECT_TRUE(sees("Victory"));
    press("OK");
    press("Invites you", "Accept");
    EXPECT_EQ(sent(20020)["IsAdopt"], 1);
    EXPECT_FALSE(sees("Orchid"));
    press("Regent Mio", "Help");
    press("OK");
    back();
    back();
    press("To the Board");
    press("Regent Mio", "Claim");
    EXPECT_EQ(sent(20036)["RecordId"], "gift1");
    expectOwnsWhatTheServerSays();
}

TEST_F(MonopolyPageTest, WhoWasPulledOutOfAPitCanCallFromTheNextOne) {
    openBoardAt(10);
    // The box of the pit is either kept open or closed while help is on its way. Both roads must
    // end in the same message, and asking in the open box must not lay a second one over it.
    for (const bool waitsInBox : {true, false}) {
        throwFor("Pit", {"Ask for Help"});
        if (waitsInBox) press("Has Help Come?");
        else back();
        EXPECT_EQ(timesShown("Spend Stamina"), waitsInBox) << "one box, not one over another";
        passTime(21000);
        press(waitsInBox ? "Has Help Come?" : "Finish This Stop");
        EXPECT_TRUE(sees("Regent Mio has pulled you out of the pit."));
        press("OK");
        // Sets the token before the pit again for the other round; each round makes one call, two
        // in all.
        court().block("CrossMonopolyRole").merge({{"GridId", 10}, {"VitUseCount", 0}});
    }
    EXPECT_EQ(timesSent(20013), 2);
}

TEST_F(MonopolyPageTest, AGiftThatWaitsBehindThePitIsOfferedOnce) {
    openBoardAt(10);
    throwFor("Pit", {"Ask for Help"});
    court().block("CrossMonopolyAlliance").set("Gifts", Value::parse(R"([{"RecordId": 1, "NickName": "Regent Mio"}])"));
    // Asked too early, before help can have come, but the answer already brings the gift. Asking
    // again must not line the same gift up twice.
    press("Has Help Come?");
    passTime(21000);
    press("Has Help Come?");
    press("OK");
    press("Regent Mio", "Claim");
    back();
    EXPECT_FALSE(sees("Gifts of Allies"));
}

TEST_F(MonopolyPageTest, WhoWasPulledOutOfAPitMeanwhileKeepsHisStamina) {
    openBoardAt(10);
    throwFor("Pit", {});
    // A handle on the court's own data, so the change below happens on the server alone, and the
    // client still believes itself in the pit.
    const Value own = court().block("CrossMonopolyRole"), before = own["Vit"]["Remaining"];
    own["AffairContent"].set("AffairStatus", 1);
    press("Spend Stamina");
    EXPECT_EQ(timesSent(20012), 1);
    // The request did go out, but the server had nothing left to charge for.
    EXPECT_EQ(own["Vit"]["Remaining"], before);
}

TEST_F(MonopolyPageTest, AStopThatWasLeftCanBeFinishedOnlyWhileTheDiceAreThrown) {
    // Counts as offered only if the words are on top and their button is not grey, so a missing
    // button and a disabled one give the same answer.
    const auto isOffered = [] {
        for (const auto& text : onTop<Text>())
            if (text->text() == "Finish This Stop") return !around<Button>(*text)->isGray();
        return false;
    };
    openBoardAt(10);
    throwFor("Pit", {});
    back();
    EXPECT_TRUE(isOffered());
    // Ends the event in the client's own times, one second ago; the page notices with the next
    // second.
    crossMonopolyMod().playTimes().event.set("EndTime", Court::timeOf("now-1"));
    passTime(1000);
    look("board_over");
    EXPECT_FALSE(isOffered());
}

TEST_F(MonopolyPageTest, AVisitorCompletesAProductThatEverybodyCollectsOnce) {
    constexpr int granary = 2;
    openBoardAt(9);
    throwFor("Granary", {"OK"});
    const std::int64_t before = itemMod().getItemNum(ITEMTYPE::FOOD, 0);
    // Collected twice with the same result: the first time pays 3 × 5,000, the second nothing
    // more.
    for (int time = 0; time < 2; time++) {
        monopolyAllianceMod().getMaterialProductAward(granary);
        passTime(300);
        EXPECT_EQ(itemMod().getItemNum(ITEMTYPE::FOOD, 0), before + 3 * 5000) << time;
    }
    expectOwnsWhatTheServerSays();
}

TEST_F(MonopolyPageTest, ACharmHelpsOnceAndThatOfTheAllianceOnceItIsLearned) {
    openBoardAt(5);
    throwFor("Shrine", {"Draw"});
    press("OK");
    // The charms are opened by their place on the board, as no caption is pressed.
    tapAt(467, 606);
    EXPECT_TRUE(sees("Crane Charm") && sees("Song of the Builders"));
    look("board_charms");
    back();
    court().block("CrossMonopolyRole").merge({{"GridId", 7}, {"VitUseCount", 0}});
    throwAndWalk();
    // The charm doubles the score alone, 30 to 60, and leaves the coupons at 10. It is then used
    // up and missing from the list.
    EXPECT_EQ(lastToast(), "Toll Stone: Score +60, Coupons +10. Your charm has doubled the score.");
    tapAt(467, 606);
    EXPECT_FALSE(sees("Crane Charm"));
}

TEST_F(MonopolyPageTest, EachDrawAtTheShrineHelpsInAnotherWay) {
    const Value own = court().block("CrossMonopolyRole");
    // Puts the token one cell before the goal, as a throw of 1 follows.
    const auto goTo = [&](int cell) { own.merge({{"GridId", cell - 1}, {"VitUseCount", 0}}); };
    openBoardAt(5);
    throwFor("Shrine", {"Draw", "OK"});
    goTo(6);
    throwFor("Shrine", {});
    // Read after the throw, which may cost stamina itself, and before the draw, so that the
    // difference is the draw's alone.
    const std::int64_t stamina = own["Vit"]["Remaining"].integer();
    press("Draw");
    EXPECT_TRUE(sees("Stamina +3"));
    EXPECT_EQ(own["Vit"]["Remaining"], stamina + 3);
    press("OK");
    goTo(6);
    throwFor("Shrine", {"Draw"});
    EXPECT_TRUE(sees("Carp Charm"));
    press("OK");
    goTo(14);
    throwAndWalk();
    passTime(3000);    // the way is long
    look("board_doubled_chest");
    EXPECT_TRUE(sees("Wayside Chest") && sees("10,000") && sees("Your charm has doubled the goods."));
    expectOwnsWhatTheServerSays();
}

TEST_F(MonopolyPageTest, ABoardClosedDuringAMoveShowsEachWaitingBoxOnceAtItsNextOpening) {
    // Where the token starts, and which boxes wait at its goal, in the order in which they open.
    struct Case {
        int from;
        std::vector<const char*> boxes;
    };
    // Leaves a single throw of 4 in the list, which serves both cases: from 10 to 14 and from 2 to
    // 6.
    court().state("MonopolyThrows").clear();
    court().state("MonopolyThrows").push(4);
    for (const Case& one : {Case{10, {"Wayside Chest", "Prize Pool"}}, Case{2, {"Shrine"}}}) {
        openBoardAt(one.from);
        press("Throw");
        back();
        passTime(2000);
        // The token arrives while the board is closed, and its box must not come up over another
        // page.
        EXPECT_FALSE(sees(one.boxes[0]));
        expectOwnsWhatTheServerSays();
        press("To the Board");
        for (const char* box : one.boxes) {
            EXPECT_TRUE(sees(box));
            back();
        }
        EXPECT_TRUE(monopolyVisitMod().isAtRest()) << one.from;
        EXPECT_EQ(crossMonopolyMod().ownToken()["OldGridId"], one.from + 4);
    }
}

TEST_F(MonopolyPageTest, NoFurtherBoxOpensOnceTheBoardIsTakenAway) {
    // Three ways to lose the board in the middle of a stop: the exit, a sync without data and a
    // logout.
    const std::function<void()> roads[] = {[] {
                                               crossMonopolyMod().closeSecondView({{"Exit", 1}});
                                           },
        [] { crossMonopolyMod().syncCrossMonopolyData(Value::table()); }, [] { loginMod().handleLogout(); }};
    for (const auto& takeAway : roads) {
        court().block("CrossMonopolyRole").set("VitUseCount", 0);
        openBoardAt(2);
        throwAndWalk();
        // Compared now, as the client's data may be gone after the next line.
        expectOwnsWhatTheServerSays();
        takeAway();
        // Time enough for the next box to open by itself, if its turn had not been cancelled.
        passTime(1200);
        back();
        EXPECT_FALSE(isShown("Prize Pool") || isShown("Throw"));
        enter();
    }
}

TEST_F(MonopolyPageTest, TheNextEventBeginsWithNothingWaiting) {
    openBoardAt(2);
    press("Throw");
    back();
    court().block("CrossMonopoly")["ActivityData"].set("ActivityId", "board2");
    // Hands over a copy, so that the client does not share the court's own table.
    crossMonopolyMod().syncCrossMonopolyData(court().block("CrossMonopoly").copy());
    // Lets the old throw's walk run out, which must leave nothing behind in the new event.
    passTime(1200);
    openBoardAt(1);
    EXPECT_EQ(sent(20002)["ActivityId"], "board2");
    EXPECT_TRUE(monopolyVisitMod().isAtRest());
}

TEST_F(MonopolyPageTest, WhatIsSoldForMoneyIsDeliveredAtOnce) {
    openBoardAt(6);
    throwFor("Lantern Stall", {});
    buy();
    EXPECT_TRUE(sees("Your allies gain 3 Stamina."));
    press("OK");
    EXPECT_TRUE(monopolyVisitMod().isAtRest());
    back();

    // One cell before the gate, so that the next throw completes the lap and the investment is
    // offered.
    court().block("CrossMonopolyRole").merge({{"GridId", 28}, {"VitUseCount", 0}});
    press("To the Board");
    throwFor("Town Gate", {});
    buy();
    EXPECT_TRUE(sees("Your investment of lap 1 has paid off."));
    press("OK");
    press("OK");
    EXPECT_TRUE(monopolyVisitMod().isAtRest());
    back();

    press("Figures");
    press("Magistrate");
    buy();
    look("board_figure_bought");
    back();
    press("OK");
    EXPECT_EQ(sent(20003)["CharacterId"], 3);
    expectOwnsWhatTheServerSays();
}

TEST_F(MonopolyPageTest, TheGateDoesNotTellWhatTheNextCellGives) {
    openBoardAt(28);
    throwFor("Town Gate", {});
    EXPECT_TRUE(sees("It will cost more in 3 laps."));
    // The answer names two scores: 0 for the gate and 30 for what comes next. The gate's box may
    // show only its own.
    court().written(20008).merge({{"AddScore", 0}, {"AffairInfo", {{"AddScore", 30}}}});
    press("Claim");
    EXPECT_TRUE(sees("Town Gate 20,000"));
    EXPECT_FALSE(sees("+30"));
}

TEST_F(MonopolyPageTest, ATollStoneShowsTheItemsThatItGives) {
    // A toll stone usually tells its gains in a passing line; with items to show it opens a box,
    // which then has to be closed.
    court().state("MonopolyAffairs")["2"].set("ItemAwardList", Value::parse("[[200, 0, 5000]]"));
    openBoardAt(1);
    throwFor("Toll Stone", {});
    EXPECT_TRUE(sees("Score +30") && sees("5,000"));
    press("OK");
    EXPECT_TRUE(monopolyVisitMod().isAtRest());
    expectOwnsWhatTheServerSays();
}

TEST_F(MonopolyPageTest, AnAllysGiftIsShownOnceAndALapsedInvitationLightsNoDot) {
    openBoardAt(1);
    // Given straight to the visit mod, without a throw, as if the server had sent the gift along.
    monopolyVisitMod().initPopEventList(
        Value::parse(R"({"AffairInfo":{"SpecialType":"ReceiveVit","VitReceive":[{"RecordId":1,"NickName":"Mio"}]}})"));
    EXPECT_TRUE(sees("Mio"));
    back();
    EXPECT_TRUE(monopolyVisitMod().isAtRest());
    crossMonopolyMod().updateRedDotData("InviteRed", true);
    press("Calls for Help");
    // Opening the list finds no invitation, so the dot that announced one has to go out.
    EXPECT_FALSE(crossMonopolyMod().reds()["InviteRed"]);
}

TEST_F(MonopolyPageTest, EveryCellTellsWhatItHolds) {
    openBoardAt(4);
    const auto places = cfgManager()["crossMonopolyEnvset"];
    for (const auto& [cell, title] : {std::pair{2, "Toll Stone"}, {3, "Wayside Chest"}, {4, "Alliance Hall"},
             {6, "Crane Charm"}, {7, "Lantern Stall"}, {9, "Storyteller"}, {11, "Holds for"}, {13, "Reed Marsh Gang"},
             {17, "Hidden Path"}}) {
        const Value ground = places["GRID_POS_CFG"][1][cell];
        // These three cells are tapped on the ground itself; the empty value adds nothing to the
        // position. The others are tapped where their ornament stands.
        const Value offset = cell == 6 || cell == 11 || cell == 17 ? Value() : places["DECORATE_POS_CFG"][1][cell];
        constexpr double scrolled = 88 + 14;    // to the token, and by the board's own lift
        tapAt(float(ground["x"].number() + offset["x"].number()),
            float(ground["y"].number() + offset["y"].number() - scrolled));
        passTime(400);
        // Stops the test at the first wrong cell, as the back() that follows would otherwise close
        // the board.
        ASSERT_TRUE(sees(title));
        back();
    }
}

TEST_F(MonopolyPageTest, ItsTabsPayOutAndLeaveNothingBehind) {
    court().block("CrossMonopolyRole").set("Coin", 90);
    enterEvent();
    press("Figures");
    press("Pilgrim");
    look("board_figures");
    press("OK");
    EXPECT_EQ(sent(20003)["CharacterId"], 2);
    back();
    press("Shop");
    look("board_shop");
    press("Buy");
    press("OK");
    EXPECT_TRUE(same(sent(20031), R"({"ActivityId":"board1","ProductId":1,"Count":1})"));
    press("Loaded Die", "Buy");
    press("OK");
    press("Achievements");
    press("My alliance's", "Claim All");
    back();
    EXPECT_FALSE(sees("Claim All"));
    press("Pass");
    press("Claim All");
    back();
    press("Ranking");
    EXPECT_TRUE(sees("Empress Liang"));
    press("Alliances");
    EXPECT_TRUE(sees("Eastern Wind"));
    back();
    press("Rank Rewards");
    look("board_rank_awards");
    expectOwnsWhatTheServerSays();
    // The visits below go on to the board, where the choice of a lap reward would otherwise stand
    // in the way.
    court().block("CrossMonopolyRole").set("LapAwardType", 1);
    expectCleanVisits("Cross-Server", {"Fortune Board", "To the Board"});
}

TEST_F(MonopolyPageTest, WhoeverLooksAtMidnightCanBuyStaminaAgain) {
    moveDeviceClock(43140);    // a minute before midnight
    enterEvent();
    press("Shop");
    // At most five packs of 4 seconds each, 20 in all, so the minute before midnight is not used
    // up and Sold Out is still seen on the old day.
    for (int pack = 0; pack < 5 && !sees("Sold Out"); pack++) {
        press("Stamina Pack", "US$4.99");
        press("Pay Nothing");
        passTime(4000);
    }
    EXPECT_TRUE(sees("Sold Out"));
    passTime(60000);
    EXPECT_FALSE(sees("Sold Out"));
    expectOwnsWhatTheServerSays();
}

TEST_F(MonopolyPageTest, ItsShopSellsStaminaAndThePayoutOfThePool) {
    // The pool needs something in it, or there would be no payout to sell.
    court().block("CrossMonopolyRole").set("PoolAwardList", Value::parse("[[6, 141, 1]]"));
    const auto pay = [this](const char* row) {
        press(row, "US$4.99");
        // Only the payout asks this question; the stamina pack goes straight to the payment.
        if (sees("Have it paid out now?")) press("OK");
        press("Pay Nothing");
        passTime(4000);
    };
    enterEvent();
    press("Shop");
    look("board_offers");
    pay("Stamina Pack");
    EXPECT_EQ(crossMonopolyMod().role()["Vit"]["Remaining"], 50);
    EXPECT_TRUE(sees("1 left"));
    pay("Prize Pool");
    press("OK");
    EXPECT_TRUE(sees("Sold Out"));
    expectOwnsWhatTheServerSays();
}
