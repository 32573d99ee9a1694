/*
 * Plays the games of chance and collecting: scrolls, lottery, dice and jigsaw. Where a test needs
 * a special state, it changes the court's blocks before the visit, and many end by comparing what
 * the game and the court say is owned. Several move the clocks or change a reply to catch the
 * moments when an event opens, ends or passes midnight while a page or a question is open.
 */
#include "WalkTest.h"
#include "engine/DeviceClock.h"
#include "engine/display/Image.h"
#include "interceptRequests.h"
#include "modules/games/blissActivity/BlissActivityMod.h"
#include "modules/games/gambling/GamblingMod.h"
#include "modules/games/lottery/LotteryMod.h"
#include "scene/SceneManager.h"
#include "tools/time.h"
#include "topLayer.h"

using DrawPagesTest = WalkTest;

namespace {
// A button counts as marked when the top layer has a red dot whose parent holds the button's text
// and no other. The space is added because reading() ends a text with one; a longer text does not
// match.
bool isMarked(const std::string& button) {
    return std::ranges::any_of(onTop<Image>(), [&](const auto& image) {
        return image->picture().file == "red_dot" && reading(textsIn(*image->parent())) == button + " ";
    });
}
}

TEST_F(DrawPagesTest, ScrollsTurnCellsUntilTheBestAwardIsFound) {
    visit("Secret Scrolls");
    press("Gold");
    EXPECT_EQ(sent(21202)["AwardIdx"], 1);
    for (const char* cell : {"Cell 2", "Cell 7"}) {
        press(cell);
        press("OK");
    }
    look("bliss");
    EXPECT_TRUE(sees("Debris (0/6)"));
    press("Cell 3");
    EXPECT_TRUE(sees("A new round begins"));
    press("OK");
    // The player starts with four scrolls, and the three cells turned leave 1.
    EXPECT_TRUE(sees("Round 2 Scrolls 1"));
    press("Get Scrolls");
    press("Buy");
    EXPECT_TRUE(sees("4 left"));
    back();
    press("Winners");
    EXPECT_TRUE(sees("King Arran"));
    back();
    press("Rewards");
    EXPECT_TRUE(sees("A great round"));
    look("bliss_rewards");
    back();
    press("Achievements");
    look("bliss_achievements");
    press("Log in", "Claim");
    EXPECT_TRUE(same(sent(21205), R"({"ActivityId": 2120, "TaskId": 1, "Index": 0})"));
    expectOwnsWhatTheServerSays();
    expectCleanVisits("Secret Scrolls");
}

TEST_F(DrawPagesTest, ADrawThatIsOpenAtMidnightMovesOnToTheNextDay) {
    visit("Secret Scrolls");
    press("Achievements");
    EXPECT_TRUE(sees("Day 3 (not open yet)"));
    // Midnight comes, the clock falls back to two seconds before it, and midnight comes again, so
    // the page must end on the new day though that day began twice.
    for (const char* now : {"2026-05-02 00:00:00", "2026-05-01 23:59:58", "2026-05-02 00:00:00"}) {
        // The lambda outlives this round of the loop. It copies the pointer, and the literal it
        // points to lasts as long as the program.
        process<DeviceClock>().seconds = [now] { return dateToSec(now); };    // the server's, too
        setNow(now);
        passTime(1500);
    }
    EXPECT_FALSE(sees("Day 3 (not open yet)"));
    EXPECT_TRUE(sees("(3/3)")) << "the login of the new day counts at once";
    press("Board");
    press("Get Scrolls");
    // Six purchases take the new day's stock from 10 to 4.
    for (int left = 9; left >= 4; left--) {
        press("Buy");
        EXPECT_TRUE(sees(std::to_string(left) + " left"));
    }
    back();
    press("Achievements");
    press("/3)", "Claim");
    EXPECT_TRUE(sees("150"));
    back();
    expectOwnsWhatTheServerSays();
}

TEST_F(DrawPagesTest, GiftPacksWithScrollsAreOpenedInTheGiftHub) {
    constexpr int packsWithScrolls = 21;
    // The activity must name cash gifts as a source of scrolls, and a gift must carry the bookmark
    // for packs with scrolls; only both together lead from this page to the Daily Purse.
    court().block("Bliss")["ActivityData"].set("BuySecretScrollType", Value::list({BlissActivityMod::cashGifts}));
    court().block("CashGiftActivity")["CashGiftActivityRecordData"][1].set("BookmarkId", packsWithScrolls);
    visit("Secret Scrolls");
    press("Get Scrolls");
    press("Gift packs", "View");
    EXPECT_TRUE(sees("Daily Purse"));
}

TEST_F(DrawPagesTest, OnTheLastDayUnusedScrollsHoldThePlayerBack) {
    // The event ends on the day it is played, so leaving with four scrolls unused raises a
    // question. Cancel must keep the page open, and Leave must go to the map.
    court().block("Bliss")["ActivityData"].set("EndTime", "2026-05-01 22:00:00");
    visit("Secret Scrolls");
    back();
    press("Cancel");
    EXPECT_TRUE(sees("Scrolls 4"));
    back();
    press("Leave");
    EXPECT_EQ(sceneManager().current(), "scene.placeMap.placeMapScene");
}

TEST_F(DrawPagesTest, TheLotteryDrawsFromTheChosenPool) {
    visit("Grand Lottery");
    press("Prize Pools");
    press("Gold", "Choose");
    EXPECT_EQ(sent(18813)["PoolId"], 2);
    look("lottery");
    press("Draw Ten");
    press("OK");
    EXPECT_TRUE(sees("Lottery Ticket 1 Lucky Coin 45"));
    press("Buy Ticket");
    press("OK");
    press("Tasks");
    press("Draw (10/10)", "Claim");
    press("Log in", "Claim");
    // The award can be claimed only after sharing, so this row is pressed twice.
    press("Share your result", "Share");
    look("lottery_tasks");
    press("Share your result", "Claim");
    EXPECT_FALSE(sees("Claim"));
    press("Shop");
    press("Buy");
    press("OK");
    EXPECT_TRUE(sees("Lottery Ticket 5 Lucky Coin 25"));
    press("Ranking");
    look("lottery_ranking");
    press("Rank Rewards");
    back();
    expectOwnsWhatTheServerSays();
    expectCleanVisits("Grand Lottery");
}

TEST_F(DrawPagesTest, AClosedLotteryTellsWhenItOpensAgain) {
    court().block("CrossLotteryActivity")["ActivityData"].set("EndTime", "2026-05-01 23:00:00");
    visit("Grand Lottery");
    // It is just past noon: an opening at 14:00 is almost two hours away, a closing at 22:00
    // almost ten. With hours that ended at 11:00 and an event that ends at 23:00 there is no next
    // opening, so the ranking prizes are shown. The first entry spells out std::tuple so that the
    // others can be built as the same type.
    for (const auto& [opening, closing, told] : {std::tuple("14:00:00", "22:00:00", "Opens in 01:59:"),
             {"10:00:00", "22:00:00", "Closes in 09:59:"}, {"08:00:00", "11:00:00", "Ranking Prizes"}}) {
        lotteryMod().updateActivityData({{"OpenTime", Value::list({opening, closing})}});
        passTime(1500);
        EXPECT_TRUE(sees(told)) << opening;
    }
}

TEST_F(DrawPagesTest, DiceAreThrownForCouponsOrForFun) {
    court().written(12206).set("RankRed", true);
    visit("Dice Game");
    EXPECT_TRUE(seesDot()) << "for the rank award";
    tapAt(44, 32);
    passTime(300);
    EXPECT_TRUE(sees("Nothing: 7.0%"));
    look("dice_rules");
    back();
    press("Try for Fun");
    passTime(2000);
    press("OK");
    EXPECT_EQ(timesSent(12203), 0);
    EXPECT_TRUE(sees("Dice Coupon 3")) << "two are given to whoever comes";
    press("Throw");
    passTime(500);
    picture("dice_roll");
    tapAt(568, 300);    // who cannot wait
    press("OK");
    press("Throw");
    passTime(2000);
    EXPECT_TRUE(sees("Secundus"));
    look("dice_result");
    press("OK");
    look("dice");
    EXPECT_TRUE(sees("Ends in 3d 09:59"));
    press("Rank Rewards");
    EXPECT_TRUE(sees("Ends in:  3d 09:59")) << "one game has one end";
    back();
    EXPECT_TRUE(isTabMarked("My Feats"));
    // Three coupons and two throws leave one. This throw is refused while an award still waits to
    // be chosen, so that coupon is still there after the new login.
    press("Throw");
    EXPECT_EQ(lastToast(), "Please claim your rewards!");
    enter();    // the choice is kept while the program is closed
    visit("Dice Game");
    press("Select Reward");
    press("Art of War");
    look("dice_choice");
    press("OK");
    EXPECT_TRUE(same(sent(12204), R"({"AwardIndexList": "[2]"})"));
    EXPECT_FALSE(sees("Select Reward"));
    EXPECT_TRUE(sees("Dice Coupon 1"));
    press("Throw");
    passTime(2000);
    EXPECT_TRUE(sees("You Upgraded to Table 2"));
    picture("dice_table");
    press("OK");
    enter();
    visit("Dice Game");
    EXPECT_TRUE(sees("Table 2"));
    EXPECT_TRUE(sees("Dice Coupon 0"));
    // The history holds three awards, matching the three throws that were paid for.
    EXPECT_TRUE(same(gamblingMod().getGamblingData("AwardHistory"), "[[200, 0, 20000], [6, 142, 1], [5, 141, 2]]"));
    press("My Feats");
    press("Throw the dice", "Claim");
    EXPECT_FALSE(sees("Claim"));
    expectOwnsWhatTheServerSays();
    expectCleanVisits("Dice Game");
}

TEST_F(DrawPagesTest, AThrowAsksWhetherTheDiceHaveOpenedMeanwhile) {
    bool isOpen = false;
    // Passes requests on to the server and changes one kind of reply on its way back. isOpen is
    // held by reference so that the test can flip it later; the rest is copied into the inner
    // lambda, which may run after this call has returned.
    interceptRequests([&isOpen](const auto& server, int action, const Value& fields, const Reply& answer) {
        server(action, fields, [=, &isOpen](const Value& reply) {
            if (action == 12201 && !isOpen) reply.set("OpenStatus", 0);
            answer(reply);
        });
    });
    visit("Dice Game");
    press("Throw");
    EXPECT_EQ(timesSent(12203), 0);
    isOpen = true;
    // The page has not been left since, so the throw goes through only if the press asks for the
    // status anew.
    press("Throw");
    EXPECT_EQ(timesSent(12203), 1);
}

TEST_F(DrawPagesTest, NoDiceAreThrownOnceTheGameIsOver) {
    for (const int secondsLeft : {-3600, 20}) {    // before the player comes, and while he looks
        court().block("MoonActivity").set("EndTime", secToDate(Court::now() + secondsLeft));
        enter();
        visit("Dice Game");
        passTime(20'000);
        press("Throw");
        EXPECT_EQ(lastToast(), "The event has ended. Only its rewards remain.");
        EXPECT_EQ(timesSent(12203), 0) << secondsLeft;
    }
}

TEST_F(DrawPagesTest, NothingIsSoldForAnEventThatEndsBeforeThePlayerAgrees) {
    const struct {
        const char *block, *entrance, *goods;
        std::vector<std::string> presses;
    } cases[] = {{"PuzzleActivity", "Gift Bags", "Random Piece", {"Jigsaw Puzzle", "Get Pieces", "Buy"}},
        {"GardenActivity", "Sakura", "Spring Water", {"Shop", "Buy"}},
        {"CrossLotteryActivity", "Grand Lottery", "Lottery Ticket 12", {"Buy Ticket"}}};
    for (const auto& [block, entrance, goods, presses] : cases) {
        SCOPED_TRACE(entrance);
        // The event ends 30 s from here. The presses stop at the question whether to buy, and the
        // wait then outlasts the event before OK is pressed.
        court().block(block)["ActivityData"].set("EndTime", secToDate(Court::now() + 30));
        enter();
        visit(entrance);
        for (const std::string& text : presses) press(text);
        const std::int64_t gold = court().count(203, 0);
        passTime(30'000);
        press("OK");
        passTime(1000);
        EXPECT_EQ(court().count(203, 0), gold);
        EXPECT_FALSE(sees(goods));
    }
}

TEST_F(DrawPagesTest, WhoeverIsAskedForAJigsawPieceSendsIt) {
    visit("Gift Bags");
    press("Jigsaw Puzzle");
    for (const char* piece : {"Universal Piece", "Ask for Piece"}) {
        press("A7");
        press(piece, "Ask for");
        press("King Arran", "Ask for");
    }
    visit("Gift Bags");
    press("Jigsaw Puzzle");
    press("Gift");
    press("Universal Piece", "Claim");
    press("Piece A7", "Claim");
    back();
    press("Piece A7", "Place");
    // Positions count from 0, so A7 is 6.
    EXPECT_EQ(sent(20702)["PuzzlePosition"], 6);
    expectOwnsWhatTheServerSays();
}

TEST_F(DrawPagesTest, JigsawPiecesAreLaidGivenAskedForAndRecycled) {
    visit("Gift Bags");
    press("Jigsaw Puzzle");
    look("jigsaw");
    press("Rules");
    EXPECT_TRUE(sees("Universal Pieces do not."));
    look("jigsaw_rules");
    back();
    press("Piece A2", "Place");
    press("A3");
    press("Universal Piece", "Place");
    // The universal piece is laid on A3: fragment and position are both 2, counted from 0, and
    // IsReuseFragment tells it from the real piece.
    EXPECT_TRUE(same(sent(20702),
        R"({"ActivityId": 2070, "PuzzleId": 1, "FragmentId": 2, "PuzzlePosition": 2, "IsReuseFragment": 1})"));
    press("Complete row 1", "Claim");
    look("jigsaw_row");
    press("A7");
    press("Universal Piece", "Ask for");
    press("King Arran", "Ask for");
    // A universal piece belongs to no picture. FragmentId 0 alone would also be A1, so PuzzleId 0
    // makes the difference.
    EXPECT_TRUE(sent(20708)["PuzzleId"] == 0 && sent(20708)["FragmentId"] == 0);
    press("A7");
    press("Ask for Piece", "Ask for");
    press("King Arran", "Ask for");
    EXPECT_EQ(sent(20708)["FragmentId"], 6);

    press("Gift");
    look("jigsaw_gifts");
    press("Piece A6", "Claim");
    press("Piece A5", "Send");
    back();
    EXPECT_TRUE(isMarked("Get Pieces"));
    press("Get Pieces");
    press("Log in", "Claim");
    EXPECT_EQ(lastToast(), "Piece A7");
    for (const char* piece : {"Piece B4", "Piece B16"}) {
        press("Random Piece", "Buy");
        press("OK");
        EXPECT_EQ(lastToast(), piece);
    }
    back();
    // The login piece has been claimed, so nothing there calls for the player any more.
    EXPECT_FALSE(isMarked("Get Pieces"));
    press("A6");
    press("Piece A7", "Place");
    look("jigsaw_whole");
    press("Complete column 3", "Claim");
    press("Complete the picture", "Claim");
    press("OK");
    EXPECT_TRUE(sees("Points 120"));

    press("Exchange");
    press("Piece A1", "Recycle");
    press("OK");
    press("Buy");
    press("OK");
    EXPECT_EQ(sent(20714)["ProductId"], 1);
    back();
    EXPECT_TRUE(sees("Points 100"));
    EXPECT_TRUE(isMarked("Next Picture")) << "it has a place for a piece";
    press("Next Picture");
    EXPECT_FALSE(isMarked("Next Picture"));
    EXPECT_TRUE(sees("B15"));
    expectOwnsWhatTheServerSays();
}
