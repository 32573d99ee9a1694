/*
 * Plays the Tea Garden through its page: a consort is sent to a table, time is passed until the
 * contest has ended, and then its result is pressed and closed. The tests compare the page with
 * the requests that went out, and at the end with the court's own records. The figures build on
 * each other: a contest won adds 50 to the garden score, one lost adds 40.
 */
#include "WalkTest.h"
#include "engine/DeviceClock.h"
#include "engine/Timer.h"
#include "tools/time.h"
#include "ui/shown.h"

using GardenPageTest = WalkTest;

TEST_F(GardenPageTest, AConsortCompetesWinsAndIsRecovered) {
    visit("Tea Garden");
    EXPECT_TRUE(sees("Ends in"));
    tap(*shownImages("glyph_rule").at(0));
    look("garden_rules");
    EXPECT_TRUE(sees("each score +10%") && sees("Place 5 10"));
    back();
    press("Table 1", "Send");
    EXPECT_TRUE(sees("Lady Meilin First Consort"));
    press("Lady Meilin");
    EXPECT_TRUE(same(
        sent(15002), R"({"TableId":1,"TableNum":1,"ConcubineId":2,"HaremConflictPointList":"[]","FirstPerson":0})"));
    look("garden");
    EXPECT_TRUE(sees("Regent Mio, Practice"));
    passTime(15000);
    EXPECT_GT(timesSent(15009), 0);
    press("Result");
    look("garden_result");
    press("OK");
    EXPECT_TRUE(sees("Garden score 50"));

    press("Table 1");
    EXPECT_TRUE(sees("Earlier contests Table 1: won by Practice"));
    look("garden_table");
    press("View");
    EXPECT_TRUE(sees("Regent Mio Lady"));
    look("garden_contest");
    // The first step back closes the contest and the second the table, so that the buttons of the
    // garden itself can be pressed again.
    back();
    back();
    press("My Contests");
    EXPECT_TRUE(sees("Table 1: won by Practice"));
    back();
    press("Ranking");
    EXPECT_TRUE(sees("Queen Sora 1 240"));
    back();

    press("Recover a Consort");
    press("OK");
    press("Lady Meilin");
    EXPECT_EQ(sent(15003)["ConcubineId"], 2);
    EXPECT_FALSE(sees("Recover a Consort"));
    press("Table 1", "Send");
    press("Lady Meilin");
    EXPECT_EQ(sent(15002)["FirstPerson"], 1) << "she begins the next contest";
    EXPECT_TRUE(sees("Regent Mio, Practice"));
    expectOwnsWhatTheServerSays();
    expectCleanVisits("Tea Garden");
}

TEST_F(GardenPageTest, AGuestOfAHigherTitleWins) {
    visit("Tea Garden");
    press("Table 1", "Send");
    press("Lady Suyin");
    press("Table 1");
    look("garden_guests");
    EXPECT_TRUE(sees("Lady Ruolan, Consort") && sees("Lady Suyin, Companion"));
    back();
    passTime(15000);
    press("Result");
    EXPECT_TRUE(sees("The contest added 40 to your garden score."));
    press("OK");
    press("My Contests");
    EXPECT_TRUE(sees("Table 1: won by Regent Mio"));
    back();

    press("Table 1", "Send");
    press("Lady Meilin");
    passTime(17000);
    press("Result");
    press("OK");
    press("My Contests");
    // Both contests were held at Table 1, so the entry is chosen by its winner. The one that
    // Regent Mio won had Lady Suyin in it.
    press("Table 1: won by Practice", "View");
    EXPECT_TRUE(sees("Lady Meilin")) << "the same table, but another contest";
    expectOwnsWhatTheServerSays();
}

TEST_F(GardenPageTest, TheGardenOpensAgainTheNextDayAndAllConsortsAreRested) {
    for (const char* day : {"2026-05-01 23:00:00", "2026-05-02 12:00:00"}) {
        // The clock starts at the given date and moves on with the timer, whose milliseconds
        // become seconds: 16,000 after the start it stands 16 seconds later. The start is captured
        // anew in each round, or the second day would begin late by the time that the first one
        // took.
        process<DeviceClock>().seconds = [day, start = timer().uptime()] {
            return dateToSec(day) + std::int64_t((timer().uptime() - start) / 1000);
        };
        enter();
        visit("Tea Garden");
        press("Table 1", "Send");
        press("Lady Meilin");
        passTime(16000);
        press("Result");
        press("OK");
    }
    // Two days with one victory each: 50 + 50. Lady Meilin could be sent on the second day without
    // being recovered.
    EXPECT_TRUE(sees("Garden score 100"));
    expectOwnsWhatTheServerSays();
}

TEST_F(GardenPageTest, AllContestsThatHaveEndedAreSettledAtOnce) {
    visit("Tea Garden");
    press("All Results");
    EXPECT_EQ(lastToast(), "No contest of yours has ended.");
    press("Table 1", "Send");
    press("Lady Meilin");
    press("Table 2", "Send");
    press("Lady Suyin");
    passTime(16000);
    press("All Results");
    // One press settles both tables, and the message gives the sum of the two contests instead of
    // one message for each.
    EXPECT_TRUE(sees("The contest added 100 to your garden score."));
    press("OK");
    EXPECT_TRUE(sees("Garden score 100"));
    expectOwnsWhatTheServerSays();
}
