/*
 * Plays the match-three event through its pages against the practice court: sending a minister,
 * playing on the board, settling, and claiming or buying what the event offers. The moves are
 * looked up on the client's own board, so the tests need no fixed layout. Several tests shorten
 * the opening hours or the event itself beforehand and then let time pass, to see what becomes of
 * a game that is still open. The practice clock starts at noon, on which their times rest.
 */
#include "WalkTest.h"
#include "modules/games/crossMatchThree/MatchThreeGameMod.h"
#include "practice/Court.h"
#include "scene/page/gridTouches.h"
#include "scene/page/view/LineView.h"
#include "scene/page/words.h"
#include "topLayer.h"

#include <set>

using namespace gridTouches;
using namespace matchThree;

namespace {
class MatchThreePageTest : public WalkTest {
protected:
    // Leads from the palace into a running normal game. The first Start is pressed too early on
    // purpose: it must be refused until a minister is chosen, and only the second one begins the
    // game.
    void begin() {
        visit("Cross-Server");
        press("Match Three");
        press("Normal game", "Start");
        EXPECT_EQ(lastToast(), "Send a minister first.");
        press("Choose");
        press(page::ministerName(court().block("TbMinister")[1]["Id"]));
        look("match_three_levels");
        press("Normal game", "Start");
    }

    // Of the players on a list.
    static std::set<std::int64_t> shownFaces() {
        // A set, so that equal portraits count once: a size above 1 means that the rows do not all
        // show the same face. Lines of other kinds are passed over.
        std::set<std::int64_t> faces;
        for (const auto& line : onTop<page::LineView>())
            if (const auto* row = std::get_if<page::Row>(&line->shown()))
                faces.insert(row->icon.what["SmallHeadId"].integer());
        return faces;
    }

    // By a swipe or by two taps.
    static void playAMove(bool swipes) {
        // A copy, which stays as it was while the swap changes the game's own board.
        const Board board = matchThreeGameMod().game()->board;
        for (const Coord at : allCoords())
            for (const auto& [down, right] : {std::pair(1, 0), {0, 1}}) {
                // Looking down and to the right tries each pair of neighbours once. In the last
                // row and column the neighbour lies off the board, and the check has to refuse it.
                if (!board.checkCrushBeforeChessMove(at, {at.row + down, at.column + right})) continue;
                if (swipes) return swipe(at.row, at.column, down, right);
                tapTile(at.row, at.column);
                return tapTile(at.row + down, at.column + right);
            }
        // Marks the test as failed but does not stop it.
        ADD_FAILURE() << "no swap stands";
    }
};
}

TEST_F(MatchThreePageTest, AWholeGameAgreesWithTheServerAndPaysOut) {
    court().block("MatchThreeRole")["TaskData"].set("1", 4);
    begin();
    // Hammer and Broom act on the tile tapped before them; Shuffle needs none. The three tools
    // make the three requests 19805 and take no move, so all 15 moves are still to be had.
    for (const char* tool : {"Hammer", "Broom"}) {
        tapTile(4, 4);
        press(tool);
    }
    press("Shuffle");
    for (int move = 0; move < 15; move++) {
        if (move == 8) look("match_three");
        // Even moves are swiped and odd ones tapped, 8 and 7 of the 15, so both ways of playing
        // reach the server.
        playAMove(move % 2 == 0);
    }
    EXPECT_EQ(timesSent(19805), 3);
    EXPECT_EQ(timesSent(19804), 15);
    EXPECT_EQ(timesSent(19802), 1);
    press("Settle");
    EXPECT_TRUE(sees("Game Settled"));
    press("OK");
    EXPECT_TRUE(sees("Stamina 11"));

    press("Achievements");
    press("Finish games", "Claim");
    EXPECT_TRUE(
        same(sent(19835), R"({"ActivityId": "matchThree1", "AchieveType": 9026, "TaskType": 1, "TaskId": 11})"));
    look("match_three_achievements");
    press("Your own", "Claim All");
    EXPECT_TRUE(same(sent(19841), R"({"ActivityId": "matchThree1", "AchieveType": 9026})"));
    press("OK");
    EXPECT_FALSE(sees("Claim All"));
    press("Pass");
    press("Claim All");
    press("OK");
    press("Portraits");
    press("Lantern Portrait", "Buy");
    press("OK");
    look("match_three_heads");
    EXPECT_TRUE(sees("Sold Out"));
    press("Lantern Portrait", "Give");
    // The giver's list must name a player once, not twice in a row.
    EXPECT_FALSE(sees("Regent Mio Regent Mio"));
    press("Lord Tavi");
    EXPECT_TRUE(same(sent(19833), R"({"ActivityId": "matchThree1", "ShopId": 1, "GiveRid": 2134})"));
    EXPECT_FALSE(sees("Give"));
    press("Gifts Made");
    EXPECT_TRUE(sees("Lantern Portrait") && sees("Given to Lord Tavi"));
    back();
    press("Ranking");
    EXPECT_TRUE(sees("Empress Liang S3 Golden Crane 1 3,600"));
    EXPECT_GT(shownFaces().size(), 1u);
    press("Alliances");
    press("My Alliance");
    EXPECT_TRUE(sees("Lord Tavi") && sees("1,600") && sees("Practice"));
    back();
    press("Rank Rewards");
    look("match_three_rank_awards");
    expectOwnsWhatTheServerSays();
    // Entering anew makes the client fetch everything again, so the portrait must be owned on the
    // server and not just in the page's memory.
    enter();
    visit("Cross-Server");
    press("Match Three");
    press("Portraits");
    EXPECT_TRUE(sees("This portrait is yours for good."));
}

TEST_F(MatchThreePageTest, WhatTheEventPaysIntoTheSeasonIsClaimedThere) {
    // Both changes are needed before the visit: the season has to count this event, and the score
    // has to be there for something to claim.
    court().block("CrossSeasonActivity")["SeasonDataList"][1]["ActivityTypeList"].push(2016);
    court().block("MatchThreeRole").set("TotalScore", 1000);
    visit("Cross-Server");
    press("Match Three");
    press("Achievements");
    press("Season");
    press("Claim All");
    EXPECT_TRUE(same(sent(19771), R"({"ActivityId": "matchThree1", "TaskType": 1})"));
    EXPECT_TRUE(sent(19772));
}

TEST_F(MatchThreePageTest, AGameIsTakenUpAgainAndSettledWhenTheDayCloses) {
    // Closes the day 30 seconds after the test begins. The game is left, taken up again and then
    // caught by the closing.
    court().block("CrossClearanceActivity").set("OpenTime", Value::list({"10:00:00", "12:00:30"}));
    begin();
    playAMove(true);
    press("Later");
    press("Normal game", "Continue");
    playAMove(true);
    // 15 moves less one before and one after the pause: the first move was not lost when the game
    // was left.
    EXPECT_TRUE(sees("Moves 13"));

    passTime(30'000);
    EXPECT_TRUE(sees("your open games were settled"));
    press("OK");
    // The closing settles the game by a single request, without the player's doing.
    EXPECT_EQ(timesSent(19807), 1);
    press("Normal game", "Start");
    EXPECT_EQ(lastToast(), "No games are played at this hour.");
    expectOwnsWhatTheServerSays();
    back();
    EXPECT_TRUE(sees("Imperial Feast"));
}

TEST_F(MatchThreePageTest, AGameThatTheEndOfTheEventCutShortCanStillBeSettled) {
    // The event itself ends 20 seconds in, while the game lies open behind the page, so Settle has
    // to stay available after the end.
    court().block("CrossClearanceActivity").set("EndTime", "2026-05-01 12:00:20");
    begin();
    press("Later");
    passTime(20'000);
    press("Settle");
    EXPECT_TRUE(sees("your open games were settled"));
    expectOwnsWhatTheServerSays();
}

TEST_F(MatchThreePageTest, AfterTheEndNobodyIsAskedAboutMovesThatHeCannotMake) {
    court().block("CrossClearanceActivity").set("EndTime", "2026-05-01 12:00:20");
    begin();
    passTime(20'000);
    // Here the game is still on the screen at the end. Moves are left, but Settle leads straight
    // to the result, with no question in between.
    press("Settle");
    EXPECT_TRUE(sees("Game Settled"));
    press("OK");
    for (const char* ranking : {"Ranking", "Alliances"}) {
        EXPECT_TRUE(isTabMarked(ranking)) << "a prize waits in each";
        press(ranking);
        press("Rank Rewards");
        press("Claim");
        back();
    }
    // Gives the tabs a second to renew their marks after the claims.
    passTime(1000);
    EXPECT_FALSE(isTabMarked("Ranking"));
}
