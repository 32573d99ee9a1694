/*
 * Walks through the pages round the dish game: the lucky draw, the pass, the scores and the
 * blessings, for the home feast and for the cross feast. Tests prepare the court's blocks before
 * the visit where they need a special state, then press their way through and compare the requests
 * sent and the words shown. uncoverDish() makes one draw and closes the box that follows.
 */
#include "WalkTest.h"
#include "practice/Court.h"
#include "scene/crossManHanFeast/CrossManHanFeastUi.h"
#include "ui/Finger.h"
#include "ui/shown.h"

namespace {
class FeastPageTest : public WalkTest {
protected:
    void uncoverDish() {
        // It takes the first dish still covered, so repeated calls go along the table: the fourth
        // call sends Index 3, counted from 0.
        const auto covers = shownImages("glyph_bowl", stage().scenes());
        // A failed assertion leaves only this helper; the test that called it goes on.
        ASSERT_FALSE(covers.empty());
        tap(*covers.front());
        passTime(300);
        press("OK");
    }
};
}

TEST_F(FeastPageTest, DishesAreUncoveredUntilAFinerTableOpens) {
    visit("Feast");
    press("Lucky Draw");
    press("Finer Table");
    EXPECT_EQ(lastToast(), "It opens after 4 more draws.");
    for (int dish = 0; dish < 4; dish++) uncoverDish();
    EXPECT_TRUE(same(sent(17511), R"({"Index": 3})"));
    look("feast");
    EXPECT_TRUE(sees("Draws 8 Table 1 Delicacies left 3"));
    press("Records");
    EXPECT_TRUE(sees("Soldiers 01/05/2026"));
    look("feast_records");
    back();
    press("Finer Table");
    press("OK");
    EXPECT_TRUE(sees("Table 2 Delicacies left 4"));

    press("Pass");
    press("Level 1", "Claim");
    press("OK");
    press("Best Score");
    EXPECT_TRUE(sees("King Arran"));
    expectOwnsWhatTheServerSays();
    expectCleanVisits("Feast");
}

TEST_F(FeastPageTest, EvenTheFinestTableHasItsDelicacies) {
    // With 59 draws made, a single one is missing for the next table, which also tests the
    // singular in the toast.
    court().block("Feast")["Pond"].merge({{"PondType", 3}, {"UsedLotteryTimes", 59}});
    visit("Feast");
    press("Lucky Draw");
    press("Finer Table");
    EXPECT_EQ(lastToast(), "It opens after 1 more draw.");
    uncoverDish();
    press("Finer Table");
    press("OK");
    EXPECT_TRUE(sees("Table 4 Delicacies left 4"));
    for (int dish = 0; dish < 4; dish++) uncoverDish();
    EXPECT_TRUE(sees("Delicacies left 3"));
    expectOwnsWhatTheServerSays();
}

TEST_F(FeastPageTest, FriendsAndAlliesAreBlessedOnceAndAPortraitIsRestored) {
    court().block("TbRole").set("SmallHeadId", 1751);
    visit("Feast");
    press("Blessings");
    look("feast_blessings");
    press("Regent Mio", "Bless");
    EXPECT_EQ(lastToast(), "Your blessing has reached Regent Mio.");
    EXPECT_TRUE(same(sent(11108),
        R"({"ReceiveRid": 2003, "ItemId": 1, "ActivityType": 1750, "ActivityId": "feast1", "UseType": 1, "ChooseId": 0})"));
    press("Lord Tavi", "Bless");
    // Two friends still to be blessed would show their buttons one after the other.
    EXPECT_FALSE(sees("Bless Bless"));
    const Value received = court().block("Blessings")["Received"];
    // Eight later guests fill the first page of the list, which begins with the latest, so Regent
    // Mio's older blessing moves to the second.
    for (const std::string hour : {"1", "2", "3", "4", "5", "6", "7", "8"})
        received.push({{"NickName", "Guest " + hour}, {"HistoryTime", "2026-05-01 0" + hour + ":00:00"}});
    press("Received");
    EXPECT_TRUE(sees("Guest 8 has blessed you."));
    press("Next");
    EXPECT_TRUE(sees("Regent Mio has blessed you.")) << "the first of all";
    back();
    press("Former Portrait");
    press("OK");
    EXPECT_FALSE(sees("Former Portrait"));
    expectOwnsWhatTheServerSays();
}

TEST_F(FeastPageTest, TheCrossFeastIsEnteredFromTheHubAndLeadsBack) {
    // Type 2014 puts the Imperial Feast among the events of the running season, so that the hub
    // has a line for it.
    court().block("CrossSeasonActivity")["SeasonDataList"][1]["ActivityTypeList"].push(2014);
    visit("Cross-Server");
    press("Imperial Feast");
    press("Lucky Draw");
    uncoverDish();
    // The cross feast has a request of its own that names the activity; the home feast's 17511
    // carries the Index alone.
    EXPECT_TRUE(same(sent(19411), R"({"ActivityId": "feast2", "Index": 0})"));
    press("Pass");
    look("feast_pass");
    press("Season");
    press("Claim All");
    EXPECT_TRUE(sent(19772));
    back();
    crossManHanFeastUi().createLeaderBoard(2);
    passTime(300);
    EXPECT_TRUE(sees("King Arran"));
    // One step closes the leaderboard and the next leaves the feast for the hub, where Match Three
    // is listed.
    back();
    back();
    EXPECT_TRUE(sees("Match Three"));
}
