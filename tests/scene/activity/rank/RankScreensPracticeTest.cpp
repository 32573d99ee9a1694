/*
 * Plays the ranking screens against the practice server, from the entrance to the posters, on to
 * the ranking of a minister or consort or to the awards, and back again. The touches come from
 * rankTouches, and the waits between them give replies and movements time to finish. Results are
 * read from the shown texts, from the item stock on the client and from court(), which holds the
 * server's records.
 */
#include "PracticeTest.h"
#include "configs/CfgManager.h"
#include "enum/ITEMTYPE.h"
#include "modules/player/item/ItemMod.h"
#include "practice/clock.h"
#include "scene/activity/rank/rankTouches.h"
#include "scene/placeMap/EventEntrances.h"
#include "sdkManager/SdkManager.h"
#include "tools/time.h"
#include "ui/widgets/StackPopup.h"
#include "value/lists.h"

using namespace rankTouches;

namespace {
void tapAbovePoster() { tapAndWait(300, 30); }
void tapBack() { tapAndWait(1076, 48); }
void tapItem() { tapAndWait(982, 530, 300); }

class RankScreensPracticeTest : public PracticeTest {
protected:
    void enterAndSync(const std::string& language = "en") {
        enter(language);
        passTime(1500);
        eventManager().dispatchEvent("__main_dialog_hide_effect");
    }
    static void openPosters() {
        tapText(cfgManager().contents("ENTRANCES")["RANK"].text());
        passTime(20);
    }
    static void openRankBox() {
        tapText("All Prizes");
        passTime(200);
    }
};
}

TEST_F(RankScreensPracticeTest, ThePlayerLooksThroughThePostersAndClaimsARankAward) {
    enterAndSync();
    // The award that is claimed below is what this flag announces; after the claim, at the end of
    // the test, it has to be off.
    EXPECT_TRUE(eventEntrances().rankings().hasNews);
    openPosters();
    passTime(300);
    picture("rank_posters");
    EXPECT_EQ(timesShown("Rank 0"), 0) << "no ruler has this place";
    openRankBox();
    EXPECT_FALSE(showsPosters());
    picture("rank_box");
    closeAwardBox();

    tapEntry(4);
    tapPoster();
    passTime(300);
    picture("rank_award_of_poster");
    const std::int64_t seals = itemMod().getItemNum(9021, 144);
    tapText("Claim");
    passTime(2500);
    EXPECT_EQ(itemMod().getItemNum(9021, 144), seals + 1);
    closeAwardBox();
    EXPECT_EQ(timesShown("Conqueror"), 1) << "back at the same poster";
    EXPECT_EQ(timesShown("Claim"), 0);
    tapAbovePoster();
    EXPECT_FALSE(showsPosters());
    EXPECT_FALSE(eventEntrances().rankings().hasNews);
}

TEST_F(RankScreensPracticeTest, ItemsRaiseTheMinisterAndTheConsortUpTheirRankings) {
    court().block("TbConcubine")[1].set("Intimate", 95);    // the next gift raises her level
    enterAndSync();
    openPosters();
    tapEntry(2);
    tapPoster();
    // Switches the size of a use, so the one tap on the figure that follows spends ten items.
    tapText("Use 10 at once");
    tapFigure();
    passTime(3000);
    EXPECT_EQ(itemMod().getItemNum(ITEMTYPE::SPECIAL_ITEM, 33), 14);
    EXPECT_EQ(timesShown("6400"), 2) << "in his row, and as his own score";
    tapItem();
    tapText("12");
    passTime(300);
    picture("rank_specific_minister");

    tapBack();
    tapEntry(3);
    tapPoster();
    tapFigure();
    passTime(350);
    EXPECT_EQ(timesShown("+10") + timesShown("13") + timesShown("29"), 3)
        << "the gain, her intimacy, the gifts that are left";
    picture("rank_specific_consort");
    tapAndWait(268, 66, 300);
    tapAndWait(24, 120, 300);
    EXPECT_EQ(timesShown("Rankings"), 1) << "the side tab has gone; this is the main screen's";
}

TEST_F(RankScreensPracticeTest, WhoeverScoresAndComesBackSeesTheRankingEndAndClaimsItsPrize) {
    enterAndSync();
    // Looked up anew at every call, so that the loop below sees the current EndTime and not the
    // one from the start.
    const auto consorts = [] { return findRecord(court().state("Activities")["Ranked"], {{"ActivityId", "rank3"}}); };
    const auto secondsLeft = [&] { return dateToSec(consorts()["EndTime"]) - Court::now(); };
    // Ends once the ranking has at most lastMinutes seconds to go. The limit of eight visits keeps
    // the test from running forever if the end does not come nearer; the expectations then fail
    // instead.
    for (int visits = 0; visits < 8 && secondsLeft() > practiceClock::lastMinutes; visits++) {
        openPosters();
        tapEntry(3);
        tapPoster();
        tapFigure();
        passTime(350);
        tapBack();
        tapAbovePoster();
    }
    // lastMinutes is in seconds and passTime takes milliseconds. This wait carries the clock to
    // the end of the ranking.
    passTime(practiceClock::lastMinutes * 1000);
    openPosters();
    tapEntry(3);
    passTime(300);
    picture("rank_over");
    for (const char* step : {"Claim", "Rewards", "Claim"}) {    // from the poster to her ranking and its awards
        tapText(step);
        passTime(2500);
    }
    EXPECT_EQ(consorts()["AchieveStatus"], 2);
}

TEST_F(RankScreensPracticeTest, NothingIsLeftOfThem) {
    enterAndSync();
    // Server and client each keep their own stock, so the 100 gifts are added on both sides.
    court().give(Value::parse("[[2,1,100]]"));
    itemMod().addItemNum(ITEMTYPE::PRINCESS_ITEM, 1, 100);
    for (const Value& ranking : court().state("Activities")["Ranked"].items())    // longer than a day for each visit
        ranking.merge({{"EndTime", "2027-05-01 22:00:00"}, {"AwardEndTime", "2027-05-03 22:00:00"}});
    expectNothingLeft([] {
        openPosters();
        openRankBox();
        closeAwardBox();
        // The first poster leads straight to its awards, while entry 3 leads to a ranking with a
        // figure to tap, so both ways are walked and undone in each round.
        tapPoster();
        passTime(200);
        closeAwardBox();
        tapEntry(3);
        tapPoster();
        tapFigure();
        tapBack();
        ASSERT_TRUE(showsPosters());
        tapAbovePoster();
    });
    // What is left depends on how many gifts the rounds use up; it changes with the number of
    // rounds or with the gifts per tap.
    EXPECT_EQ(itemMod().getItemNum(ITEMTYPE::PRINCESS_ITEM, 1), 30);
}

TEST_F(RankScreensPracticeTest, ThePostersSpeakThePlayersLanguage) {
    for (const std::string language : {"th-la", "vi-vn", "ru-ru"}) {
        enterAndSync(language);
        openPosters();
        passTime(300);
        picture("rank_posters_" + language);
        EXPECT_EQ(timesShown("First Prize") + timesShown("National Power") + timesShown("Go"), 0) << language;
        EXPECT_EQ(timesShown(cfgManager().contents("ACTIVITY")["FIRST_PRIZE"].text()), 1) << language;
    }
}

TEST_F(RankScreensPracticeTest, AClaimAnsweredAfterThePlayerWentBackIsNotOfferedAgain) {
    enterAndSync();
    openPosters();
    passTime(300);
    tapEntry(4);
    tapPoster();
    passTime(300);
    Callback<> letThrough;
    const auto server = std::exchange(sdkManager().distributeToGameServer, {});
    // Stands between client and server and holds back the claim, 11802, while other requests pass.
    // The inner lambda copies its values because it runs after this call has returned. The outer
    // one refers to locals of this test, so the former function is put back at the end.
    sdkManager().distributeToGameServer = [&](int action, Value fields, Reply reply) {
        if (action == 11802) letThrough = [=] { server(action, fields, reply); };
        else server(action, fields, reply);
    };
    tapText("Claim");
    stackPopup().closeTopPopup();
    passTime(300);
    ASSERT_TRUE(showsPosters());
    // Emptied before it is called, so a further claim during the call could be stored without
    // destroying the function that is running.
    std::exchange(letThrough, {})();
    passTime(3000);
    tapPoster();
    passTime(300);
    // The tap leads away from the posters as before, but the awards that open must already know of
    // the claim.
    EXPECT_FALSE(showsPosters());
    EXPECT_EQ(timesShown("Claim"), 0);
    sdkManager().distributeToGameServer = server;
}
