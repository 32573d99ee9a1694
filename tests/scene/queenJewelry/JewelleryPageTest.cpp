/*
 * Plays the jewel game on one server and across servers. The client reckons each move itself and
 * the court reckons it again, so expectServersBoard compares board, score and stamina after the
 * replies have come. Some tests change only the court's blocks to bring the two apart, and then
 * check that the client is set back and can go on. The others follow the rewards, and the dots
 * that must last until those are claimed.
 */
#include "Fault.h"
#include "WalkTest.h"
#include "modules/games/crossQueenJewelry/CrossQueenJewelryMod.h"
#include "modules/games/queenJewelry/QueenJewelryMod.h"
#include "practice/Court.h"
#include "practice/marks.h"
#include "scene/leaderBoard/LeaderBoardPopup.h"
#include "scene/page/gridTouches.h"
#include "scene/page/words.h"
#include "topLayer.h"

using namespace gridTouches;

namespace {
class JewelleryPageTest : public WalkTest {
protected:
    // For a game that has no consort yet. The swipe is there to be refused; once consort 1 is
    // chosen, swipes count as moves.
    void chooseConsort() {
        swipe(2, 2, 0, -1);
        EXPECT_EQ(lastToast(), "Choose a consort first.");
        press("Choose");
        press(page::consortName(1));
    }
    static void expectServersBoard(Jewellery& game, const char* block) {
        const Value servers = court().block(block);
        // The court stores its grid in another form, which is turned into a board before the two
        // are compared.
        EXPECT_EQ(game.grid.board(), jewellery::MergeBoard::getGrideData2(servers["GridData"]));
        EXPECT_EQ(game.getLocalData()["curScore"], servers["CurScore"]);
        EXPECT_EQ(game.getRoleRecord()["VitData"]["Remaining"], servers["VitData"]["Remaining"]);
    }
};
}

TEST_F(JewelleryPageTest, JewelsAreMergedToolsUsedAndRewardsClaimed) {
    visit("Jewellery");
    chooseConsort();
    swipe(2, 2, 0, -1);
    EXPECT_TRUE(sees("You are ahead of 20% of all players."));
    look("jewellery_upgrade");
    press("OK");
    // Twenty swipes from the same cell, in the order down, right, up and left, so that tools and
    // rewards are tried on a game well under way.
    for (int round = 0; round < 5; round++)
        for (const auto& [down, right] : {std::pair(1, 0), {0, 1}, {-1, 0}, {0, -1}}) swipe(2, 2, down, right);
    tapTile(1, 1);
    look("jewellery");
    // Read before the tool is used, since polishing must raise exactly this jewel by one step.
    const int prop = queenJewelryMod().grid.board()[{1, 1}];
    press("Polish");
    // The extra parentheses keep the macro from splitting its arguments at the comma inside the
    // braces.
    EXPECT_EQ((queenJewelryMod().grid.board()[{1, 1}]), prop + 1);
    // CoordInfo is JSON within a string, and row 1, column 1 is written as "11".
    EXPECT_TRUE(same(sent(16606), R"({"ItemId": 2, "CoordInfo": "{\"Cells\":[\"11\"]}"})"));
    swipe(2, 2, 1, 0);
    press("Buy Stamina");
    press("Buy");
    back();
    // With no second 16601 and no toast about a set-back, the moves so far were confirmed as the
    // client had reckoned them.
    EXPECT_EQ(timesSent(16601), 1);
    EXPECT_NE(lastToast(), "Your last moves could not be confirmed. The board was set back.");
    expectServersBoard(queenJewelryMod(), "JewelleryRole");

    press("Jewels");
    look("jewellery_jewels");
    press("Jade Bead", "Claim");
    press("OK");
    press("Pass");
    press("Special US$4.99");
    press("Pay Nothing");
    // The purchase takes a while and may open more than one box, so OK is pressed until none is
    // left.
    passTime(3000);
    while (sees("OK")) press("OK");
    press("Level 1, special", "Claim");
    EXPECT_TRUE(same(sent(16608), R"({"StageId": 1})"));
    press("OK");
    press("Total Score");
    EXPECT_TRUE(sees("Empress Liang"));
    press("Rank Rewards");
    look("jewellery_rank_awards");
    press("Best Score");
    EXPECT_TRUE(sees("Jewel of the Court"));
    // Opened by a call instead of a button; the 1 must arrive as the RankType of the request.
    leaderBoardPopup().show("queen_jewelry", 1);
    passTime(300);
    EXPECT_TRUE(same(sent(16609), R"({"ActivityId": "jewellery1", "RankType": 1})"));
    EXPECT_TRUE(sees("Regent Mio"));
    expectOwnsWhatTheServerSays();
    expectCleanVisits("Jewellery");
}

TEST_F(JewelleryPageTest, WithoutStaminaNoJewelMoves) {
    visit("Jewellery");
    chooseConsort();
    const Value servers = court().block("JewelleryRole");
    // Read anew at each call, because servers shares the court's data and the board in it may
    // change.
    const auto board = [&] { return jewellery::MergeBoard::getGrideData2(servers["GridData"]); };
    const auto before = board();
    // Only the court loses the stamina. The client is not told, so it makes the move and has it
    // rejected.
    servers["VitData"].merge({{"Remaining", 0}, {"ChargeAt", "2026-05-01 13:00:00"}});
    swipe(2, 2, 0, -1);    // this client still believes that it has some
    EXPECT_EQ(lastToast(), "Your last moves could not be confirmed. The board was set back.");
    EXPECT_EQ(board(), before);
    expectServersBoard(queenJewelryMod(), "JewelleryRole");
    // The set-back has brought the true stamina, so this time the client refuses the move itself,
    // with a different toast.
    swipe(2, 2, 0, -1);
    EXPECT_EQ(lastToast(), "You have no stamina left.");
    EXPECT_EQ(board(), before);
}

TEST_F(JewelleryPageTest, TheEntranceIsMarkedUntilTheLastJewelIsClaimed) {
    const auto isMarked = [] {
        // The court works out its marks only when asked, so they are renewed before ShowRed is
        // read.
        practiceMarks::lookAnew(court());
        return bool(court().block("QueenJewelryActivity")["ShowRed"]);
    };
    // Adds a second jewel that can be claimed, so that the mark has to outlast the first claim.
    court().block("JewelleryRole")["MergeRecordList"].set("3", Value::list({3, 3}));
    visit("Jewellery");
    press("Jewels");
    for (const char* jewel : {"Jade Bead", "Coral"}) {
        EXPECT_TRUE(isMarked()) << jewel;
        press(jewel, "Claim");
        press("OK");
    }
    EXPECT_FALSE(isMarked());
}

TEST_F(JewelleryPageTest, TheCrossGameRecoversFromAMismatchAndTradesPills) {
    visit("Cross-Server");
    press("Queen's Jewellery");
    chooseConsort();
    // Another seed and score on the court's side make its result of the next move differ from the
    // client's.
    court().block("CrossJewelleryRole").merge({{"RandomSeed", 8}, {"CurScore", 60}});
    swipe(2, 2, 1, 0);
    EXPECT_EQ(lastToast(), "Your last moves could not be confirmed. The board was set back.");
    // After the set-back both sides start from the same state, so a further move, and later a new
    // game, must agree again.
    swipe(2, 2, 0, -1);
    expectServersBoard(crossQueenJewelryMod(), "CrossJewelleryRole");
    press("New Game");
    press("OK");
    swipe(2, 2, 1, 0);
    expectServersBoard(crossQueenJewelryMod(), "CrossJewelleryRole");

    press("Exchange");
    look("jewellery_exchange");
    press("Golden Comb", "Trade");
    EXPECT_TRUE(sees("gains 6 intimacy"));
    press("OK");
    expectOwnsWhatTheServerSays();
    back();
    EXPECT_TRUE(sees("Match Three"));
}

TEST_F(JewelleryPageTest, WhatAConsortHasEarnedIsHersAlsoIfAnotherIsChosenMeanwhile) {
    visit("Jewellery");
    chooseConsort();
    // The reply to a move comes 2000 ms late, so the consort changes from 1 to 2 while the gain is
    // still on its way. The wait of 2500 ms below then lets it arrive.
    disturbRequests([](int action, const Value&) { return action == 16603 ? Fault::late : Fault::none; }, 2000);
    swipe(2, 2, 0, -1);
    press(page::consortName(1));
    press(page::consortName(2));
    passTime(2500);
    press("OK");
    EXPECT_TRUE(sees("Intimacy level 20")) << "the other has 12";
}

TEST_F(JewelleryPageTest, VitalityComesBackWhileThePlayerWaits) {
    court()
        .block("JewelleryRole")
        .merge({{"ConcubineCfgId", 1}, {"VitData", {{"Remaining", 0}, {"ChargeAt", "2026-05-01 12:05:00"}}}});
    visit("Jewellery");
    swipe(2, 2, 0, -1);
    EXPECT_EQ(timesSent(16601), 1);
    // The court has the stamina back, but the client still holds 0. Five minutes bring it to the
    // ChargeAt of 12:05:00 that it knows, and then it must show the new 3 without a press.
    court().block("JewelleryRole")["VitData"].merge({{"Remaining", 3}, {"ChargeAt", "2026-05-01 12:20:00"}});
    passTime(300'000);
    EXPECT_TRUE(sees("Stamina 3"));
    swipe(2, 2, 0, -1);
    expectServersBoard(queenJewelryMod(), "JewelleryRole");
    EXPECT_TRUE(sent(16603));
}

TEST_F(JewelleryPageTest, WhatTheCrossGamePaysIntoTheSeasonIsClaimedThere) {
    court().block("CrossSeasonActivity")["SeasonDataList"][1]["ActivityTypeList"].push(2012);
    visit("Cross-Server");
    press("Queen's Jewellery");
    press("Pass");
    look("jewellery_season");
    press("Season");
    EXPECT_TRUE(same(sent(19771), R"({"ActivityId": "jewellery2", "TaskType": 1})"));
    passTime(1000);
    press("Claim All");
    EXPECT_TRUE(sent(19772));
}

TEST_F(JewelleryPageTest, AwardsThatBeginDuringAVisitLightTheirDots) {
    // The game ends 30 seconds into the visit. Waiting 31 seconds crosses that moment with the
    // page open, and the rank award must light its dot without a new visit.
    court().block("CrossQueenActivity").set("EndTime", "2026-05-01 12:00:30");
    visit("Cross-Server");
    press("Queen's Jewellery");
    EXPECT_FALSE(crossQueenJewelryMod().getCrossQueenRedStatus("rank"));
    passTime(31'000);
    EXPECT_TRUE(crossQueenJewelryMod().getCrossQueenRedStatus("rank"));
}

TEST_F(JewelleryPageTest, TheHubKeepsTheDotOfARankAwardUntilItIsClaimed) {
    // Both games are over before the visit, so their rank awards are waiting from the start.
    for (const char* block : {"QueenJewelryActivity", "CrossQueenActivity"})
        court().block(block).set("EndTime", "2026-05-01 11:00:00");
    // Serves both games, since their rankings have the same names. Each round closes the rewards
    // again, so that the next ranking can be pressed.
    const auto claimBoth = [this] {
        for (const char* ranking : {"Best Score", "Total Score"}) {
            press(ranking);
            press("Rank Rewards");
            press("Claim");
            passTime(2000);
            back();
        }
        expectOwnsWhatTheServerSays();
    };
    visit("Cross-Server");
    press("Queen's Jewellery");
    back();
    // Opening the page and leaving it has claimed nothing, so both the game's own mark and the one
    // for the hub must still be lit.
    EXPECT_TRUE(crossQueenJewelryMod().getCrossQueenRedStatus("rank"));
    EXPECT_TRUE(crossQueenJewelryMod().getCrossSetRedStatus());
    press("Queen's Jewellery");
    claimBoth();
    EXPECT_FALSE(crossQueenJewelryMod().getCrossQueenRedStatus("rank"));

    backToPalace();
    visit("Jewellery");
    // In this game the dots sit on the tabs of the two rankings, and each must go out with its own
    // claim.
    EXPECT_TRUE(isTabMarked("Best Score") && isTabMarked("Total Score"));
    claimBoth();
    EXPECT_FALSE(isTabMarked("Best Score") || isTabMarked("Total Score"));
    EXPECT_TRUE(same(sent(16610), R"({"ActivityId": "jewellery1", "RankType": 2})"));
}
